/*
 * Plays whole fights in a real browser, with the roles' own animations, and compares what is
 * reported, sent and shown. Time stands still except in pass, which moves a clock of its own and
 * ticks the timers by hand, so every delay below is exact and long frames can be had at will. Most
 * tests take a role and standing monsters from scene, attack through the arena, let time pass and
 * read the arena's records. One arena is shared by all helpers; opening another replaces it, so
 * anything needed from the old one has to be kept first.
 */
import { afterEach, beforeAll, describe, expect, test, vi } from 'vitest'
import { castle } from '#common/castle/catalogue'
import { between, type PathId, type Place, pathIds, rolePoints } from '#common/castle/paths'
import { Animation, type Sprite, timers } from '#stage'
import { applyDrawingOrders } from '#stage/node/drawingOrder'
import { loadDuel } from '../../Resource.ts'
import { $_RANK, $_USER } from '../../state/round.ts'
import { clearCastleSkillCDStorage } from '../../state/skillStorage.ts'
import { MageRole } from './kinds/MageRole.ts'
import { Role_IceMage } from './Role_IceMage.ts'
import { Role_Traveler as EarlierTraveler } from './Role_Taoist2.ts'
import { Role_Taoist2 } from './Role_Taoist3.ts'
import { Role_Thrower } from './Role_Thrower.ts'
import { Role_Traveler } from './Role_Traveler.ts'
import { Role_WindElf } from './Role_WindElf.ts'
import type { RoleContainer } from './RoleContainer.ts'
import { roleSheets } from './sheets/index.ts'
import { Arena } from './testing.ts'

/**
 * Taken by position, so the order of roleSheets matters here. The comparisons with cannon below
 * also count on the two machines having the lowest ids.
 */
const [thrower, cannon, traveler, taoist, iceMage, windElf, fireMage] = roleSheets.map(({ roleId }) => roleId)
/**
 * Differs from the page's own user, 7, so what this user does is a replay and must report nothing.
 */
const classmate = 99

/** The stage isn't started here, so time passes only as the tests say, in frames of the given length. */
let now = 0
// Whatever reads the time from timers now gets the clock of the tests.
Object.defineProperty(timers, 'time', { get: () => now })
function pass(ms: number, frame = 1000 / 60): void {
  for (const end = now + ms; now < end; ) {
    // The last frame is cut to end on time: pass(700, 700) is one tick, pass(1000, 500) two. The
    // clock runs on from test to test and is not set back.
    now = Math.min(now + frame, end)
    timers.tick(now)
  }
}

let arena: Arena

function open(pathId: PathId = 1): void {
  // After a test afterEach has destroyed this board already, so destroy has to bear a second call.
  arena?.board.destroy()
  arena = new Arena(pathId)
}

/** A role at (765, 603) or on the wall, and sturdy monsters that stand at these distances; 947 is (1064, 475). */
function scene(roleId: number, distances = [947], userId = $_USER.id) {
  open()
  const container = arena.place(roleId, roleId <= cannon ? 3 : 5, userId)
  // They don't walk, and they have health enough to outlast any attack here, so all hits of an
  // attack can be counted.
  const monsters = distances.map(distance => arena.spawn(3, { distance, speed: 0, hp: 9999 }))
  pass(150)
  return { container, monsters }
}

function roleIn<Role>({ roleInstance }: RoleContainer, kind: new (...args: never[]) => Role): Role {
  // Throws for another kind of role, so that a test fails here by name and not later on a missing
  // member.
  if (roleInstance instanceof kind) return roleInstance
  throw new Error(`No ${kind.name}`)
}

const travelerIn = (container: RoleContainer) => roleIn(container, Role_Traveler)

/** The distance at which the path passes a place. */
function nearestTo(place: Place): number {
  const gap = (distance: number) => between(place, arena.board.getPositionByDistance(distance) ?? place)
  // Tries the distances 0 to 2350 in steps of 50; of equal ones the smaller stays.
  return Array.from({ length: 48 }, (_, i) => 50 * i).reduce((best, each) =>
    gap(each) < gap(best) ? each : best,
  )
}

const sent = () => arena.actions.map(({ actionType }) => actionType)
const damages = () => arena.hits.map(({ damage }) => damage)
const times = <T>(count: number, value: T): T[] => Array(count).fill(value)
/**
 * Looks only at direct children that are visible animations, so two lists are equal when the same
 * pictures show in the same order.
 */
