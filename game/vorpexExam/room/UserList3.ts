/*
 * Shows one GroupItem per team inside a scrolling panel. The constructor builds the items and lays
 * them out once; later redraws only hand each item its own players again, so the number of teams
 * is fixed for the view's life.
 */
import { stage } from '#stage'
import { $_RANK } from '../state/round.ts'
import { UserList3UI } from '../ui/teams.ts'
import { GroupItem } from './GroupItem.ts'
import { playersOf, type RoomMember } from './members.ts'

const gap = { x: 50, y: 15 }
const shownRows = 3

/** A card for each of three or more teams. */
export class UserList3 extends UserList3UI {
  /** What the view leaves free for the ready button and the title plate. */
  readonly paddingRight = 250
  readonly paddingTop = 150
  readonly groupCount = $_RANK.groupCount
  /**
   * Field initialisers run in order, so the paddings have to stand above the sizes derived from
   * them.
   */
  readonly pageDisplayWidth = stage.width - this.paddingRight
  readonly pageDisplayHeight = stage.height - this.paddingTop
  readonly groupElements: readonly GroupItem[]
  student: readonly RoomMember[]

  constructor(players: readonly RoomMember[]) {
    super()
    this.student = [...players]
    this.vPanel.scroll?.makeSpringy()
    this.groupElements = Array.from({ length: this.groupCount }, (_, i) =>
      this.vPanel.addChild(new GroupItem(playersOf(players, i + 1), i + 1)),
    )
    this.layOut()
  }

  reDrawPage(players: readonly RoomMember[]): void {
    this.student = [...players]
    for (const team of this.groupElements) team.reDrawPage(playersOf(players, team.groupId))
  }

  private layOut(): void {
    const { groupElements: teams, vPanel } = this
    const columns = teams.length > 3 ? 2 : 1
    // The first card's size serves for all, so there must be at least one team.
    const [{ width, height }] = teams
    teams.forEach((team, i) => {
      team.x = (i % columns) * (width + gap.x)
      team.y = Math.floor(i / columns) * (height + gap.y)
    })
    const view = { width: this.pageDisplayWidth, height: this.pageDisplayHeight }
    // The scale is chosen so that three rows fit; further rows are reached by scrolling.
    const page = { width: columns * (width + gap.x) - gap.x, height: shownRows * (height + gap.y) }
    const scale = Math.min(view.height / page.height, view.width / page.width)
    const x = (view.width - page.width * scale) / 2
    this.set({ ...view, x, y: this.paddingTop, scaleX: scale, scaleY: scale })
    // The panel lies inside the scaled view, so dividing by the scale makes it fill the view's
    // size on screen.
    vPanel.set({ width: view.width / scale, height: view.height / scale })
  }
}
