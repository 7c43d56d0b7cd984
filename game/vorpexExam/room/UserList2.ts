import { ease, stage, tweens } from '#stage'
import { $_USER } from '../state/round.ts'
import { UserList2UI } from '../ui/teams.ts'
import { playersOf, type RoomMember } from './members.ts'
import { drawTeam } from './teams.ts'

const slide = 1200

/** Two teams face to face, the own one below. */
export class UserList2 extends UserList2UI {
  constructor() {
    super()
    const scale = Math.min(stage.height / this.height, stage.width / this.width)
    this.set({ anchorX: 0.5, anchorY: 0.5, x: stage.width / 2, y: stage.height / 2 })
    this.scaleX = this.scaleY = scale
    this.slideIn()
  }

  reDrawPage(members: readonly RoomMember[]): void {
    const own = $_USER.group === 1 ? 1 : 2
    const other = 3 - own
    drawTeam(this.group2, own, playersOf(members, own))
    drawTeam(this.group1, other, playersOf(members, other))
  }

  /** The rows end at the screen's edges, however wide it is; the teams come from there. */
  private slideIn(): void {
    const spare = (stage.width / this.scaleX - this.width) / 2
    for (const [team, side] of [
      [this.group1, 1],
      [this.group2, -1],
    ] as const) {
      const x = team.x + side * spare
      team.x = x + side * this.width
      tweens.to(team, { x }, slide, { ease: ease.expoOut })
    }
  }
}