const shownFigures = (node: Sprite) =>
  node.children.flatMap(child => (child instanceof Animation && child.visible ? child.source : []))

beforeAll(async () => {
  // The pictures' relative addresses are resolved against the game's own folder, so this has to
  // come before anything is loaded.
  document.head.append(Object.assign(document.createElement('base'), { href: '/game/vorpexExam/' }))
  Object.assign($_USER, { id: 7 })
  Object.assign($_RANK, { musicSettings: { student: { mute: true } } })
  for (const level of ['debug', 'info'] as const) vi.spyOn(console, level).mockImplementation(() => {})
  const rows = roleSheets.flatMap(({ elfConfig, aniConfig }) => [...elfConfig, ...aniConfig])
  // These two effects are named in addition to the rows of the sheets.
  const effects = ['storeCar/dust', 'traveler/quake'].map(name => `pkgames/role/${name}.ani`)
  await loadDuel('castle')
  // Everything is loaded beforehand, because loading takes real time while the clock of the tests
  // stands still.
  await Promise.all([...rows.map(({ url }) => url), ...effects].map(Animation.preload))
})
afterEach(() => {
  arena?.board.destroy()
  // Cooldowns are stored under the user's id and would otherwise reach into the next test.
  clearCastleSkillCDStorage()
})

describe.each(pathIds)('on path %i', pathId => {
  test.each(roleSheets)(
    'every damaging skill of $roleName hits a walking monster',
    ({ roleId, skills, allowChooseIn }) => {
      open(pathId)
      const { board } = arena
      // Ids count from 1 over all points, so they are given before the unsuitable points drop out.
      const points = rolePoints(pathId).flatMap((point, i) =>
        allowChooseIn.includes(point.kind) ? { ...point, id: i + 1 } : [],
      )
      // Collects the misses, so that one run names every failing combination and not just the
      // first.
      const missed: string[] = []
      for (const skill of skills.keys()) {
        // This skill summons clones and deals no blow of its own to wait for.
        if (roleId === traveler && skill === 1) continue
        // Every kind, the runner and the tallest among them, each from another point and at another stretch of the path.
        for (const [i, { id: tid, speed }] of castle.enemy.entries()) {
          const point = points[(i + skill) % points.length]
          const container = arena.place(roleId, point.id)
          const middle = { x: point.x - 50, y: point.y - 100 }
          // These two strike near the caster, so their monster starts a little before the stretch
          // closest to him and walks in. For the others the start is spread over the path: kind 3
          // with skill 0 gives 1839 % 1600 = 239.
          const isRing = roleId === fireMage && skill === 1
          const isFrost = roleId === iceMage && skill === 2
          const distance = isRing || isFrost ? nearestTo(middle) - speed / 5 : (i * 613 + skill * 290) % 1600
          const monster = arena.spawn(tid, { distance: Math.max(distance, 0), hp: 9999 })
          // The giant form needs clones to merge, so he gets one, two or three by turns.
          if (roleId === traveler && skill === 2) travelerIn(container).resetStatus(1 + (i % 3))
          arena.attack(container, `hit-${skill + 1}`)
          // Ends at the first loss of health, or gives up after 6000 ms. Odd kinds are played in
          // frames of 100 ms, even ones in frames of 20.
          for (let waited = 0; waited < 6000 && monster.enemyData.hp === 9999; waited += 100)
            pass(100, i % 2 ? 100 : 20)
          if (monster.enemyData.hp === 9999)
            missed.push(`skill ${skill + 1} from point ${point.id} at kind ${tid}`)
          // The monster and the shots are cleared away, so that they can't take or deal the hit of
          // the next round.
          board.webSocketHandle('handleMonsterReachWall', { id: monster.id, damage: 0 })
          board.bulletManager.clear()
        }
      }
      expect(missed).toEqual([])
    },
  )
})

/**
 * The damages are listed in the order of the reports. Where the last entry is left out, the key
 * itself is the only action sent. The priest's hit-3 sends twelve actions, yet only two blows
 * reach the single monster.
 */
