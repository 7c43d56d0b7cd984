/*
 * Stages the castle's roles, mostly in an Arena with a steady stream of monsters, and for single
 * skills in a full game under the question panel. The scenes share three steps: prepare a field,
 * place containers for the roles, and repeat an action. Timers belong to the board on which they
 * act. Callers have to await loaded before they start a scene.
 */
import { pointKindOfRole } from '#common/castle/catalogue'
import { pathIds } from '#common/castle/paths'
import { Button, timers } from '#stage'
import { Castle } from '../../game/vorpexExam/Games/Castle.ts'
import type { BaseRole } from '../../game/vorpexExam/Games/Roles/BaseRole.ts'
import { animation, perform } from '../../game/vorpexExam/Games/Roles/figures.ts'
import { Role_Traveler as EarlierTraveler } from '../../game/vorpexExam/Games/Roles/Role_Taoist2.ts'
import { Role_Taoist2 } from '../../game/vorpexExam/Games/Roles/Role_Taoist3.ts'
import { Role_Traveler } from '../../game/vorpexExam/Games/Roles/Role_Traveler.ts'
import type { RoleContainer } from '../../game/vorpexExam/Games/Roles/RoleContainer.ts'
import { roleSheets } from '../../game/vorpexExam/Games/Roles/sheets/index.ts'
import { cannon, thrower } from '../../game/vorpexExam/Games/Roles/sheets/machines.ts'
import { Arena } from '../../game/vorpexExam/Games/Roles/testing.ts'
import { loadDuel } from '../../game/vorpexExam/Resource.ts'
import { $_USER } from '../../game/vorpexExam/state/round.ts'
import { clearCastleSkillCDStorage } from '../../game/vorpexExam/state/skillStorage.ts'
import { playCastle } from './duelStage.ts'

/**
 * Loading starts as soon as the module is imported, and all scenes share the one promise.
 */
export const loaded = loadDuel('castle')

/** Keeps so many monsters on the way; those that fall or reach the wall are replaced from the cave. */
function keepComing(arena: Arena, count: number, gap: number, hp: number): void {
  const { board } = arena
  // The factor 7 shares no divisor with 15, so while the counter rises by one, all kinds from 2 to
  // 16 come up before one returns.
  const spawn = (distance: number) =>
    arena.spawn(2 + ((board.monsterIdCounter * 7) % 15), { distance, hp, speed: 30 })
  // The first monster starts furthest along, the others a gap behind each other. Seven with a gap
  // of 110 stand from 950 down to 290; sixty with a gap of 35 stand from 2100 down to 35.
  for (let i = 0; i < count; i++) spawn(Math.max(950, count * gap) - i * gap)
  timers.loop(1000, board, () => {
    for (const monster of board.monsters) if (monster.distance >= board.path.total) board.killMonster(monster)
    // At most one newcomer a second, so a group that falls at once comes back in a row and not in
    // a heap.
    if (board.monsters.length < count) spawn(0)
  })
}

function field(hp = 300): Arena {
  // Cooldowns stored by an earlier scene would otherwise hold back the skills in this one.
  clearCastleSkillCDStorage()
  const arena = new Arena()
  keepComing(arena, 7, 110, hp)
  return arena
}

const placeOwn = (arena: Arena, roleId: number): RoleContainer =>
  arena.place(roleId, pointKindOfRole(roleId) === 's1' ? 3 : 5, $_USER.id, '小明')

/** Now and again. The first time waits for the figures' files. */
async function repeat({ board }: { board: Castle }, period: number, act: () => void): Promise<void> {
  // The wait is a stage timer of the board, so it keeps the stage's time like the loop that
  // follows.
  await new Promise<void>(done => timers.once(500, board, done))
  act()
  timers.loop(period, board, act)
}

/** In a real fight, under the question panel; the roles take the paths in turn. */
export async function showSkill(roleId: number, skill: number): Promise<void> {
  // Role and skill together choose the path, so the skills of one role are seen on neighbouring
  // paths in the list.
  const pathId = pathIds[(roleId + skill) % pathIds.length]
  // A fight of 56 seconds has brought 14 enemies onto the path by the time the scene opens.
  const { exam } = await playCastle({ isRunning: true, lasted: 56, classmates: 0, roleId, pathId })
  const board = exam.gameTemplate
  // This narrows the type as well: any other game template gives false and ends in the error
  // below.
  const container = board instanceof Castle && board.findUserRoleContainer($_USER.id)
  if (!container) throw new Error('The student has no role')
  const role = container.roleInstance
  return repeat({ board }, 3000, () => {
    // A Role_Traveler that can't fire this skill is reset first, so that every period shows it.
    if (role instanceof Role_Traveler && !role.canFire(skill)) role.resetStatus(3)
    // Skills count from 0, the animation keys from 1: skill 0 plays 'hit-1'.
    board.playRoleHitAnimation(container, `hit-${skill + 1}`)
  })
}

