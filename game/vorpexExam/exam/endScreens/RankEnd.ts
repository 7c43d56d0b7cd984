/*
 * Shows the final ranking of single players as a scrolling list. The base class sets up the
 * buttons first, then `finalRows` settles the rows and `fillList` stacks one item for each in that
 * order.
 */
import { $_RANK, type RankRow } from '../../state/round.ts'
import { rankEndUI } from '../../ui/rankEnd.ts'
import { finalRows } from '../ranking/finalRanking.ts'
import { type EndedExam, endScreen, fillList } from './endScreen.ts'
import { RankEndItem } from './RankEndItem.ts'

/** The ranking at the end of a round. */
export class RankEnd extends endScreen(rankEndUI) {
  readonly dataList: readonly RankRow[]

  constructor(rows: readonly RankRow[], exam: EndedExam) {
    super('Page_RankEnd', exam)
    this.dataList = finalRows(rows, $_RANK)
    this.pList.scroll?.makeSpringy()
    fillList(
      this.pList,
      this.dataList.map(row => new RankEndItem(row)),
    )
  }
}