const attacks: [role: number, key: string, damages: number[], actions?: string[]][] = [
  [thrower, 'hit-1', [10]],
  [thrower, 'hit-4', times(4, 35)],
  [cannon, 'hit-2', [5, 5]],
  [cannon, 'hit-3', [45]],
  [traveler, 'hit-1', [10]],
  [traveler, 'hit-3', [10]],
  [taoist, 'hit-2', [10, 18], ['hit-2', 'hit-thunder']],
  [taoist, 'hit-3', [10, 18], ['hit-3', ...times(11, 'hit-thunder')]],
  [iceMage, 'hit-1', times(10, 1)],
  [iceMage, 'hit-2', [5, 5]],
  [iceMage, 'hit-3', [5, 5]],
  [windElf, 'hit-1', [3]],
  [fireMage, 'hit-1', [6]],
  [fireMage, 'hit-3', times(10, 14), times(11, 'hit-3')],
]

test.each(attacks)(
  'role %i, %s: the attacker reports each hit once, a replay none, and nothing stays',
  (roleId, key, dealt, actions = [key]) => {
    const own = scene(roleId).container
    const [idle, nodes] = [shownFigures(own), arena.board.gameBox.children.length]
    arena.attack(own, key)
    // Long enough for the slowest attack to end, so that what still shows afterwards would stay
    // for good.
    pass(13_000)
    expect([damages(), sent()]).toEqual([dealt, actions])
    expect([shownFigures(own), arena.board.gameBox.children.length]).toEqual([idle, nodes])

    // Kept before the next scene opens a new arena with empty records.
    const told = arena.actions
    const { container } = scene(roleId, [947], classmate)
    // The recorded actions come back under the classmate's id, all at the same moment and not at
    // their first pace.
    for (const action of told)
      arena.board.webSocketHandle('handleStudentAction', { ...action, userId: classmate })
    pass(100)
    // Shows that the replay is really played; otherwise the empty records below would prove
    // nothing.
    expect(shownFigures(container)).not.toEqual(idle)
    pass(13_000)
    expect([arena.reports, arena.actions, shownFigures(container)]).toEqual([[], [], idle])
  },
)

test.each(roleSheets)(
  '$roleName is one figure again after right and wrong answers in a rush',
  ({ roleId }) => {
    const { container } = scene(roleId)
    const idle = shownFigures(container)
    // The answers come 120 ms apart, so each falls into what the one before has started.
    for (const isRight of [false, true, false, true, true, false]) {
      arena.board.handleStudentAnswer(isRight, $_USER.id)
      pass(120)
    }
    pass(5000)
    expect(shownFigures(container)).toEqual(idle)
    // The right picture alone is not enough: it must also be moving, not left on a frame.
    expect(
      container.children.some(child => child instanceof Animation && child.visible && child.isPlaying),
    ).toBe(true)
  },
)

// Monsters get their ids from 0 in the order of the distances. Each inner list is one report, so
// the bomb's two hits come together while the butterflies send three reports.
test('a stone hits one monster, a bomb all near it, and a butterfly each in its way once', () => {
  const struck = (roleId: number, distances: number[]) => {
    const { container } = scene(roleId, distances)
    arena.attack(container, 'hit-1')
    pass(5000)
    return arena.reports.map(hits => hits.map(({ entityId }) => entityId))
  }
  expect(struck(thrower, [947, 930, 700])).toEqual([[0]])
  expect(struck(cannon, [947, 930, 300])).toEqual([[0, 1]])
  expect(struck(windElf, [1500, 1490, 1480])).toHaveLength(3)
})

test("a machine's plain attack is its first skill", () => {
  const { container } = scene(thrower)
  // The point handed over is not where the throw goes; the monster still takes its 10.
  roleIn(container, Role_Thrower).performAttack(container, { x: 0, y: 0, z: 0 })
  pass(3000)
  expect([sent(), damages()]).toEqual([['hit-1'], [10]])
})

test("a mage's circle stays fast until 1500 ms after the last attack", () => {
  const { container } = scene(iceMage)
  const mage = roleIn(container, Role_IceMage)
  const pace = () => [mage.magicCircleRotateSpeed, mage.magicCircle?.scaleX]
  // The second attack comes at 1000 ms, and at 2450 ms the circle is still fast, so each attack
  // starts the 1500 ms anew. Another 300 ms later, 1750 after the last attack, it has slowed down.
  for (const wait of [1000, 1450]) {
    arena.attack(container, 'hit-2')
    pass(wait)
    expect(pace()).toEqual([6, 0.85])
  }
  pass(300)
  expect(pace()).toEqual([2, 0.7])
})

test.each(roleSheets)('the name of $roleName stands in front of all that the role shows', ({ roleId }) => {
  open()
  const container = arena.place(roleId, roleId <= cannon ? 3 : 5, classmate, '小红')
  arena.board.playElfErrorAnimation(container)
  // No stage is running to sort the nodes, so the order is applied by hand before it is read.
  applyDrawingOrders()
  expect(container.drawnChildren.at(-1)).toBe(container.nameLabel)
})