/** Two buttons answer in the student's place; the skill bar counts. */
export function playRole(roleId: number): void {
  const arena = field(60)
  placeOwn(arena, roleId)
  for (const [index, label] of ['right', 'wrong'].entries()) {
    const look = { label, skin: 'img/btn-type.png', stateNum: 2, labelSize: 44, labelColors: '#ffffff' }
    const button = new Button().set({ ...look, x: 620 + 260 * index, y: 950, width: 222, height: 100 })
    arena.board
      .addChild(button)
      .on('click', button, () => arena.board.handleStudentAnswer(index === 0, $_USER.id))
  }
}

export function showWrong(): Promise<void> {
  const arena = new Arena()
  // One point for each role sheet, by position; another sheet needs another point here.
  const points = [2, 3, 5, 6, 8, 9, 13]
  // The negative ids keep these figures apart from the students' own.
  const roles = roleSheets.map(({ roleId, roleName }, i) => arena.place(roleId, points[i], -roleId, roleName))
  return repeat(arena, 1500, () => {
    for (const role of roles) arena.board.playElfErrorAnimation(role)
  })
}

export function showSkillInfo(): void {
  const arena = field()
  placeOwn(arena, Role_Traveler.sheet.roleId)
  // Presses the third skill in the bar, as a finger would.
  arena.board.skillBox?.skillItemArr[2].event('mousedown')
}

/** In a round the companion cries instead. */
export function showBreakdowns(): Promise<void> {
  const arena = new Arena()
  const wrecks = [thrower, cannon].flatMap(({ roleId, roleName, aniConfig }, i) => {
    // In the open: the broken catapult stands further left than the wall is wide.
    const container = arena.place(roleId, 2 + i, -roleId, roleName).set({ x: 600, y: 250 + 550 * i })
    // The working figure is hidden, so that only the broken one is seen in its place.
    container.roleAnimation?.set({ visible: false })
    return aniConfig
      .filter(({ key }) => key === 'error')
      .map(({ url, offsetX, offsetY }) => container.addChild(animation(url, false, offsetX, offsetY)))
  })
  return repeat(arena, 1500, () => {
    for (const wreck of wrecks) perform(wreck)
  })
}

/** Every point is taken, and each role answers every two seconds with its skills in turn. */
export function showBattle(): void {
  const arena = new Arena(3)
  keepComing(arena, 60, 35, 2000)
  for (let point = 1; point <= 20; point++) {
    // Points 1 to 4 alternate between the second and the first sheet. The others go through sheets
    // 2 to 6: point 5 takes 2, point 9 takes 6, point 10 takes 2 again.
    const { roleId, roleName, skills } = roleSheets[point <= 4 ? point % 2 : 2 + (point % 5)]
    // Only the role at point 5 belongs to the student; the rest have negative ids.
    const container = arena.place(roleId, point, point === 5 ? $_USER.id : -point, roleName)
    // Starting from the point's number lets neighbours begin with different skills. With three
    // skills, point 5 begins with 'hit-3' and goes on with 'hit-1'.
    let turn = point
    const answer = () => arena.attack(container, `hit-${1 + (turn++ % skills.length)}`)
    // The starts lie 100 milliseconds apart, from 0.1 to 2 seconds, which spreads the twenty
    // attacks evenly over the period.
    timers.once(100 * point, arena.board, () => {
      answer()
      timers.loop(2000, arena.board, answer)
    })
  }
}

/** No factory knows these, so they take the place of a priest. */
function placeEarlier(arena: Arena, role: BaseRole): RoleContainer {
  // The usual priest is placed for its position alone and stays hidden.
  const { x, y } = placeOwn(arena, role.roleId).set({ visible: false })
  return arena.board.gameBox.addChild(role.createRoleContainer($_USER.id, 5, x, y))
}

export function showEarlierGiant(): Promise<void> {
  const arena = field()
  const container = placeEarlier(arena, new EarlierTraveler(4, undefined, arena.board))
  return repeat(arena, 6000, () => {
    // All three are fired in one go, in this order.
    for (const key of ['hit-2', 'hit-1', 'hit-3']) arena.attack(container, key)
  })
}

export function showEarlierBolts(): Promise<void> {
  const arena = field()
  const role = new Role_Taoist2(4, undefined, arena.board)
  const container = placeEarlier(arena, role)
  return repeat(arena, 3000, () => {
    arena.attack(container, 'hit-1')
    // The second volley comes 400 milliseconds after the first and adds both kinds of bolts to it.
    timers.once(400, arena.board, () => {
      arena.attack(container, 'hit-1')
      role.castChainBolt(container)
      role.castPathBolts(container)
    })
  })
}
