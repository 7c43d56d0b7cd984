import { GApi } from '../../GApi/GApi.ts'
import { game } from '../../Game.ts'
import type { ExamHost } from '../../model/contract.ts'
import { $_RANK, type RankRow } from '../../state/round.ts'
import { rankEndUI } from '../../ui/rankEnd.ts'
import { qucikAdapterFontSize } from '../../widgets/fitting.ts'
import { finalRows } from '../ranking/finalRanking.ts'
import { RankEndItem } from './RankEndItem.ts'

/** Between two rows. */
const gap = 7

/** To be loaded before the end, so that the screen opens whole. */
export const endPictures = ['img/pk/bg-rank.png', 'img/pk/bg-line.png']

/** The ranking at the end of a round. */
export class RankEnd extends rankEndUI {
  readonly dataList: readonly RankRow[]
  readonly qucikAdapterFontSize = qucikAdapterFontSize

  constructor(
    rows: readonly RankRow[],
    readonly exam: Pick<ExamHost, 'backToReadyRoom'>,
  ) {
    super()
    this.name = 'Page_RankEnd'
    this.dataList = finalRows(rows, $_RANK)
    this.resultBtn.visible = $_RANK.viewPoint === 'teacher'
    this.resultBtn.on('click', this, this.onResultBtnClick)
    this.sureBtn.on('click', this, this.onSureBtnClick)
    const { scroll } = this.pList
    if (scroll) Object.assign(scroll, { barVisible: false, overshoot: 50, returnTime: 200 })
    for (const [index, row] of this.dataList.entries()) {
      const item = this.pList.addChild(new RankEndItem(row))
      item.y = index * (item.height + gap)
    }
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