test('no circle lies over anybody, and it leaves with its mage', () => {
  open(4)
  arena.spawn(1, { distance: 0, hp: 9999 })
  const points = rolePoints(4).flatMap(({ kind }, index) => (kind === 's2' ? [index + 1] : []))
  // Each mage has a user id of its own, the negative of the point, because a second role of the
  // same user would replace the first.
  const mages = points.map((point, i) => arena.place(i % 2 ? iceMage : fireMage, point, -point, '小红'))
  const circles = mages.flatMap(({ roleInstance }) =>
    roleInstance instanceof MageRole && roleInstance.magicCircle ? [roleInstance.magicCircle] : [],
  )
  // Makes sure that every mage has a circle, or the comparison of heights could pass with some
  // left out.
  expect(circles).toHaveLength(points.length)
  applyDrawingOrders()
  const order = arena.board.gameBox.drawnChildren
  const heights = (nodes: readonly Sprite[]) => nodes.map(node => order.indexOf(node))
  const standing = heights([...mages, ...arena.board.monsters])
  // Heights are places in the drawing order, so even the topmost circle is drawn before the lowest
  // of those who stand.
  expect(Math.max(...heights(circles))).toBeLessThan(Math.min(...standing))

  arena.place(traveler, points[0], -points[0])
  // The last destroyed circle is at index 0, so the first one is gone and all the others are left.
  expect(circles.map(({ destroyed }) => destroyed).lastIndexOf(true)).toBe(0)
})

test("a mage reckons along the board's path, there and back", () => {
  const mage = roleIn(scene(iceMage).container, Role_IceMage)
  expect(mage.calculateMonsterPathPosition(arena.board, undefined, { baseX: 1064, baseY: 475 })).toBe(947)
  expect(mage.getPositionByDistance(arena.board, 947)).toEqual({ x: 1064, y: 475 })
})

test('the wind elf turns to a target on her left, and her butterflies fan out from that side', () => {
  const { container } = scene(windElf, [], classmate)
  const { bullets } = arena.board.bulletManager
  // There is no monster here; the given point alone decides the side, 530 pixels to the left of
  // the role at 765.
  arena.attack(container, 'hit-3', { x: 235, y: 603, z: 40 })
  pass(190)
  // She has turned before the first butterfly leaves, which is between 190 and 210 ms.
  expect([bullets, roleIn(container, Role_WindElf).attackAnimation?.scaleX]).toEqual([[], -1])
  pass(20)
  // Degrees below the horizontal, as y grows downwards: one flies level, two rise and two sink.
  // All leave 30 pixels on the target's side of her.
  const downwards = bullets.map(({ directionY }) => Math.round((Math.asin(directionY) * 180) / Math.PI))
  expect([bullets.map(({ startX }) => startX), downwards]).toEqual([times(5, 735), [0, -40, -20, 20, 40]])
})

test("the wind elf's pose alone sends and fires nothing", () => {
  const { container } = scene(windElf)
  const elf = roleIn(container, Role_WindElf)
  // Calls the strike directly, past the path that a key takes, so neither an action nor a
  // butterfly may follow.
  elf.playSingleAttack(container, 'hit-1', 0)
  pass(300)
  expect([shownFigures(container), elf.originalPosition]).toEqual([
    ['pkgames/role/windElf/right.ani'],
    { x: 765, y: 603 },
  ])
  expect([sent(), arena.board.bulletManager.bullets]).toEqual([[], []])
})

test('the ring of fire bursts at the circle, once, however late the frame', () => {
  const { container, monsters } = scene(fireMage, [1250, 100])
  arena.attack(container, 'hit-2')
  // Two frames of 500 ms jump over the moment of the burst, which still has to hit once and must
  // leave the monster at 100 alone.
  pass(1000, 500)
  expect(arena.hits).toMatchObject([{ entityId: monsters[0].id, damage: 6 }])
})

