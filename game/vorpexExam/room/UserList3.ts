import { stage } from '#stage'
import { GroupItemUI, UserList3UI } from '../ui/teams.ts'
import { playersOf, type RoomMember } from './members.ts'
import { drawTeam } from './teams.ts'

/** What the view leaves free for the title plate and the ready button. */
const free = { right: 250, top: 150 }
const gap = { x: 50, y: 15 }
const shownRows = 3

/** A card for each of three or more teams. */
export class UserList3 extends UserList3UI {
  private readonly groupElements: readonly InstanceType<typeof GroupItemUI>[]

  constructor(teamCount: number) {
    super()
    if (this.vPanel.scroll)
      Object.assign(this.vPanel.scroll, { barVisible: false, overshoot: 50, returnTime: 200 })
    this.groupElements = Array.from({ length: teamCount }, () => this.vPanel.addChild(new GroupItemUI()))
    this.layOut()
  }

  reDrawPage(members: readonly RoomMember[]): void {
    for (const [i, team] of this.groupElements.entries()) drawTeam(team, i + 1, playersOf(members, i + 1))
  }

  private layOut(): void {
    const { groupElements: teams, vPanel } = this
    const columns = teams.length > 3 ? 2 : 1
    const [{ width, height }] = teams
    teams.forEach((team, i) => {
      team.x = (i % columns) * (width + gap.x)
      team.y = Math.floor(i / columns) * (height + gap.y)
    })
    const view = { width: stage.width - free.right, height: stage.height - free.top }
    const page = { width: columns * (width + gap.x) - gap.x, height: shownRows * (height + gap.y) }
    const scale = Math.min(view.height / page.height, view.width / page.width)
    const x = (view.width - page.width * scale) / 2
    this.set({ ...view, x, y: free.top, scaleX: scale, scaleY: scale })
    vPanel.set({ width: view.width / scale, height: view.height / scale })
  }
}
