import { type MonsterPath, pathThrough, placeAt } from '#common/castle/paths'
import {
  addStatus,
  type MonsterStatusSet,
  type StatusOptions,
  speedUnder,
  wearOff,
} from '#common/castle/statuses'
import { Animation, type ColorFilter, type Rect, Rigid, timers } from '#stage'
import type { BloodBar } from './blood.ts'
import type { EnemyData, EntityPosition } from './contract.ts'
import { drawnFilters, tints } from './tints.ts'

/** Pixels a second². */
const gravity = 800
const statusTick = 16
/** It falls over in the first share of the time, and fades in the rest. */
const dying = { duration: 2000, fall: 0.3 }
/** A frame that takes longer has stalled. */
const longestFrame = 100

export const standingAt = (baseX: number, baseY: number, offsetY = 0): EntityPosition => ({
  baseX,
  baseY,
  offsetZ: 0,
  velocityZ: 0,
  offsetX: 0,
  offsetY,
})

/** One monster on its way. The service decides what befalls it; between its words the monster walks by itself. */
export class Monster extends Rigid {
  /** Its picture. */
  readonly monster = this.addChild(new Animation())
  readonly position = standingAt(0, 0)
  isDying = false
  statuses: MonsterStatusSet | undefined = undefined
  bloodBar: BloodBar | undefined = undefined
  /** How far it has come. */
  distance = 0
  /** When and where it last took up its walk. */
  start = { time: 0, distance: 0 }
  /** Of its last step. */
  steppedAt = 0
  lastSpeed = 0
  readonly tints = new Map<string, ColorFilter>()

  private hoppedAt: number | undefined = undefined
  private isWearingOff = false
  private tickedAt = 0

  constructor(
    readonly id: number,
    readonly enemyData: EnemyData,
    readonly monsterBounds: Rect,
    private readonly path: MonsterPath,
  ) {
    super()
    // With a size of its own, a new picture of the walk doesn't have the scene measured again.
    this.set({ width: monsterBounds.width, height: monsterBounds.height })
    Object.assign(this.monster, { enemyData, source: enemyData.moveAni })
    this.monster.play()
  }

  get isAlive(): boolean {
    return this.parent !== undefined && !this.isDying && this.enemyData.hp > 0
  }

  get hitArea(): Rect | undefined {
    return this.hitRect
  }

  get isHopping(): boolean {
    return this.hoppedAt !== undefined
  }

  /** The frame handler of its hop, and the timer's that wears its statuses off, while they run. */
  get hopLoop(): (() => void) | undefined {
    return this.isHopping ? this.fly : undefined
  }

  get statusUpdateTimer(): (() => void) | undefined {
    return this.isWearingOff ? this.wearOff : undefined
  }

  /** The stretch of the path that it is on; at the wall, the last point. */
  get pathIndex(): number {
    const { path, total } = this.path
    if (this.distance >= total) return path.length - 1
    return path.findIndex((_, i) => pathThrough(path.slice(0, i + 2)).total >= this.distance)
  }

  /** Under the statuses of this moment. */
  get speed(): number {
    return speedUnder(this.statuses, this.enemyData.speed)
  }

  // Walking

  /** Takes up its walk at this distance. */
  walkFrom(distance: number): void {
    this.start = { time: timers.time, distance }
    this.stepTo(distance, this.speed)
  }

  private stepTo(distance: number, speed: number): void {
    this.distance = distance
    this.steppedAt = timers.time
    this.lastSpeed = speed
    const place = placeAt(this.path, distance) ?? this.path.path.at(0)
    if (!place) return
    this.position.baseX = place.x
    this.position.baseY = place.y
    this.redraw()
  }

  /** One frame's way; at the wall it waits for the service's word. */
  step(): void {
    const passed = timers.time - this.steppedAt
    if (this.isDying || passed <= 0 || this.distance >= this.path.total) return
    const { speed } = this
    const pace = speed === 0 || passed > longestFrame ? speed : this.lastSpeed
    this.stepTo(this.distance + (pace * passed) / 1000, speed)
  }

  redraw(): void {
    const { baseX, baseY, offsetZ, offsetY } = this.position
    this.placeAt(baseX, baseY - offsetZ)
    this.zOrder = baseY + offsetY
  }

  // Statuses

  suffer(type: string, duration: number, options?: StatusOptions): void {
    if (!this.parent || this.isDying) return
    this.statuses ??= {}
    addStatus(this.statuses, type, duration, options)
    if (type === 'knockback') this.hop()
    this.showStatuses()
    this.startStatusUpdate()
  }

  startStatusUpdate(): void {
    if (!this.parent || this.isDying || this.isWearingOff) return
    this.isWearingOff = true
    this.tickedAt = timers.time
    timers.loop(statusTick, this, this.wearOff)
  }

  /** Drops every status, without the set-backs that they would end with. */
  recover(): void {
    this.statuses = undefined
    this.isWearingOff = false
    timers.clear(this, this.wearOff)
    this.showStatuses()
  }

  /** Without a filter the key's tint is taken off. */
  tint(key: string, filter: ColorFilter | undefined): void {
    if (!this.parent || this.tints.has(key) === (filter !== undefined)) return
    if (filter) this.tints.set(key, filter)
    else this.tints.delete(key)
    this.filters = this.monster.filters = drawnFilters([...this.tints.values()])
  }

  private showStatuses(): void {
    for (const key of ['cold', 'slow', 'hit'] as const) this.tint(key, this.statuses?.[key] && tints[key])
  }

  private wearOff(): void {
    const { statuses = {} } = this
    const count = Object.keys(statuses).length
    const setBack = wearOff(statuses, timers.time - this.tickedAt)
    this.tickedAt = timers.time
    if (setBack > 0) this.walkFrom(Math.max(0, this.distance - setBack))
    const left = Object.keys(statuses).length
    if (left === 0) this.recover()
    else if (left < count) this.showStatuses()
  }

  // Hopping and dying

  hop(height = 30): void {
    if (!this.parent || this.isDying) return
    const { position } = this
    position.velocityZ = Math.max(position.velocityZ, Math.sqrt(2 * gravity * height))
    this.tint('hit', tints.hit)
    this.hoppedAt ??= timers.time
    timers.everyTick(this, this.fly)
  }

  private fly(): void {
    const { position } = this
    const seconds = (timers.time - (this.hoppedAt ?? timers.time)) / 1000
    if (seconds <= 0) return
    this.hoppedAt = timers.time
    position.velocityZ -= gravity * seconds
    position.offsetZ += position.velocityZ * seconds
    if (position.offsetZ <= 0) this.land()
    this.redraw()
  }

  private land(): void {
    this.position.offsetZ = this.position.velocityZ = 0
    this.hoppedAt = undefined
    timers.clear(this, this.fly)
    this.showStatuses()
  }

  /** `gone` is called when nothing of it is to be seen any more. */
  die(gone: () => void): void {
    if (!this.parent || this.isDying) return
    this.monster.stop()
    this.recover()
    this.land()
    this.redraw()
    this.isDying = true
    // The empty bar would fall over with it, and stand on end.
    this.bloodBar?.set({ visible: false })
    this.tint('hit', tints.hit)
    timers.everyTick(this, this.fade, [timers.time, gone])
  }

  private fade(since: number, gone: () => void): void {
    const share = Math.min(1, (timers.time - since) / dying.duration)
    this.rotation = 90 * Math.min(1, share / dying.fall)
    this.alpha = Math.min(1, (1 - share) / (1 - dying.fall))
    if (share === 1) gone()
  }
}