test("the priest's row of bolts runs from his side over the target, also where a runner will be", () => {
  const { container } = scene(taoist)
  arena.attack(container, 'hit-3')
  pass(1200)
  // The first action is the key itself, so it is skipped. The bolts start 500 to the left of the
  // target at 1064, and the sixth falls right on it.
  expect(arena.actions.slice(1).map(({ landingPoint }) => landingPoint?.x)).toEqual(
    times(11, 564).map((x, i) => x + 100 * i),
  )

  const runner = scene(taoist, []).container
  // This one keeps its speed, so both blows count only if they are aimed ahead of it.
  arena.spawn(1, { distance: 100, hp: 99 })
  arena.attack(runner, 'hit-2')
  pass(1000)
  expect(damages()).toEqual([10, 18])
})

test('a role that is replaced fires nothing more, but what is in the air lands', () => {
  const { container: mage } = scene(iceMage)
  arena.attack(mage, 'hit-1')
  pass(250)
  const { roleInstance } = arena.place(traveler, 5)
  pass(2000)
  // Of the ten shots of this skill, three had left by 250 ms; they still land, and the other seven
  // are never fired.
  expect(damages()).toEqual([1, 1, 1])

  const container = arena.board.findUserRoleContainer($_USER.id) as RoleContainer
  // Counted before the traveler acts, so that a clone or double left behind would show in the
  // number.
  const nodes = arena.board.gameBox.children.length
  travelerIn(container).resetStatus(2)
  for (const key of ['hit-2', 'hit-1']) roleInstance.playAttackAnimation(container, key)
  travelerIn(container).createIndependentAttackAnimation(container, 'hit-1', 0)
  arena.place(thrower, 1)
  pass(3000)
  // The first hit-1 is the mage's. The traveler has sent his hit-2, but his own hit-1 and the
  // double's blow come to nothing once he is replaced.
  expect([sent(), damages().length, arena.board.gameBox.children.length]).toEqual([
    ['hit-1', 'hit-2'],
    3,
    nodes,
  ])
})

test('no timer outlives a board in the middle of its fight', () => {
  // Reads the list of running timers by its name, as a change of that name in timers would have to
  // be followed here.
  const armed = () => Reflect.get(timers, 'runs').length
  arena?.board.destroy()
  // Lets what the earlier board leaves run out before the count that serves as the measure.
  pass(100)
  const before = armed()
  open()
  arena.spawn(3, { distance: 900, hp: 9999 })
  for (const [i, { roleId }] of roleSheets.entries()) {
    const container = arena.place(roleId, 3 + i, i ? -i : $_USER.id)
    // Three keys in a row leave roles with an attack under way and others waiting when the board
    // goes.
    for (const key of ['hit-2', 'hit-1', 'hit-3']) arena.attack(container, key)
  }
  pass(600)
  arena.board.destroy()
  pass(100)
  expect(armed()).toBe(before)
})

