/*
 * Keeps one team's members in display order and hands the drawing to shared functions, which get
 * the item itself. The colour is settled once, in the constructor; later changes of players go
 * through reDrawPage.
 */
import { GroupColor } from '../state/teams.ts'
import { GroupItemUI } from '../ui/teams.ts'
import { qucikAdapterFontSize } from '../widgets/fitting.ts'
import { nameOf, ordered, type RoomMember } from './members.ts'
import { drawPlayer } from './slots.ts'
import { bandSkins, drawTeam, paintTeam, setTeamCard } from './teams.ts'

/** One team of a room with three or more. */
export class GroupItem extends GroupItemUI {
  readonly maxshowCount = 7
  readonly imgUrls = bandSkins
  readonly groupIndex: number
  readonly groupColor: string
  /** In the order that they are shown in. */
  student: readonly RoomMember[] = []

  readonly setMainItem = setTeamCard
  readonly setExtraItem = drawPlayer
  readonly qucikAdapterFontSize = qucikAdapterFontSize

  constructor(
    players: readonly RoomMember[],
    readonly groupId: number,
  ) {
    super()
    // Ids count from 1; past the last colour they begin again at the first.
    this.groupIndex = (groupId - 1) % GroupColor.length
    this.groupColor = GroupColor[this.groupIndex]
    // Must come before the naming, which looks into the student list that is empty until now.
    this.reDrawPage(players)
    this.initColorAndName()
  }

  initColorAndName(): void {
    paintTeam(this, this.groupId, nameOf(this.student, this.groupId))
  }

  reDrawPage(players = this.student): void {
    this.student = ordered(players)
    drawTeam(this, this.student)
  }
}
