import type { MonsterStatusSet } from '#common/castle/statuses'
import type { BloodBar } from './blood.ts'
import { CastleScene } from './CastleScene.ts'
import type { Monster } from './Monster.ts'

type Table<Value> = ReadonlyMap<Monster, Value>

/**
 * The castle board's monsters, and what is known of them as one table a matter, for whoever looks into a running game.
 * Each monster keeps its own state: a table is read off them when it is asked for.
 */
export class CastleTables extends CastleScene {
  /** The oldest first; the dying are still among them. */
  readonly monsters: Monster[] = []
  /** A developer's running series of monsters, each with its next step. */
  readonly monsterSpawnTimers = new Map<string, () => void>()
  /** No bar is animated. */
  readonly monsterBloodBarAnimations: Table<() => void> = new Map()

  get monsterOriginalSpeeds(): Table<number> {
    return this.table(({ enemyData, isDying }) => (isDying ? undefined : enemyData.speed))
  }

  get monsterTraveledDistances(): Table<number> {
    return this.table(({ distance }) => distance)
  }

  get monsterPathIndices(): Table<number> {
    return this.table(({ pathIndex }) => pathIndex)
  }

  get monsterWalkStartTimes(): Table<number> {
    return this.table(({ start }) => start.time)
  }

  get monsterInitialDistances(): Table<number> {
    return this.table(({ start }) => start.distance)
  }

  get monsterLastCalcTimes(): Table<number> {
    return this.table(({ steppedAt }) => steppedAt)
  }

  get monsterLastCalcDistances(): Table<number> {
    return this.table(({ distance }) => distance)
  }

  get monsterLastCalcSpeeds(): Table<number> {
    return this.table(({ lastSpeed }) => lastSpeed)
  }

  get monsterStatuses(): Table<MonsterStatusSet> {
    return this.table(({ statuses }) => statuses)
  }

  get monsterFilters(): Table<Set<string>> {
    return this.table(({ tints }) => (tints.size > 0 ? new Set(tints.keys()) : undefined))
  }

  get monsterHitStates(): Table<true> {
    return this.table(({ isHopping }) => isHopping || undefined)
  }

  get monsterHitAnimations(): Table<() => void> {
    return this.table(({ hopLoop }) => hopLoop)
  }

  get monsterBloodBars(): Table<BloodBar> {
    return this.table(({ bloodBar }) => bloodBar)
  }

  get monsterBloodBarCurrentWidth(): Table<number> {
    return this.table(({ bloodBar }) => bloodBar?.hpBar.width)
  }

  /** A bar takes its new width at once. */
  get monsterBloodBarLastTargetWidth(): Table<number> {
    return this.monsterBloodBarCurrentWidth
  }

  private table<Value>(read: (monster: Monster) => Value | undefined): Table<Value> {
    const table = new Map<Monster, Value>()
    for (const monster of this.monsters) {
      const value = read(monster)
      if (value !== undefined) table.set(monster, value)
    }
    return table
  }
}
