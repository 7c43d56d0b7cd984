/*
 * Simulates monsters walking towards a wall, and reports what happens through the `tell` callback.
 * `advance` moves them by the time that has passed and takes out those at the end of the path,
 * which damage the wall; `hit` applies reported shots and takes out the dead. Both change the same
 * `monsters` list, so the caller should advance to the present before applying hits. Distances
 * grow from 0 at the start to `pathLength` at the wall.
 */
import type { EnemyRow } from '#common/castle/catalogue'
import { addStatus, type MonsterStatusSet, speedUnder, wearOff } from '#common/castle/statuses'
import type { EntityHit, GameResult, MonsterMove, MonsterState } from '#common/wire/castle'

export interface Monster {
  id: number
  kind: EnemyRow
  hp: number
  distance: number
  statuses: MonsterStatusSet
}

/** Tells all pages of the room. */
export type Tell = (event: string, data: unknown) => void

export const wallHp = 100

const speedOf = ({ statuses, kind }: Monster): number => speedUnder(statuses, kind.speed)

/** Walks in pieces, since the speed changes whenever a status ends. */
function walk(monster: Monster, ms: number): void {
  for (let left = ms; left > 0; ) {
    // No piece outlasts the status that ends first, so the speed holds throughout a piece. With
    // 250 ms to pass and a status that has 100 left, the first piece is 100. Without statuses one
    // piece covers everything.
    const piece = Math.min(left, ...Object.values(monster.statuses).map(({ remainingTime }) => remainingTime))
    monster.distance += (speedOf(monster) * piece) / 1000
    // What `wearOff` returns is taken off the distance, but never pushes a monster back beyond the
    // start. The speed has to be read before this call, as the statuses change in it.
    monster.distance = Math.max(0, monster.distance - wearOff(monster.statuses, piece))
    left -= piece
  }
}

const valuesOf = ({ id, kind, hp, distance }: Monster) => ({
  tid: kind.id,
  id,
  hp,
  maxHp: kind.maxhp,
  speed: kind.speed,
  atk: kind.atk,
  distance,
})

const moveOf = (monster: Monster): MonsterMove => ({
  id: monster.id,
  distanceWithNoLock: monster.distance,
  currentSpeed: speedOf(monster),
})

/** Monsters and wall of one castle game. It has no clock: whoever runs it lets the time pass. */
export class Battle {
  monsters: Monster[] = []
  wall = wallHp
  readonly results: GameResult[]
  private lastId = 0

  constructor(
    playerIds: readonly number[],
    private readonly pathLength: number,
    private readonly tell: Tell,
  ) {
    this.results = playerIds.map(userId => ({ userId, totalAtk: 0, controlDuration: 0 }))
  }

  /** The one nearest to the wall. */
  get foremost(): Monster | undefined {
    // Sorts a copy, so the list keeps its order of spawning. Undefined when there are no monsters.
    return this.monsters.toSorted((a, b) => b.distance - a.distance).at(0)
  }

  get moves(): MonsterMove[] {
    return this.monsters.map(moveOf)
  }

  get states(): MonsterState[] {
    return this.monsters.map(monster => ({
      ...valuesOf(monster),
      ...moveOf(monster),
      hpWithNoLock: monster.hp,
      effects: Object.entries(monster.statuses).map(([type, status]) => ({
        type,
        displacement: 0,
        ...status,
      })),
      arriveWall: false,
    }))
  }

  spawn(kind: EnemyRow, distance = 0): void {
    const monster = { id: ++this.lastId, kind, hp: kind.hp, distance, statuses: {} }
    this.monsters.push(monster)
    this.tell('SERVER_GAME_CREATE_MONSTER', valuesOf(monster))
  }

  advance(ms: number): void {
    for (const monster of this.monsters) walk(monster, ms)
    // Monsters at the wall leave the list first, so each one damages it once.
    for (const { id, kind } of this.takeOut(({ distance }) => distance >= this.pathLength)) {
      this.wall = Math.max(0, this.wall - kind.atk)
      this.tell('SERVER_GAME_MONSTER_REACH_WALL', { id, damage: kind.atk })
    }
  }

  /** A monster that has gone while the shot was in the air takes nothing, and counts for nobody. */
  hit(userId: number, reported: readonly EntityHit[]): void {
    const result = this.results.find(each => each.userId === userId)
    // The filter also applies the hits, in their order. With 15 hp left, two hits of 10 count 10
    // and 5 towards `totalAtk`; a third finds hp 0 and is left out of what the pages hear.
    const hits = reported.filter(({ entityId, damage, statusEffects }) => {
      const monster = this.monsters.find(({ id, hp }) => id === entityId && hp > 0)
      if (!monster || !result) return false
      // Must come before the hp is lowered, since damage beyond what was left doesn't count.
      result.totalAtk += Math.min(damage, monster.hp)
      monster.hp = Math.max(0, monster.hp - damage)
      for (const { type, duration, ...options } of monster.hp > 0 ? statusEffects : []) {
        addStatus(monster.statuses, type, duration, options)
        result.controlDuration += duration
      }
      return true
    })
    // The pages hear of the hit before the death that it causes.
    if (hits.length > 0) this.tell('SERVER_GAME_ENTITY_HIT', { userId, hits })
    const dead = this.takeOut(({ hp }) => hp === 0)
    if (dead.length > 0) this.tell('SERVER_GAME_ENTITY_DEATH', { id: dead.map(({ id }) => id) })
  }

  private takeOut(isGone: (monster: Monster) => boolean): Monster[] {
    const gone = this.monsters.filter(isGone)
    if (gone.length > 0) this.monsters = this.monsters.filter(monster => !gone.includes(monster))
    return gone
  }
}
