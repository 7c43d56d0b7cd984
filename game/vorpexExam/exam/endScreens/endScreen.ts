import { type Class, mixin } from '#shared/classes'
import type { Button, Dialog, Image, Label, Panel, Sprite } from '#stage'
import { GApi } from '../../GApi/GApi.ts'
import { game } from '../../Game.ts'
import type { ExamHost } from '../../model/contract.ts'
import { $_RANK, type RankRow } from '../../state/round.ts'
import { qucikAdapterFontSize } from '../../widgets/fitting.ts'

export type EndedExam = Pick<ExamHost, 'backToReadyRoom'>

type EndLayout = Class<Dialog & { readonly sureBtn: Button; readonly resultBtn: Button }>

/** What all end screens share, on a screen's own layout: the way to the next waiting room, and a teacher's details. */
export const endScreen = mixin((Layout: EndLayout) => {
  return class extends Layout {
    readonly qucikAdapterFontSize = qucikAdapterFontSize

    /** `sideBySide`: where the two buttons of a teacher stand, if not where the layout has them. */
    constructor(
      name: string,
      readonly exam: EndedExam,
      sideBySide?: readonly [result: number, sure: number],
    ) {
      super()
      const { sureBtn, resultBtn } = this
      this.name = name
      sureBtn.on('click', this, this.onSureBtnClick)
      if ($_RANK.viewPoint !== 'teacher') return
      resultBtn.visible = true
      resultBtn.on('click', this, this.onResultBtnClick)
      if (sideBySide) [resultBtn.x, sureBtn.x] = sideBySide
    }

    onSureBtnClick(): void {
      game.clickAudioPlay()
      this.destroy()
      this.exam.backToReadyRoom()
    }

    onResultBtnClick(): void {
      const { roomId, roundId, round } = $_RANK
      GApi.post('showPkResult', { roomId, roundId, round })
    }
  }
})

/** From one row of a list to the next. */
const pitch = 84

/** Puts rows into a list, in place of those that it shows. */
export function fillList(list: Panel, items: readonly Sprite[]): void {
  for (const old of list.children.filter(({ visible }) => visible)) old.destroy()
  for (const [index, item] of items.entries()) list.addChild(item).y = index * pitch
}

type StandingNodes = Readonly<Record<'nameLabel' | 'rightLabel' | 'wrongLabel' | 'rank' | 'score', Label>> & {
  readonly rankImg: Image
}

const medals = 3

/** What the rows of all lists show: place or medal, name, answers and points. */
export function showStanding(
  item: StandingNodes,
  { name, rank, right, wrong, score }: Pick<RankRow, 'name' | 'rank' | 'right' | 'wrong' | 'score'>,
): void {
  item.nameLabel.text = name
  item.rightLabel.text = String(right)
  item.wrongLabel.text = String(wrong)
  item.score.text = String(score)
  item.rank.set({ text: String(rank), visible: rank > medals })
  item.rankImg.visible = rank <= medals
  if (rank <= medals) item.rankImg.skin = `img/classpk/rank-${rank}.png`
  for (const label of [item.nameLabel, item.rightLabel, item.wrongLabel]) qucikAdapterFontSize(label)
}
