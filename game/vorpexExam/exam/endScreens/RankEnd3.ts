/*
 * Sums the players up into teams and lists the teams. The rows are converted before the list is
 * filled, and each item shows its team through the same `showStanding` that serves the other
 * lists, with the team's colour behind the name.
 */
import type { RankRow } from '../../state/round.ts'
import { groupColorOf, groupNameOf } from '../../state/teams.ts'
import { RankEnd3ItemUI, rankEnd3UI } from '../../ui/teamEnds.ts'
import { type EndedExam, endScreen, fillList, showStanding } from './endScreen.ts'
import { convertToTeamRankList, type TeamRow } from './results.ts'

export class RankEnd3Item extends RankEnd3ItemUI {
  constructor(row: TeamRow) {
    super()
    this.nameLabel.bgColor = row.color
    showStanding(this, row)
  }
}

/** The ranking of the teams at the end of a boat race. */
export class RankEnd3 extends endScreen(rankEnd3UI) {
  readonly dataList: readonly TeamRow[]
  readonly convertToTeamRankList = convertToTeamRankList
  readonly getGroupColor = groupColorOf
  readonly getGroupName = groupNameOf

  constructor(rows: readonly RankRow[], exam: EndedExam) {
    // The two numbers are the x of the result and sure buttons, and apply only to a teacher.
    super('Page_RankEnd3', exam, [321, 695])
    this.dataList = convertToTeamRankList(rows)
    this.pList.scroll?.makeSpringy()
    fillList(
      this.pList,
      this.dataList.map(row => new RankEnd3Item(row)),
    )
  }
}
