/*
 * Plays the castle board in a browser while the service is halted, so the tests send the room's
 * messages themselves. `open` yields the board, its question panel and the exam; `spawn` and `hit`
 * then speak for the service, `pass` lets time go by, and the board's own state is read back. The
 * order of these steps matters, because monsters walk and statuses run down while time passes.
 * Later tests cover coming back into a game, the choice of roles, lost lives, the teacher's view
 * and the developer's orders.
 */
import { expect, test, vi } from 'vitest'
import { stage } from '#stage'
import { point, tap } from '#stage/testing'
import { levels } from '../../../service/rooms/kinds.ts'
import { type CastleOptions, playCastle, tell } from '../../../workbench/classroom/duelStage.ts'
import { Exam } from '../exam/Exam.ts'
import { $_RANK } from '../state/round.ts'
import { Castle } from './Castle.ts'
import { useDuelStage } from './testing.ts'

const { pass } = useDuelStage()

/** The service stands still: only the test tells the board what happens. */
async function open(options: CastleOptions = {}) {
  // The options are spread last, so a test can replace the running game and the empty class.
  const { game, exam } = await playCastle({ isRunning: true, classmates: 0, ...options })
  game.stop()
  await pass(50)
  const board = exam.gameTemplate
  const panel = board instanceof Castle && board.getGameAction()
  if (!(board instanceof Castle) || !panel) throw new Error('The exam plays no castle game')
  return { board, panel, exam }
}

/**
 * `more` can replace the tid as well. Without an `hp` the monster gets that of its kind, which is
 * 10 for tid 13: further down a blow of 4 leaves 6.
 */
const spawn = (id: number, more = {}) => tell('SERVER_GAME_CREATE_MONSTER', { id, tid: 13, ...more })
/**
 * User 7 is the student at this page, whose skills and role the board treats as its own.
 */
const hit = (entityId: number, damage: number, ...statusEffects: object[]) =>
  tell('SERVER_GAME_ENTITY_HIT', { userId: 7, hits: [{ entityId, damage, statusEffects }] })

test('a monster walks by its statuses, is set right by the service, and dies only when it is told to', async () => {
  const { board } = await open()
  spawn(1, { distance: 100 })
  spawn(2, { tid: 17 })
  // Tid 17 brings no monster, so the first one stands alone.
  const [monster, ...others] = board.monsters
  expect(others).toEqual([])
  await pass(1000)
  // From distance 100 at speed 30, one second leads to 130, and x has fallen from 1879 by as much.
  expect(monster.x).toBeCloseTo(1879 - 130)

  hit(1, 6, { type: 'pushback', displacement: 50 })
  await pass(450)
  // The distance still reads 130 while the push runs; only when its 500 ms are over are the 50
  // taken off. The bar is yellow with 4 of 10 hp left.
  expect([monster.distance, monster.bloodBar?.hpBar.bgColor]).toEqual([130, '#FFFF00'])
  expect(board.monsterStatuses.get(monster)).toEqual({ pushback: { remainingTime: 50, displacement: 50 } })
  await pass(50)
  expect(monster.distance).toBeCloseTo(80)
  expect(board.monsterInitialDistances.get(monster)).toBeCloseTo(80)
  expect([board.monsterStatuses.size, board.monsterPathIndices.get(monster)]).toEqual([0, 0])

  const correct = (distanceWithNoLock: number) =>
    tell('SERVER_MONSTER_INFO', [{ id: 1, distanceWithNoLock, currentSpeed: 30 }])
  // The monster stands at 80. 84.9 is 4.9 away and is let pass; 85.1 is 5.1 away, more than the 5
  // allowed, and is taken over.
  correct(84.9)
  expect(monster.distance).toBeCloseTo(80)
  correct(85.1)
  expect(monster.distance).toBe(85.1)

  board.applyMonsterStatus(monster, 'slow', 100)
  expect(monster.filters).toEqual([board.colorFilterSlow])
  await pass(150)
  // This blow uses up the hp, so its cold is not applied and `statuses` stays undefined. The
  // search for the nearest monster passes it over at once, though dying waits for the service's
  // word.
  hit(1, 99, { type: 'cold' })
  expect([monster.enemyData.hp, monster.statuses, monster.isDying]).toEqual([0, undefined, false])
  expect(board.findNearestMonster({ userId: 7 })).toBeNull()
  tell('SERVER_GAME_ENTITY_DEATH', { idArr: [1] })
  await pass(2000)
  expect([board.monsters, board.monsterIds.size, monster.destroyed]).toEqual([[], 0, true])
})

