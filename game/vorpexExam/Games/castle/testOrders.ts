/*
 * Turns a typed command into calls on a running castle board. The command is matched against a
 * list of forms, and the captured parts go as strings to that form's handler, which converts them
 * itself. A command that fits no form does nothing.
 */
import { stage, timers } from '#stage'
import type { Castle } from '../Castle.ts'

const whole = '(-?(?:0|[1-9]\\d*))'

/**
 * An empty or unreadable part falls back, but "0" is kept, since the test is on the string.
 */
const numberOr = <Else>(text: string | undefined, otherwise: Else): number | Else =>
  text && Number.isFinite(Number(text)) ? Number(text) : otherwise

function spawnSeries(castle: Castle, tid: number, count: number, pause: number): void {
  const name = `spawn_${tid}_${timers.now()}`
  let left = count
  const spawn = (): void => {
    castle.webSocketHandle('handleCreateMonster', { tid })
    // The first monster comes at once: a count of 3 with a pause of 500 spawns at 0, 500 and 1000.
    if (--left > 0) timers.once(pause, castle, spawn)
    else castle.monsterSpawnTimers.delete(name)
  }
  // Registered before the first call, because a count of 1 deletes the entry during that call.
  castle.monsterSpawnTimers.set(name, spawn)
  spawn()
}

function withMonster(
  castle: Castle,
  index: string,
  use: (monster: Castle['monsters'][number]) => void,
): void {
  // A place in the current list, not a monster's id, so it shifts as monsters leave.
  const monster = castle.monsters.at(Number(index))
  if (monster) use(monster)
}

/** The first form that fits is the one that counts. */
const orders: readonly [form: RegExp, run: (castle: Castle, ...parts: string[]) => void][] = [
  [
    new RegExp(`^g${whole}-([1-9]\\d*)-([1-9]\\d*)$`),
    (castle, tid, count, pause) => spawnSeries(castle, Number(tid), Number(count), Number(pause)),
  ],
  [new RegExp(`^g${whole}$`), (castle, tid) => castle.createMonsters(Number(tid))],
  [
    /^hit-(\d+)(?:-(.*))?$/,
    (castle, index, height) =>
      withMonster(castle, index, monster => castle.hitMonster(monster, numberOr(height, 30))),
  ],
  [
    /^action\/(.*)$/,
    (castle, rest) => {
      // "7/jump/300" gives x 300, while y and z take their defaults, 500 and 0.
      const [userId, actionType = '', x, y, z] = rest.split('/')
      const landingPoint = { x: numberOr(x, 1000), y: numberOr(y, 500), z: numberOr(z, 0) }
      castle.webSocketHandle('handleStudentAction', {
        userId: Number(userId),
        actionType,
        landingPoint,
        localTest: 'T',
      })
    },
  ],
  [/^die-(\d+)$/, (castle, index) => withMonster(castle, index, monster => castle.killMonster(monster))],
  [/^wall-hit(?:-(.*))?$/, (castle, damage) => castle.hitCityWall(numberOr(damage, 0))],
  [/^stat-(show|hide)$/, (_, what) => stage.showStats(what === 'show')],
  [/^start$/, castle => castle.startGame()],
]

/** Does what a developer has typed into the question panel's console. */
export function runOrder(castle: Castle, command: string): void {
  const [form, run] = orders.find(([form]) => form.test(command)) ?? []
  // Drops the full match; an optional group that is absent arrives as undefined, so "hit-2" hops
  // with height 30.
  if (form) run?.(castle, ...(form.exec(command) ?? []).slice(1))
}
