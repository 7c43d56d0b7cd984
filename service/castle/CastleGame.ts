/*
 * Runs one castle game through its three states: role selection, battle and end. `choose` collects
 * roles until everybody present has one or the waiting time is over; `begin` then starts a chain
 * of steps that move the battle on, spawn monsters and arrange the next step. All delayed work
 * goes through one `Errands`, so a change of state can drop whatever is still pending. Battle time
 * is brought up to the clock by `catchUp`, both in steps and before hits or a page's first view.
 * Simulated classmates use the same `choose`, `act` and `hit` as real players.
 */
import { castle, pointKindOfRole, roleRow } from '#common/castle/catalogue'
import {
  type MonsterPath,
  monsterPath,
  pathIdOf,
  placeAt,
  type RolePoint,
  rolePoints,
} from '#common/castle/paths'
import { dateFormat } from '#common/time'
import type { EntityHit, GameInfo, RoleChoice, StudentAction } from '#common/wire/castle'
import type { GameSettings } from '#common/wire/settings'
import type { Clock } from '../clock.ts'
import type { Pace } from '../pace.ts'
import { pick, type Random } from '../random.ts'
import { Refused } from '../refused.ts'
import { Errands } from '../rooms/Errands.ts'
import { Battle, type Tell, wallHp } from './Battle.ts'
import { Waves } from './Waves.ts'

/** The room as its castle game knows it. */
export interface CastleHall {
  clock: Clock
  pace: Pace
  random: Random
  tell: Tell
  /** The players whose choice of a role is waited for. */
  present(): number[]
  /** The choice is over. */
  begun(): void
  wallFallen(): void
}

/** Milliseconds between two steps of the battle; the pages hear the distances after every tenth. */
const tick = 100
/** Every simulated classmate's attack, whatever the role. */
const blow = { damage: 10, after: 600 }

const localText = (time: number): string => dateFormat(new Date(time), 'YYYY-MM-DD hh:mm:ss')

/** The castle game of one round, from the choice of roles to the results. */
export class CastleGame {
  readonly battle: Battle
  private process: 'ROLE_SELECT' | 'RUNNING' | 'FINISHED' = 'ROLE_SELECT'
  private readonly choices = new Map<number, RoleChoice>()
  private readonly path: MonsterPath
  private readonly points: RolePoint[]
  private readonly waves: Waves
  private readonly errands: Errands
  /** Seconds. */
  private readonly waitTime: number
  private readonly startedAt: number
  /**
   * The clock time up to which the battle has been simulated; it means something only from `begin`
   * on.
   */
  private steppedAt = 0

  constructor(
    private readonly roundId: number,
    playerIds: readonly number[],
    { gameExtra, roleSelectWaitTime = 30 }: GameSettings,
    private readonly hall: CastleHall,
  ) {
    const pathId = pathIdOf(gameExtra?.pathId)
    this.path = monsterPath(pathId)
    this.points = rolePoints(pathId)
    this.battle = new Battle(playerIds, this.path.total, hall.tell)
    this.waves = new Waves(playerIds.length, hall.random)
    this.errands = new Errands(hall.clock)
    this.waitTime = roleSelectWaitTime
    this.startedAt = hall.clock.now()
    // The game begins at the latest when this runs out, even if some players have no role.
    this.errands.after(1000 * roleSelectWaitTime, () => this.begin())
  }

  /** For a page that connects. */
  get info(): GameInfo {
    // Reading this has effects: monsters move up to the present, and those that reach the wall
    // meanwhile damage it and are announced.
    this.catchUp()
    return {
      gameProcess: this.process,
      pkRoundId: this.roundId,
      gameStartTime: localText(this.startedAt),
      roleSelectWaitTime: this.waitTime,
      cityWallHp: this.battle.wall,
      cityWallMaxHp: wallHp,
      gameUsers: [...this.choices.values()],
      settleMonsterInfoList: this.battle.states,
    }
  }

  choose(choice: RoleChoice): void {
    const { userId, roleId, pointId } = choice
    if (this.process !== 'ROLE_SELECT') throw new Refused('现在不能选择角色')
    // Point ids count from 1, the array from 0. An id outside the range finds no point and is
    // refused like a point of the wrong kind.
    if (!roleRow(roleId) || this.points[pointId - 1]?.kind !== pointKindOfRole(roleId))
      throw new Refused('这个角色不能站在这里')
    // Only other users block a point, so a player may choose again, and the later choice replaces
    // the earlier.
    if (this.isTaken(pointId, userId)) throw new Refused('这个位置已经有人了')
    this.choices.set(userId, choice)
    this.hall.tell('SERVER_GAME_SELECT_ROLE', choice)
    // A changed choice can arrange a second start, which does no harm, as `begin` returns once the
    // selection is over.
    if (this.hall.present().every(id => this.choices.has(id)))
      this.errands.after(this.hall.pace.chosen, () => this.begin())
  }

