/*
 * Measures the castle game of one room in two ways: how long the scripts work for each frame of a
 * crowded fight, and how many objects stay behind after repeated rounds. `run` gives each
 * measurement its own site and browser through `withDevice`, so neither the slowed processor nor
 * the staged fight of the first reaches the second. Both go through `join`, which needs a page in
 * the waiting room. `play` ends in that waiting room again, which lets `memory` repeat it without
 * loading the page anew.
 */
import { castle } from '#common/castle/catalogue'
import { rooms } from '../../service/data/rooms.ts'
import { DuelPage } from '../../tests/duelPage.ts'
import { order } from '../../tests/site.ts'
import { type Device, slowDownProcessor, withDevice } from './device.ts'
import { frameCosts, reportFrames } from './frames.ts'
import { countObjects, frameContext } from './memory.ts'
import { report } from './report.ts'

/**
 * `withDevice` spreads this plan over its own, so `members` must be left out: they would replace
 * the student and classmates that it has just numbered.
 */
const { members: _, ...room } = rooms.find(({ id }) => id === 1014) ?? rooms[0]
const rounds = 10
/** Share of the objects there were: pools still fill up a little after the second round. */
const mostKept = 0.05
const quick = { gather: 100, ready: 0, warning: 0, pause: 0, choosing: 300, chosen: 100 }

/** From the waiting room into the fight. */
async function join({ page }: Device): Promise<DuelPage> {
  const screen = new DuelPage(page)
  await screen.tap('准备')
  await screen.find('选择角色')
  // The classmates may have taken any point.
  await screen.look(`(async () => {
    for (let pointId = 1; pointId <= 20; pointId++) {
      const choice = { userId: $_USER.id, roleId: pointId <= 4 ? 2 : 5, pointId }
      if (await wsManager.gameSelectRole(choice).catch(() => false)) return
    }
  })()`)
  await screen.find('确定', true)
  return screen
}

/**
 * In the page: the field is kept at 60 monsters. Then every role answers every three seconds, its skills in
 * turn, and a third of the monsters is frozen or knocked back at any time. `shots` counts what was shot.
 */
const fullFight = `(async () => {
  const tell = (...event) => board.webSocketHandle(...event)
  let made = 0
  const fill = () => {
    const extra = board.monsters.length > 60 && board.monsters.find(({ id }) => id >= 9000)
    if (extra) tell('handleMonsterReachWall', { id: extra.id, damage: 0 })
    for (; board.monsters.length < 60; made++) {
      const tid = 2 + (made % ${castle.enemy.length - 1})
      tell('handleCreateMonster', { id: 9000 + made, tid, speed: 10, distance: 30 * (made % 60) })
    }
  }
  const seen = new WeakSet()
  window.shots = 0
  const count = () => {
    for (const shot of board.bulletManager.bullets.filter(bullet => !seen.has(bullet))) {
      seen.add(shot)
      window.shots++
    }
  }
  fill()
  setInterval(() => (fill(), count()), 100)
  for (const [k, role] of [...board.userRoleContainers.values()].entries()) {
    let turn = k
    const attack = () => {
      const monster = board.findRandomMonster()
      const landingPoint = { ...board.getMonsterPosition(monster), z: 0, entityId: monster.id }
      const actionType = 'hit-' + (1 + (turn++ % RoleFactory.skillsOf(role.roleId).length))
      tell('handleStudentAction', { userId: role.userId, actionType, landingPoint, localTest: 'T' })
      const statusEffects = [{ type: turn % 2 ? 'cold' : 'knockback', duration: 3000 }]
      tell('handleEntityHit', { userId: role.userId, hits: [{ entityId: monster.id, damage: 0, statusEffects }] })
    }
    setTimeout(() => setInterval(attack, 3000), 150 * k)
  }
})()`

async function frames(device: Device): Promise<void> {
  const { browser, page } = device
  await page.goto(`./#/game/exam/?roomId=${room.id}`)
  const screen = await join(device)
  await screen.look(fullFight)
  // The last of 20 roles starts its timer after 150 * 19 = 2850 ms and first attacks 3000 ms
  // later, at 5850 ms. After six seconds all of them are therefore at work.
  await page.waitForTimeout(6000)
  await slowDownProcessor(page)
  // The counter runs from the start of the fight, so what was shot before the measurement has to
  // be subtracted.
  const before = Number(await screen.look('shots'))
  const costs = await frameCosts(browser, page, () => page.waitForTimeout(10_000))
  console.log('20 roles with all their skills and 60 monsters, processor slowed four times:')
  reportFrames(costs)
  // A fight that had ended meanwhile would be cheap. How many shots it has depends on the classmates' roles: some 150.
  const shots = Number(await screen.look('shots')) - before
  const monsters = Number(await screen.look('board.monsters.length'))
  // The field is filled up every 100 ms, so 58 instead of 60 allows for a look between two
  // fillings. Twenty roles that attack every three seconds make some 67 attacks in ten seconds.
  report(monsters >= 58 && shots >= 50, `${shots} shots meanwhile, and ${monsters} monsters at the end`)
}

async function play(device: Device): Promise<void> {
  const screen = await join(device)
  await screen.solve()
  await order(device.page, device.site, 'round', { roomId: String(room.id), action: 'end' })
  // The order goes to the site, and the page learns of the end later; going back has to wait until
  // the page has its final ranking.
  await (await screen.frame()).waitForFunction('Boolean(Lib.page.exam.rankEnd)')
  await screen.look('board.exam.backToReadyRoom()')
  await screen.find('准备')
}

async function memory(device: Device): Promise<void> {
  const { page } = device
  await page.goto(`./#/game/exam/?roomId=${room.id}`)
  // Two rounds warm the page up, so the count compares the eight that follow. With 200,000 objects
  // before them, up to 10,000 more would pass.
  for (let i = 0; i < 2; i++) await play(device)
  const session = await page.context().newCDPSession(page)
  // Both counts use this one context, which lasts only as long as the frame's document: a round
  // that loaded the frame anew would make the second count fail.
  const context = await frameContext(session)
  const before = await countObjects(session, context)
  for (let i = 2; i < rounds; i++) await play(device)
  const kept = (await countObjects(session, context)) - before
  console.log(`${rounds} castle rounds on one page:`)
  report(kept <= before * mostKept, `${kept} objects more than the ${before} after the second round`)
}

export async function run(): Promise<void> {
  // The pace differs only in `thinking`, 7200 times as long for the fight as for the rounds.
  await withDevice(20, { ...quick, thinking: 3_600_000 }, frames, room)
  await withDevice(20, { ...quick, thinking: 500 }, memory, room)
}
