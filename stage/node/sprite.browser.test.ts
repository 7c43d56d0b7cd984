/*
 * Checks how nodes place, order, measure and end themselves, by writing properties and comparing
 * with places worked out by hand. `sized` gives a node a plain size and `inView` hangs one in a
 * parent of known size. Ties and bounds are read straight after a write, while drawing order is
 * read after `applyDrawingOrders`.
 */
import { expect, test, vi } from 'vitest'
import { timers } from '../timers.ts'
import { tweens } from '../tweens.ts'
import { applyDrawingOrders } from './drawingOrder.ts'
import { Sprite } from './sprite.ts'

function sized(width: number, height: number): Sprite {
  const node = new Sprite()
  node.width = width
  node.height = height
  return node
}

/** A node in a view of 1920 × 1080. */
function inView(width: number, height: number): [Sprite, Sprite] {
  const view = sized(1920, 1080)
  return [view.addChild(sized(width, height)), view]
}

test('a place written after a tie stays when the view grows', () => {
  const [node, view] = inView(748, 907)
  node.right = -2
  expect(node.x).toBe(1174)
  // Writing x takes the tie off, so the wider view moves nothing; the new tie then gives 2340 −
  // 748 + 2 = 1594.
  node.x = 1542
  view.width = 2340
  expect([node.x, node.right]).toEqual([1542, undefined])
  node.right = -2
  expect(node.x).toBe(1594)
})

// At half scale 145 units are drawn. Mirrored, the node reaches left from x, so x is its right
// edge, 1840. Anchored in the middle, x is (1920 − 290) / 2 + 10 + 145 = 970.
test.each([
  ['right', { right: 80, scaleX: 0.5 }, 1920 - 80 - 145],
  ['right, mirrored', { scaleX: -0.5, right: 80 }, 1920 - 80],
  ['centre, anchored', { anchorX: 0.5, centerX: 10 }, 970],
  ['left ends the centre', { centerX: 10, left: 7 }, 7],
  ['the centre ends left', { left: 7, centerX: 0 }, 815],
])('ties measure to the drawn edge: %s', (_, properties, x) => {
  const [node] = inView(290, 122)
  node.set(properties)
  expect(node.x).toBe(x)
})

test('left with right stretches, also as the view grows', () => {
  const [node, view] = inView(10, 10)
  node.set({ scaleX: 0.5, left: 10, right: 30 })
  // The two edges leave 1000 − 10 − 30 = 960 drawn units, so at half scale the width is 1920.
  view.width = 1000
  expect([node.x, node.width]).toEqual([10, 1920])
})

test('ties follow a parent that is as large as its content', () => {
  const box = new Sprite()
  const back = box.addChild(sized(300, 100))
  const badge = box.addChild(sized(20, 20))
  badge.right = 0
  badge.centerY = 0
  back.width = 500
  expect([badge.x, badge.y]).toEqual([480, 40])
  back.width = 200
  expect(badge.x).toBe(180)
})

test('a centred view stays so as something deep inside it grows, and a tied mask grows along', () => {
  // NaN leaves the view as large as its content, so x becomes (1920 − 300) / 2 = 810.
  const [view] = inView(Number.NaN, Number.NaN)
  const inner = view.addChild(new Sprite()).addChild(sized(100, 100))
  const mask = new Sprite()
  mask.set({ left: 0, right: 0 })
  view.mask = mask
  view.centerX = 0
  inner.width = 300
  expect([view.x, mask.width]).toEqual([810, 300])
})

test('siblings draw by any zOrder, equals in child order, and keep their places as children', () => {
  const [a, b, c, d] = [new Sprite(), new Sprite(), new Sprite(), new Sprite()]
  const parent = new Sprite()
  // The drawing's display lies at index 0, under those of the children, so `drawn` skips one.
  parent.draw.rect(0, 0, 1, 1, 'red')
  for (const node of [a, b, c, d]) parent.addChild(node)
  const drawn = () => {
    applyDrawingOrders()
    return parent.display.children.slice(1).map(display => [a, b, c, d].findIndex(n => n.display === display))
  }
  a.zOrder = 20_000_000
  c.zOrder = -0.5
  expect(drawn()).toEqual([2, 1, 3, 0])
  a.zOrder = c.zOrder = 0
  expect(drawn()).toEqual([0, 1, 2, 3])
  // Adding it again moves it to the end: the equals now run c, d, a, and b goes above them.
  parent.addChild(a)
  b.zOrder = 1
  expect(drawn()).toEqual([2, 3, 0, 1])
  expect(parent.children).toEqual([b, c, d, a])
})

test('bounds tell at once what shows: children, drawing, scale, also left of the origin', () => {
  const node = new Sprite()
  expect(node.measuredBounds()).toMatchObject({ width: 0, height: 0 })
  node.x = 100
  node.scaleX = 2
  node.draw.circle(0, 0, 10, 'red')
  const child = node.addChild(sized(30, 5))
  child.bgColor = '#fff'
  child.y = 20
  // Hidden, so its 500 units don't count. The scaled circle spans 80 to 120 and the child 100 to
  // 160.
  node.addChild(sized(500, 500)).visible = false
  expect(node.measuredBounds()).toEqual({ x: 80, y: -10, width: 80, height: 35 })
})

test('points go through scales, anchors and turns and back', () => {
  const outer = sized(200, 100)
  outer.set({ x: 50, y: 50, anchorX: 0.5, anchorY: 0.5, scaleX: 2, rotation: 90 })
  const inner = outer.addChild(sized(10, 10))
  // This corner lies 10 below the outer anchor (100, 50); the quarter turn puts it 10 left of (50,
  // 50).
  inner.x = 100
  inner.y = 60
  const point = inner.toStage({ x: 0, y: 0 })
  expect([Math.round(point.x), Math.round(point.y)]).toEqual([40, 50])
  const back = inner.fromStage(point)
  expect(Math.hypot(back.x, back.y)).toBeLessThan(1e-9)
})

test('a destroyed node takes its children along, hears nothing and forgives late writers', () => {
  const parent = new Sprite()
  const node = parent.addChild(new Sprite())
  const child = node.addChild(new Sprite())
  const heard = vi.fn()
  child.on('complete', child, heard)
  timers.once(5, child, heard)
  tweens.to(node, { x: 10 }, 5)
  node.destroy()
  node.destroy()
  // The time given lies past the timer's delay, so a timer that outlived its node would call
  // `heard` here.
  timers.tick(performance.now() + 10)
  child.event('complete')
  node.x = 5
  node.addChild(new Sprite())
  node.bgColor = 'red'
  expect(heard).not.toHaveBeenCalled()
  expect([node.destroyed, child.destroyed, node.parent, parent.children.length]).toEqual([
    true,
    true,
    undefined,
    0,
  ])
})