  act(originData: StudentAction): void {
    this.mustFight(originData.userId)
    this.hall.tell('SERVER_GAME_STUDENT_ACTION', { originData })
  }

  hit(userId: number, hits: readonly EntityHit[]): void {
    this.mustFight(userId)
    // Monsters walk on to the present first, so one that has reached the wall by now can't be hit
    // any more.
    this.catchUp()
    this.battle.hit(userId, hits)
  }

  begin(): void {
    if (this.process !== 'ROLE_SELECT') return
    const { clock, pace, tell } = this.hall
    this.process = 'RUNNING'
    // Without this the first step would count all clock time since 0 as walking time.
    this.steppedAt = clock.now()
    // Drops the waiting time and classmates who haven't chosen yet; their `choose` would now
    // throw. It has to come before the first step is arranged, or that would be dropped too.
    this.errands.dropAll()
    tell('SERVER_GAME_START', {})
    this.errands.after(pace.notice, () => this.step(1))
    this.hall.begun()
  }

  finish(): void {
    this.stop()
    this.hall.tell('SERVER_GAME_OVER', this.battle.results)
  }

  stop(): void {
    // The state blocks further hits and choices, and emptying the errands ends the chain of steps
    // and any blow still in the air.
    this.process = 'FINISHED'
    this.errands.dropAll()
  }

  // The simulated classmates

  /** Each takes a free point, and a role that fits it. */
  seat(classmates: readonly number[]): void {
    const { pace, random } = this.hall
    for (const userId of classmates) {
      // A random 0 waits `pace.chosen`, and values towards 1 approach `pace.choosing`. Free points
      // are looked up when the wait is over, since others may have taken some meanwhile. With none
      // left the classmate stays without a role.
      this.errands.after(pace.chosen + (pace.choosing - pace.chosen) * random(), () => {
        const free = this.points.map((_, index) => index + 1).filter(id => !this.isTaken(id, userId))
        if (free.length === 0) return
        const pointId = pick(free, random)
        const fitting = castle.role.filter(({ id }) => pointKindOfRole(id) === this.points[pointId - 1].kind)
        this.choose({ userId, roleId: pick(fitting, random).id, pointId })
      })
    }
  }

  classmateAnswered(userId: number, isRight: boolean): void {
    if (this.process !== 'RUNNING' || !this.choices.has(userId)) return
    const victim = this.battle.foremost
    // With no monster about, the attack is shown at the start of the path, and nothing is hit.
    const place = placeAt(this.path, victim?.distance ?? 0)
    const landingPoint = place && { ...place, z: 0, entityId: victim?.id }
    this.act(isRight ? { userId, actionType: 'hit-1', landingPoint } : { userId, actionType: 'cry' })
    if (!isRight || !victim) return
    const hit = { entityId: victim.id, damage: blow.damage, statusEffects: [] }
    // The blow lands 600 ms after the action is shown. If the victim has gone by then,
    // `Battle.hit` ignores it.
    this.errands.after(blow.after, () => this.hit(userId, [hit]))
  }

  private isTaken(pointId: number, forUser: number): boolean {
    return [...this.choices.values()].some(other => other.pointId === pointId && other.userId !== forUser)
  }

  private mustFight(userId: number): void {
    if (this.process !== 'RUNNING') throw new Refused('现在不能攻击')
    if (!this.choices.has(userId)) throw new Refused('请先选择角色')
  }

  private catchUp(): void {
    if (this.process !== 'RUNNING') return
    const now = this.hall.clock.now()
    // Advances by the time measured, so a late step or an extra call in between neither loses nor
    // doubles any walking.
    this.battle.advance(now - this.steppedAt)
    this.steppedAt = now
  }

  private step(count: number): void {
    const { battle, hall } = this
    this.catchUp()
    // No further step is arranged once the wall is down. The state stays `RUNNING` until `finish`
    // or `stop` is called.
    if (battle.wall === 0) {
      hall.wallFallen()
      return
    }
    // The waves are told of one fixed tick per step, whatever the clock says, while the walking
    // above uses measured time.
    const kind = this.waves.next(tick, battle.monsters.length)
    if (kind) battle.spawn(kind)
    if (count % 10 === 0) hall.tell('SERVER_MONSTER_INFO', battle.moves)
    this.errands.after(tick, () => this.step(count + 1))
  }
}