test('the board takes events as the room sends them, and ignores one without its payload', async () => {
  const { board } = await open()
  for (const name of [
    ...(['handleSelectRole', 'handleCreateMonster', 'handleMonsterReachWall', 'handleEntityHit'] as const),
    ...(['handleEntityDeath', 'handleStudentAction', 'handleMonsterInfo'] as const),
  ])
    board.webSocketHandle(name)
  board.webSocketHandle('handleCreateMonster', { id: 1, tid: 13 })
  const [monster] = board.monsters
  const { hp } = monster.enemyData
  board.webSocketHandle('handleEntityHit', { userId: 7, hits: [{ entityId: 1, damage: 2 }] })
  expect(monster.enemyData.hp).toBe(hp - 2)

  // Set directly and not through `applyMonsterStatus`, so the countdown has to be started by hand
  // too. The 60 ms are over within the 100, and the emptied record becomes undefined again.
  monster.statuses = { cold: { remainingTime: 60 } }
  board.startMonsterStatusUpdate(monster)
  await pass(100)
  expect(monster.statuses).toBeUndefined()
  board.webSocketHandle('handleEntityDeath', { idArr: [1] })
  expect(monster.isDying).toBe(true)
})

test('blows shorten the bar of the wall, which comes to rest where it stood', async () => {
  const { board, panel } = await open()
  // No monster has the id 99, yet the wall takes the damage: 100 - 20 = 80, and the order below
  // takes another 40.
  tell('SERVER_GAME_MONSTER_REACH_WALL', { id: 99, damage: 20 })
  await pass(200)
  board.testOrder('wall-hit-40')
  await pass(500)
  expect([board.cityWall.hp, panel.userBlood.width, board.cityWall.x, board.cityWall.y]).toEqual([
    40, 140, 0, -325,
  ])
})

test('after a lost connection the board catches up, a missed start included, and doubles nothing', async () => {
  const { board, panel, exam } = await open({ isRunning: false })
  const info = (cityWallHp: number, ...settleMonsterInfoList: object[]) => {
    const gameUsers = [{ userId: 7, roleId: 2, pointId: 3 }]
    tell('SERVER_GAME_INFO', {
      gameProcess: 'RUNNING',
      pkRoundId: 1,
      cityWallHp,
      gameUsers,
      settleMonsterInfoList,
    })
  }
  // This info finds a board that isn't playing yet, so it has to begin the game as well as fill in
  // wall, role and monsters.
  info(90, { id: 1, tid: 4, hp: 50 }, { id: 2, tid: 4, hp: 50 })
  await pass(3200)
  expect([panel.visible, panel.qLabel.text, board.pointBox.visible]).toEqual([true, '3+7+2=', false])

  const role = board.findUserRoleContainer(7)
  // A reply half typed, which the next info must leave alone.
  panel.onKeyboardBtnClick('1')
  const cold = { type: 'cold', remainingTime: 700 }
  // Monster 1 is no longer listed and has to go, 2 is brought up to date, and 3 is new. Without a
  // distance, 3 begins at 0.
  info(
    70,
    { id: 2, tid: 4, hp: 20, maxHp: 50, distanceWithNoLock: 400, effects: [cold] },
    { id: 3, tid: 2, hp: 10 },
  )
  expect(
    board.monsters.map(({ id, enemyData, distance, speed }) => [id, enemyData.hp, distance, speed]),
  ).toEqual([
    [2, 20, 400, 10],
    [3, 10, 0, 20],
  ])
  await pass(100)
  // `toBe` compares identity: role and point are unchanged, so the container must not be built
  // again.
  expect(board.findUserRoleContainer(7)).toBe(role)
  expect([board.cityWall.hp, panel.replyVal, exam.notice.visible]).toEqual([70, '1', false])
})