describe('the traveler', () => {
  test('shows up beside his monster, strikes, and is home at 825 ms; a second answer waits for that', () => {
    const { container } = scene(traveler)
    arena.attack(container, 'hit-1')
    arena.attack(container, 'hit-1')
    pass(292, 292 / 14)
    // He stands at 1064 - 100 = 964, one pixel below the monster's 475, and has not struck yet.
    expect([Math.round(container.x), Math.round(container.y), damages()]).toEqual([964, 476, []])
    pass(528, 10)
    // At 820 ms the blow has landed but he is still on his way, so the second key has not been
    // sent.
    expect([damages(), sent()]).toEqual([[10], ['hit-1']])
    pass(20, 10)
    // At 840 ms he is home, and the waiting key has started within the same 20 ms.
    expect([container.x, container.y, sent()]).toEqual([765, 603, ['hit-1', 'hit-1']])
  })

  test.each([
    ['one long frame', () => pass(700, 700)],
    ['a figure that stalls', (role: Role_Traveler) => role.attackAnimation?.stop()],
  ])('gets home after %s', (_, trouble) => {
    const { container } = scene(traveler)
    arena.attack(container, 'hit-1')
    trouble(travelerIn(container))
    pass(3000)
    // The blow is still dealt, as the open steps are caught up at the end. The ground point is
    // checked too, since aims go by it and not by the drawn place.
    expect([damages(), container.x, arena.board.userRolePositions.get($_USER.id)?.baseX]).toEqual([
      [10],
      765,
      765,
    ])
  })

  test('summons three clones, which strike with him and merge into a giant', () => {
    const { container } = scene(traveler)
    const role = travelerIn(container)
    for (let i = 0; i < 4; i++) arena.attack(container, 'hit-2')
    pass(2000)
    // They stand 30 below him, 50 apart, with the middle one right under his own 765.
    expect(role.clones.map(({ container }) => [container.x, container.y])).toEqual(
      [715, 765, 815].map(x => [x, 633]),
    )
    // The first three keys summon one clone each. The fourth finds all three there and becomes a
    // joint strike, the clones with 6 each and he with 10.
    expect(sent()).toEqual([...times(3, 'hit-2'), 'hit-2-1', 'hit-2-2', 'hit-2-3', 'hit-1'])
    expect(damages()).toEqual([10, 6, 6, 6])

    arena.attack(container, 'hit-3')
    pass(1195, 5)
    // Shortly before 1200 ms the clones have merged and he has grown, but the four damages are
    // still those of the joint strike.
    expect([role.clones, role.elfAnimation?.scaleY, damages().length]).toEqual([[], 0.75, 4])
    pass(700, 5)
    // With three clones the giant deals 50. He stays busy until he is home and small again, which
    // the next check sees at 2205 ms.
    expect([damages()[4], role.isAttacking]).toEqual([50, true])
    pass(310, 5)
    expect([role.isAttacking, container.x, role.elfAnimation?.scaleY]).toEqual([false, 765, 0.3])
  })

  test('is seen again after a giant form on a page with two frames a second', () => {
    const { container } = scene(traveler)
    const idle = shownFigures(container)
    travelerIn(container).resetStatus(1)
    arena.attack(container, 'hit-3')
    pass(5000, 500)
    // One clone makes the giant deal 20, not 50. Ten frames of 500 ms skip most of the steps, yet
    // he must end up visible and at home.
    expect([damages(), shownFigures(container), container.x]).toEqual([[20], idle, 765])
  })

  test('can keep his clones at their spots, until none is left', () => {
    const { container } = scene(traveler)
    const role = travelerIn(container)
    role.resetStatus(1)
    role.startClonePositionUpdate(container)
    // Pulled away on purpose, so that only the running update can bring it back to its spot.
    const clone = role.clones[0].container.set({ x: 0, y: 0 })
    pass(120)
    expect([clone.x, clone.y, clone.zOrder]).toEqual([715, 633, 633])
    role.clones.length = 0
    pass(100)
    // Finding no clone left, the update ends itself and sets its timer back to 0.
    expect(role.clonePositionUpdateTimer).toBe(0)
  })

  test("plays all that has waited, also behind a clone's key", () => {
    const { container } = scene(traveler, [947], classmate)
    // The middle key belongs to a clone and never makes the role busy, so no release would follow
    // it; the queue has to go on by itself to reach the third.
    for (const key of ['hit-2', 'hit-2-1', 'hit-2'])
      arena.attack(container, key, { x: 1064, y: 475, z: 0, entityId: 0 })
    pass(1000)
    expect([travelerIn(container).attackStorage, travelerIn(container).clones.length]).toEqual([[], 2])
  })

  test('summons again when his giant form is ready but has no clone to merge', () => {
    // Sets all three cooldowns of user 7 to 0 in the storage before the role is placed.
    localStorage.setItem('castle_skill_cd_7', '[0,0,0]')
    scene(traveler)
    for (let i = 0; i < 2; i++) {
      arena.board.handleStudentAnswer(true, $_USER.id)
      pass(1000)
    }
    // The first answer finds no clone and summons one; the second can then merge it.
    expect(sent()).toEqual(['hit-2', 'hit-3'])
  })
})

test("the priest's earlier forms: one merges clones, the other strikes twice at once and shocks the path", () => {
  const { x, y } = scene(taoist, [1370]).container
  // These roles are built and put on the board by hand, beside the one that scene has placed.
  // Their class names differ from their file names, as the imports show.
  const stand = (role: EarlierTraveler | Role_Taoist2) =>
    arena.board.gameBox.addChild(role.createRoleContainer($_USER.id, 5, x, y))
  const giant = stand(new EarlierTraveler(taoist, undefined, arena.board))
  for (const key of ['hit-2', 'hit-3']) arena.attack(giant, key)
  pass(4000)
  expect([damages(), giant.x]).toEqual([[10], x])

  const role = new Role_Taoist2(taoist, undefined, arena.board)
  const container = stand(role)
  for (const key of ['hit-2', 'hit-3']) arena.attack(container, key)
  role.castPathBolts(container)
  pass(950)
  // The giant's single 10 is left out. The four others all fall within 950 ms, as this role takes
  // both keys and the bolts without waiting.
  expect(damages().slice(1)).toEqual([10, 10, 30, 30])
})
