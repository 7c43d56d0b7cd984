/*
 * Checks in a real browser that classes made from layout descriptions build the right nodes. The
 * tests share two descriptions, for a screen and a row, but make their own instances; the last two
 * bring descriptions of their own. Nodes are read through typed members, through child names or as
 * drawn pixels. Only the colour test puts a screen on the stage.
 */
import { afterEach, beforeAll, expect, test } from 'vitest'
import type { Box } from '../box.ts'
import { stage, startStage } from '../stage.ts'
import { colorsAt } from '../testing.ts'
import type { Label } from '../text.ts'
import { layout } from './layout.ts'
import { View } from './view.ts'

beforeAll(() => startStage({ background: '#000000' }))
afterEach(() => stage.destroyChildren())

const RowUI = layout({
  type: 'Dialog',
  props: { width: 200, height: 40 },
  child: [{ type: 'Label', props: { var: 'nameLabel', name: 'name', text: '...' } }],
})

const ScreenUI = layout({
  type: 'View',
  props: { width: 1000, height: 500, bgColor: '#000033' },
  child: [
    {
      type: 'Box',
      props: { var: 'bg', x: 7, right: 20, width: 100, height: 100, bgColor: '#ff0000' },
      child: [
        {
          type: 'Sprite',
          props: { renderType: 'mask' },
          child: [{ type: 'Circle', props: { x: 50, y: 50, radius: 50, fillColor: '#ffffff' } }],
        },
        { type: 'Rect', props: { x: 40, y: 40, width: 20, height: 20, fillColor: '#00ff00' } },
      ],
    },
    { type: 'row', props: { runtime: 'test.Row', name: 'sample', visible: false } },
    {
      type: 'List',
      props: { var: 'list', width: 500, height: 300, repeatX: 2, spaceX: 10, spaceY: 5 },
      child: [
        {
          type: 'Box',
          props: { name: 'render', width: 100, height: 50 },
          child: [
            { type: 'Label', props: { name: 'title', text: 'none' } },
            { type: 'Label', props: { var: 'score' } },
          ],
        },
      ],
    },
  ],
})

class Screen extends ScreenUI {
  /**
   * This must stay a bare type declaration that emits no field; a defined field would reset the
   * node built by super() to undefined.
   */
  bg!: Box
  /**
   * Runs after super() returns but before the constructor's body, so it catches the box's name as
   * built: '' and not 'found'.
   */
  found = this.bg?.name

  constructor() {
    super()
    this.bg.name = 'found'
  }
}

test('described nodes are there before the own constructor runs, in a tree of their own for each instance', () => {
  const [one, other] = [new Screen(), new Screen()]
  expect([one.found, one.bg.name]).toEqual(['', 'found'])
  expect(one.bg).not.toBe(other.bg)
  expect(one.children.length).toBe(3)
  // The described x of 7 loses to right: 1000 - 20 - 100 = 880.
  expect(one.bg.x).toBe(880)
})

test('a runtime name builds the class registered last', () => {
  View.regComponent('test.Row', View)
  View.regComponent('test.Row', RowUI)
  const row = new Screen().child('sample')
  expect(row).toBeInstanceOf(RowUI)
  expect([row?.visible, row?.child<Label>('name')?.text]).toEqual([false, '...'])
})

test('shapes are drawn on their parent, a mask cuts it', async () => {
  stage.addChild(new Screen())
  // The circle is centred on (930, 50) with radius 50. The first point lies about 68 units away
  // and shows the screen's colour, the second 40 away, the third in the green square.
  expect(await colorsAt([882, 2], [930, 10], [930, 50])).toEqual(['#000033', '#ff0000', '#00ff00'])
})

test('a list fills a cell for each item by the names of its nodes and uses cells again', () => {
  const { list } = new Screen()
  const drawn: string[] = []
  list.drawCell = (cell, index) => {
    cell.score.text = String(index)
    drawn.push(`${index} ${cell.child<Label>('title')?.text}`)
  }
  list.items = [{ title: 'a', unknown: 1 }, { title: 'b' }, { title: 'c' }]
  // Taken now, because `cells` leaves out the hidden ones once there are fewer items.
  const third = list.cells[2]
  // Steps are 100 + 10 across and 50 + 5 down, so index 2 starts the second of two-column rows.
  expect([third.x, third.y]).toEqual([0, 55])
  list.items = [{ title: 'd' }, {}]
  // The second cell still says 'b', since {} has no title to overwrite it.
  expect(drawn).toEqual(['0 a', '1 b', '2 c', '0 d', '1 b'])
  expect([list.items.length, third.visible]).toEqual([2, false])
})

test('a timeline is a member by its name and moves the numbered nodes', () => {
  const HandUI = layout({
    type: 'View',
    child: [{ type: 'Box', props: { var: 'hand', x: 3 }, compId: 7 }],
    animations: [
      { name: 'wave', action: 0, nodes: [{ target: 7, keyframes: { x: [{ index: 0, value: 50 }] } }] },
    ],
  })
  const view = new HandUI()
  expect(view.hand.x).toBe(3)
  // The keyframe at index 0 has to take effect at once; no frame is awaited.
  view.wave.play()
  expect(view.hand.x).toBe(50)
})

test('a property that the kind of node lacks does not compile', () => {
  // Never called: type checking does the work, as an expect-error mark over a line without an
  // error is itself an error.
  const description = () =>
    layout({
      type: 'View',
      child: [
        // @ts-expect-error
        { type: 'Image', props: { fontSize: 3 } },
        { type: 'Label', props: { fontSize: 3 } },
      ],
    })
  expect(description).toBeTypeOf('function')
})
