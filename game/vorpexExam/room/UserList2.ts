import { ease, type Sprite, stage, tweens } from '#stage'
import { getLang } from '../lang.ts'
import { $_USER } from '../state/round.ts'
import { UserList2UI } from '../ui/teams.ts'
import { qucikAdapterFontSize } from '../widgets/fitting.ts'
import { ordered, playersOf, type RoomMember } from './members.ts'
import { drawPlayer } from './slots.ts'
import { drawTeam, paintTeam, setTeamCard } from './teams.ts'

function slideIn(team: Sprite, x: number, from: number): void {
  team.x = x + from
  tweens.to(team, { x }, 1200, { ease: ease.expoOut })
}

/** Two teams face to face, the own one below. */
export class UserList2 extends UserList2UI {
  readonly maxshowCount = 10
  /** Of team 1 and team 2, for the view's life. */
  readonly groupNameList: readonly string[]
  /** "reverse": team 1 stands below. */
  colorType: 'normal' | 'reverse' = 'normal'
  student: readonly RoomMember[] = []
  /** Where the upper and the lower band come to rest. */
  readonly group1X: number
  readonly group2X: number
  /** The players of the upper and the lower band. */
  playerGroup1: readonly RoomMember[] = []
  playerGroup2: readonly RoomMember[] = []

  readonly setMainItem = setTeamCard
  readonly setExtraItem = drawPlayer
  readonly qucikAdapterFontSize = qucikAdapterFontSize

  constructor(players: readonly RoomMember[]) {
    super()
    this.groupNameList = ['蓝队', '红队'].map(
      (usual, i) => players.find(({ group }) => group === i + 1)?.groupName || getLang(usual),
    )
    const scale = Math.min(stage.height / this.height, stage.width / this.width)
    this.set({
      anchorX: 0.5,
      anchorY: 0.5,
      x: stage.width / 2,
      y: stage.height / 2,
      scaleX: scale,
      scaleY: scale,
    })
    this.paint()
    this.reDrawPage(players)
    // The rows end at the screen's edges, however wide it is; the teams come from there.
    const spare = this.readyLabel2.toStage({ x: 0, y: 0 }).x / scale
    this.group1X = this.group1.x + spare
    this.group2X = this.group2.x - spare
    slideIn(this.group1, this.group1X, this.width)
    slideIn(this.group2, this.group2X, -this.width)
  }

  reDrawPage(players: readonly RoomMember[]): void {
    this.student = ordered(players)
    this.colorChangeCheck()
    const [upper, lower] = this.teams
    this.playerGroup1 = playersOf(players, upper)
    this.playerGroup2 = playersOf(players, lower)
    drawTeam(this.group1, this.playerGroup1)
    drawTeam(this.group2, this.playerGroup2)
  }

  /** Each team keeps its colour, in whichever band it stands. */
  colorChangeCheck(): void {
    const colorType = $_USER.group === 1 ? 'reverse' : 'normal'
    if (colorType === this.colorType) return
    this.colorType = colorType
    this.paint()
  }

  private get teams(): readonly [upper: number, lower: number] {
    return this.colorType === 'reverse' ? [2, 1] : [1, 2]
  }

  private paint(): void {
    const [upper, lower] = this.teams
    paintTeam(this.group1, upper, this.groupNameList[upper - 1])
    paintTeam(this.group2, lower, this.groupNameList[lower - 1])
  }
}