test('who comes back into the choice finds a point taken that has changed hands, and skills that count anew', async () => {
  const { board } = await open({ isRunning: false })
  tell('SERVER_GAME_SELECT_ROLE', { userId: 7, roleId: 1, pointId: 2 })
  const counts = () => board.skillBox?.skillItemArr.map(({ count }) => count)
  const full = counts()
  // As an earlier round has left them, whose end the student didn't stay for.
  board.skillBox?.handleAnswer(true)
  // User 8 now holds point 2, where this page still has user 7. User 8 is placed first; when 7
  // then leaves for point 3, the light of point 2 must stay off.
  const gameUsers = [
    { userId: 8, roleId: 2, pointId: 2 },
    { userId: 7, roleId: 1, pointId: 3 },
  ]
  tell('SERVER_GAME_INFO', { gameProcess: 'ROLE_SELECT', pkRoundId: 1, gameUsers })
  expect([1, 2, 3].map(id => board.pointLightCircles.get(id)?.visible)).toEqual([true, false, false])
  // An info during the choice leaves the counts alone. The one that says RUNNING stands in for the
  // start and resets them.
  expect(counts()).not.toEqual(full)
  tell('SERVER_GAME_INFO', { gameProcess: 'RUNNING', pkRoundId: 1, gameUsers })
  expect(counts()).toEqual(full)
})

test('what happens while the pictures load is not lost', async () => {
  const { exam } = await open()
  // With the board gone, the messages still reach the shared game info. A new board reads that in
  // its constructor, so the result is there without waiting: the wall has 100 - 10 = 90, and
  // monster 3 has 10 - 4 = 6.
  exam.destroy()
  for (const id of [1, 2, 3]) spawn(id)
  hit(3, 4)
  // The list of the dead may be called `id` or, as in the tests above, `idArr`.
  tell('SERVER_GAME_ENTITY_DEATH', { id: [1] })
  tell('SERVER_GAME_MONSTER_REACH_WALL', { id: 2, damage: 10 })
  const board = new Castle()
  expect([board.cityWall.hp, board.monsters.map(({ id, enemyData }) => [id, enemyData.hp])]).toEqual([
    90,
    [[3, 6]],
  ])
  board.destroy()
})

test('a student without lives gets no questions, also without a role and when the game begins later', async () => {
  const { board, panel } = await open({ isRunning: false, lives: 2 })
  // Two wrong answers use up both lives before the game has begun, and no role was chosen.
  tell('SERVER_PUSH_ROOM_RANK', [{ userId: 7, qwrong: 2 }])
  tell('SERVER_GAME_START', {})
  await pass(3200)
  expect([panel.visible, panel.canStart, board.centerTipBox.visible]).toEqual([false, false, true])
})

test('after the last life no further question is counted', async () => {
  const { exam, panel } = await open({ isRunning: true, lives: 1, classmates: 0 })
  panel.confirm('9')
  await pass(5000)
  expect([exam.current, panel.visible]).toEqual([0, false])
})

test('whoever comes back into a castle in levels finds them where they were', async () => {
  const { mode, levelSettings } = levels(20, 5, ['一', '二']).game
  const blocks = [1, 2].map(levelIndex => ({
    templates: { group: 'watch', id: 'watch', levelIndex },
    questions: [{ t: 'plus', q: '4,3', a: '7' }],
  }))
  const game = { gameType: 'castle', mode, levelSettings } as const
  const { exam } = await open({ isRunning: false, begun: 10, blocks, game })
  tell('SERVER_GAME_START', {})
  await pass(5000)
  // Read before the exam is destroyed; the new exam has to reach the same task and index from what
  // outlives the old one.
  const due = exam.due()
  expect(due).toMatchObject({ task: 'question', index: 0 })
  exam.destroy()
  expect(stage.addChild(new Exam({}, { pkRoundPlayerVOList: [] })).due()).toEqual(due)
})

