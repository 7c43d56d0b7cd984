import { ColorFilter, ease, tweens } from '#stage'
import type { Tween } from '#stage/tweens'
import { getLang } from '../../lang.ts'
import { $_RANK, $_USER, type RankRow } from '../../state/round.ts'
import { rankItemUI } from '../../ui/ranking.ts'
import { showFace } from '../../widgets/face.ts'
import { qucikAdapterFontSize } from '../../widgets/fitting.ts'
import { quicklyAdaptfontSize } from '../../widgets/translation.ts'
import { placeOf, rowColor } from './rankPlaces.ts'

const moveTime = 300

/** A player's row in the live ranking. */
export class RankItem extends rankItemUI {
  /** Whose row it is now. */
  id = 0
  private look = ''
  private color = ''
  private way: Tween | undefined

  constructor() {
    super()
    quicklyAdaptfontSize(this.scoreLabel)
    this.score.x = this.scoreLabel.x + this.scoreLabel.textWidth + 2
  }

  /** Tells whether the row has changed by it. */
  setVal(row: RankRow): boolean {
    const { id, name, avatar, right, wrong, score, rank } = row
    const look = [id, name, avatar, right, wrong, score, rank].join()
    if (look === this.look) return false
    this.look = look
    const isOwn = id === $_USER.id
    this.ownFrame.visible = isOwn
    const shownName = isOwn && $_RANK.mode !== 'test' ? `${name}${getLang('(我)')}` : name
    if (shownName !== this.nameLabel.text) {
      this.nameLabel.text = shownName
      qucikAdapterFontSize(this.nameLabel)
    }
    showFace(this.headImg, avatar)
    this.rightLabel.text = String(right)
    this.wrongLabel.text = String(wrong)
    this.rank.text = String(rank)
    this.score.text = String(score)
    this.paint(rowColor(row, $_RANK.groupCount > 1))
    return true
  }

  private paint(color: string): void {
    if (color === this.color) return
    this.color = color
    this.bg.filters = [dye(color)]
  }

  /** Stands at a rank's place from now on. */
  standAt(rank: number, alpha: number): void {
    this.way?.stop()
    this.set(this.endsAt(rank, alpha))
  }

  /** Glides to a rank's place. */
  moveTo(rank: number, alpha: number, done?: () => void): void {
    this.way?.stop()
    this.way = tweens.to<RankItem>(this, this.endsAt(rank, alpha), moveTime, { ease: ease.cubicOut, done })
  }

  private endsAt(rank: number, alpha: number) {
    const { y, scale } = placeOf(rank, $_RANK.groupCount > 1)
    return { y, alpha, scaleX: scale, scaleY: scale }
  }
}

/** Gives a white picture a colour. */
function dye(color: string): ColorFilter {
  const [red, green, blue] = [1, 3, 5].map(at => Number.parseInt(color.slice(at, at + 2), 16) / 255)
  return new ColorFilter([red, 0, 0, 0, 0, 0, green, 0, 0, 0, 0, 0, blue, 0, 0, 0, 0, 0, 1, 0])
}
