/*
 * Plays pointer events on a real stage and checks which nodes hear of them, in which order, and
 * how drags follow. The stage is started once and shared, so its children are destroyed after each
 * test. Most tests build a few named nodes, let them log what they hear, press at stage points and
 * compare the log.
 */
import { afterEach, beforeAll, expect, test } from 'vitest'
import { Sprite } from '../node/sprite.ts'
import { stage, startStage } from '../stage.ts'
import { point, tap } from '../testing.ts'

beforeAll(() => startStage({ background: '#000000' }))
afterEach(() => stage.destroyChildren())

function node(parent: Sprite, name: string, x: number, y: number, width: number, height: number): Sprite {
  return parent.addChild(new Sprite()).set({ name, x, y, width, height })
}

/**
 * In the order in which one tap sends them.
 */
const types = ['mousedown', 'mouseup', 'click']

/** Collects "node event" of everything the nodes hear. */
function listen(...nodes: Sprite[]): string[] {
  const log: string[] = []
  for (const each of nodes) {
    for (const type of types) each.on(type, each, () => log.push(`${each.name} ${type}`))
  }
  return log
}

test('the release reaches every parent before the click starts; what was removed on the way stays silent', () => {
  const parent = node(stage, 'parent', 100, 100, 200, 200)
  const child = node(parent, 'child', 0, 0, 50, 50)
  const log = listen(parent, child)
  const late = () => log.push('late')
  parent.on('click', parent, late)
  // Runs while the release is still on its way up, before the click sets out, so `late` has to be
  // gone by then. The parent's own logging handler stays and still hears the click.
  child.on('mouseup', child, () => parent.off('click', parent, late))
  tap(110, 110)
  expect(log).toEqual([
    'child mousedown',
    'parent mousedown',
    'child mouseup',
    'parent mouseup',
    'child click',
    'parent click',
  ])
})

test('a stopped press goes no further up; a click needs press and release on the same node', () => {
  const parent = node(stage, 'parent', 0, 0, 200, 100)
  const left = node(parent, 'left', 0, 0, 100, 100)
  const right = node(parent, 'right', 100, 0, 100, 100)
  // Stopping ends the way up to the parent, but the other handlers of the same node still run, so
  // `left` logs its press although this handler comes first.
  left.on('mousedown', left, event => event.stop())
  const log = listen(parent, left, right)
  point('pointerdown', 50, 50)
  // The press went through `left` and its parent, the release through `right` and the same parent.
  // Only nodes on both paths are clicked, which leaves the parent.
  point('pointerup', 150, 50)
  expect(log).toEqual(['left mousedown', 'right mouseup', 'parent mouseup', 'parent click'])
})

// Each row has a name, a change to the nodes, and the nodes expected to be hit at (100, 100) and
// at (320, 320).
test.each<[string, (top: Sprite, inside: Sprite) => void, string[]]>([
  ['an empty sized node takes presses in its whole area', () => {}, ['top', 'inside']],
  ['mouseThrough: only where a child does', top => top.set({ mouseThrough: true }), ['below', 'inside']],
  [
    'mouseEnabled false: the whole subtree takes none',
    top => top.set({ mouseEnabled: false }),
    ['below', 'below'],
  ],
  ['so does a hidden one', top => top.set({ visible: false }), ['below', 'below']],
  [
    'a hit rectangle replaces the size',
    top => top.set({ hitRect: { x: -60, y: -60, width: 70, height: 300 } }),
    ['below', 'inside'],
  ],
  [
    'higher zOrder is hit first',
    (_, inside) => Object.assign(inside.parent?.parent?.children[0] ?? {}, { zOrder: 1 }),
    ['below', 'below'],
  ],
])('%s', (_, change, hit) => {
  // `below` and `top` cover the same area and `top` was added later, so it wins unless the change
  // prevents it. `inside` covers 300 to 350 both ways, so only the second tap meets it.
  const below = node(stage, 'below', 0, 0, 400, 400)
  const top = node(stage, 'top', 0, 0, 400, 400)
  const inside = node(top, 'inside', 300, 300, 50, 50)
  const hits: string[] = []
  // Clicks also travel up to the parents; comparing the target keeps only the node that was really
  // hit.
  for (const each of [below, top, inside])
    each.on('click', each, event => event.target === each && hits.push(each.name))
  change(top, inside)
  // With the hit rectangle, which spans x from -60 to 10, this tap misses `top` and falls to
  // `below`. The next one still finds `inside`, since children are tried before their parent's own
  // area.
  tap(100, 100)
  tap(320, 320)
  expect(hits).toEqual(hit)
})