test('a second choice moves the role, frees its point and brings other skills', async () => {
  const { board } = await open({ isRunning: false })
  tell('SERVER_GAME_SELECT_ROLE', { userId: 7, roleId: 1, pointId: 2 })
  const first = board.findUserRoleContainer(7)
  // Lands 50 pixels above (765, 603), the place where point 5 puts the role below. The node there
  // goes by 's2', so node names and point ids differ.
  tap(765, 603 - 50)
  expect([board.currentSelectedNode, board.roleChooseBox.visible, board.skillBox?.visible]).toEqual([
    's2',
    true,
    false,
  ])
  tell('SERVER_GAME_SELECT_ROLE', { userId: 7, roleId: 4, pointId: 5 })
  expect([2, 5].map(id => board.pointLightCircles.get(id)?.visible)).toEqual([true, false])
  expect([first?.destroyed, board.skillBox?.skillItemArr.length]).toEqual([true, 3])
  expect(board.userRolePositions.get(7)).toMatchObject({ baseX: 765, baseY: 603 })
})

test('a traveler whose giant waits for clones summons one in its place', async () => {
  const { board } = await open({ roleId: 3 })
  const skills = board.skillBox?.skillItemArr ?? []
  for (const skill of skills) skill.count = 0
  board.handleStudentAnswer(true, 7)
  // With all three at 0, the third skill is passed over because it can't fire, and only the second
  // starts counting again, from 3.
  expect(skills.map(({ count }) => count)).toEqual([0, 3, 0])
})

test('a teacher drags the scene sideways as far as it goes, and switches the questions off', async () => {
  // Set before the board is opened, because the board looks at the view while it is built.
  Object.assign($_RANK, { viewPoint: 'teacher' })
  const { board, panel } = await open({ classmates: 1 })
  point('pointerdown', 1800, 900)
  point('pointermove', 1500, 700)
  expect([board.gameBox.x, board.gameBox.y]).toEqual([-300, 0])
  // A second finger neither moves the scene nor ends the drag.
  for (const type of ['pointerdown', 'pointermove', 'pointerup']) point(type, 900, 900, 2)
  expect(board.gameBox.x).toBe(-300)
  point('pointermove', 10, 700)
  point('pointerup', 10, 700)
  point('pointermove', 900, 700)
  // The pointer went 1790 to the left, but a scene 3000 wide on a stage of 1920 stops at -1080.
  // The move after `pointerup` changes nothing.
  expect(board.gameBox.x).toBe(1920 - 3000)
  const { x, y } = board.queCheckBox.toStage({ x: 25, y: 25 })
  tap(x, y)
  expect(panel.visible).toBe(false)
})

test('a developer calls a series of monsters, and lets one hop and one die', async () => {
  const { board } = await open()
  // The first order brings three monsters of tid 3 within the second, with ids from 0. The other
  // two orders bring none.
  for (const order of ['g3-3-500', 'g07', '']) board.testOrder(order)
  await pass(1000)
  expect(board.monsters.map(({ id, enemyData }) => [id, enemyData.tid])).toEqual([
    [0, 3],
    [1, 3],
    [2, 3],
  ])
  // The number names the monster: 0 hops, 1 dies, and 9 matches none and is ignored.
  for (const order of ['hit-0', 'die-1', 'die-9']) board.testOrder(order)
  await pass(250)
  expect(board.monsters.map(({ position, isDying }) => [position.offsetZ > 20, isDying])).toEqual([
    [true, false],
    [false, true],
    [false, false],
  ])
  board.testOrder('action/7/hit-1/900')
  // The bullet leaves at some moment of the attack, so time goes on in steps of 50 ms until one is
  // in the air. The order gave only x; 500 is the y it falls back to.
  await vi.waitFor(async () => {
    await pass(50)
    expect(board.bulletManager.bullets).toMatchObject([{ targetX: 900, targetY: 500 }])
  }, 30_000)
})
