/*
 * Lists the players of a castle game with bars for damage and control. The constructor ranks the
 * rows once; `redrawData` then adds the shares from the common `StudentGameResultInfo` and
 * rebuilds the list. It can run again when those results change, and starts from the rows that the
 * previous run left.
 */
import { type Label, loader, type Sprite } from '#stage'
import { PKgames } from '../../data/PKgames.ts'
import { $_RANK, type RankRow, StudentGameResultInfo } from '../../state/round.ts'
import { RankEndCastleItemUI, rankEndCastleUI } from '../../ui/teamEnds.ts'
import { showFace } from '../../widgets/face.ts'
import { finalRows } from '../ranking/finalRanking.ts'
import { type EndedExam, endScreen, fillList, showStanding } from './endScreen.ts'
import { type CastleRow, withShares } from './results.ts'

/**
 * A missing rate counts as 0, which reads "0%" and hides the progress. In a bar 200 wide, 33.3
 * percent gives a progress 66.6 wide.
 */
function showShare(bar: Sprite, percent = 0): void {
  bar.child<Label>('value')?.set({ text: `${percent}%` })
  bar.child('progress')?.set({ width: (percent / 100) * bar.width, visible: percent > 0 })
}

export class RankEndCastleItem extends RankEndCastleItemUI {
  constructor(row: CastleRow) {
    super()
    showStanding(this, row)
    showShare(this.damageBox, row.damageRate)
    showShare(this.controlBox, row.controlRate)
    // Any gap on the way, be it the game, its roles or the player's own role, ends in undefined,
    // and the player's face is shown instead.
    const roles = PKgames.find(({ key }) => key === 'castle')?.role
    const avatar = roles?.find(({ id }) => id === row.gameInfo?.roleId)?.avatar
    if (avatar) this.showRole(avatar)
    else showFace(this.headImg, row.avatar)
  }

  /** In its own proportions, within 80 by 60. */
  private showRole(skin: string): void {
    // Without a texture the size is taken as 60 by 60, which gives a scale of 1. A skin of 160 by
    // 60 gets min(0.5, 1) and is shown as 80 by 30; a small one is enlarged.
    const { width = 60, height = 60 } = loader.texture(skin) ?? {}
    const scale = Math.min(80 / width, 60 / height)
    this.headImg.set({ skin, width: width * scale, height: height * scale })
  }
}

/** The ranking at the end of a castle game, with each defender's share of the fight. */
export class RankEndCastle extends endScreen(rankEndCastleUI) {
  dataList: readonly CastleRow[]

  constructor(rows: readonly RankRow[], exam: EndedExam) {
    super('Page_RankEndCastle', exam, [397, 780])
    this.dataList = finalRows(rows, $_RANK)
    this.pList.scroll?.makeSpringy()
    this.redrawData()
  }

  /** The game's results may come after the end of the round. */
  redrawData(): void {
    this.dataList = withShares(this.dataList, StudentGameResultInfo)
    this.renderList()
  }

  /**
   * `fillList` destroys the visible items first, so repeated calls don't pile rows up.
   */
  renderList(): void {
    fillList(
      this.pList,
      this.dataList.map(row => new RankEndCastleItem(row)),
    )
  }
}