test('decoration that nobody listens to lets presses through', () => {
  const log = listen(node(stage, 'below', 0, 0, 100, 100))
  const decoration = node(stage, 'decoration', 0, 0, 100, 100)
  tap(50, 50)
  // From here on the decoration takes presses without any listener, so the second tap adds nothing
  // to the log of `below`.
  decoration.mouseEnabled = true
  tap(50, 50)
  expect(log).toEqual(['below mousedown', 'below mouseup', 'below click'])
})

test('nodes hear once that the pointer came and left', () => {
  const parent = node(stage, 'parent', 0, 0, 200, 100)
  const child = node(parent, 'child', 0, 0, 100, 100)
  const log: string[] = []
  for (const each of [parent, child]) {
    each.on('mouseover', each, () => log.push(`to ${each.name}`))
    each.on('mouseout', each, () => log.push(`from ${each.name}`))
  }
  // 50 enters both nodes, 60 changes nothing, 150 leaves the child but not the parent, and 300
  // leaves the parent too.
  for (const x of [50, 60, 150, 300]) point('pointermove', x, 50)
  expect(log).toEqual(['to child', 'to parent', 'from child', 'from parent'])
})

test('a node is dragged inside its area, in the units of its scaled parent, until the release', () => {
  const parent = node(stage, 'parent', 0, 0, 800, 400)
  parent.scaleX = 0.5
  const row = node(parent, 'row', 0, 10, 800, 100)
  let moves = 0
  row.on('dragmove', row, () => moves++)
  // The area has no height, which pins y to 10, and lets x run from -300 to 0.
  row.on('mousedown', row, () => row.startDrag({ x: -300, y: 10, width: 300, height: 0 }))
  point('pointerdown', 200, 50)
  // 50 stage pixels to the left are 100 units in a parent scaled by 0.5, so x becomes -100; the 40
  // downwards are cut off.
  point('pointermove', 150, 90)
  expect([row.x, row.y]).toEqual([-100, 10])
  // 190 pixels from the press would be -380 units, which the area cuts to -300. The release at the
  // same point moves nothing, and the move after it has no drag to lead, so two moves are counted.
  point('pointermove', 10, 50)
  point('pointerup', 10, 50)
  point('pointermove', 100, 50)
  expect([row.x, moves]).toEqual([-300, 2])
})

test('a drag without an area goes anywhere', () => {
  const card = node(stage, 'card', 0, 0, 100, 100)
  card.on('mousedown', card, () => card.startDrag())
  point('pointerdown', 50, 50)
  // From the grip at (50, 50) the pointer goes 30 left and 40 down, and the card goes just as far
  // from 0, 0.
  point('pointermove', 20, 90)
  point('pointerup', 20, 90)
  expect([card.x, card.y]).toEqual([-30, 40])
})

test('two fingers press two nodes', () => {
  const left = node(stage, 'left', 0, 0, 100, 100)
  const right = node(stage, 'right', 100, 0, 100, 100)
  const log = listen(left, right)
  point('pointerdown', 50, 50, 1)
  // Each pointer id keeps its own pressed path; with a shared one this press would replace that of
  // the first finger and lose its click.
  point('pointerdown', 150, 50, 2)
  point('pointerup', 50, 50, 1)
  point('pointerup', 150, 50, 2)
  expect(log.filter(entry => entry.endsWith('click'))).toEqual(['left click', 'right click'])
})
