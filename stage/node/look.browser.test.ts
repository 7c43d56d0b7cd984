/*
 * Checks what nodes look like by reading single pixels of one real stage in a browser. A case
 * builds nodes with plain colours, asks `colorsAt` for chosen stage points and compares hex
 * strings, so a place is found covered, cut or empty by its colour alone. Many cases read the same
 * points before and after `rest`, since a subtree drawn directly and one kept as a picture must
 * look alike. Changes within a case build on each other, so their order counts. The stage is
 * shared by all cases and emptied after each one.
 */
import { afterEach, beforeAll, expect, test } from 'vitest'
import { Animation } from '../animation.ts'
import { Box } from '../box.ts'
import { ColorFilter, grey } from '../filters.ts'
import { loader } from '../loader.ts'
import { Image } from '../picture.ts'
import { Rigid } from '../rigid.ts'
import { stage, startStage } from '../stage.ts'
import { Swatch } from '../swatch.ts'
import { colorsAt } from '../testing.ts'
import { Sprite } from './sprite.ts'

// The black background is what the cases read as "nothing here", so a node that should be seen
// needs another colour.
beforeAll(() => startStage({ background: '#000000' }))
afterEach(() => stage.destroyChildren())

function box(parent: Sprite, x: number, y: number, width: number, height: number, bgColor: string): Box {
  return parent.addChild(new Box()).set({ x, y, width, height, bgColor })
}

/**
 * One pixel of four bytes, all 255, is opaque white. The data URL needs no server.
 */
function whiteDot(): string {
  const canvas = Object.assign(document.createElement('canvas'), { width: 1, height: 1 })
  canvas.getContext('2d')?.putImageData(new ImageData(new Uint8ClampedArray(4).fill(255), 1), 0, 0)
  return canvas.toDataURL()
}

/** Long enough for a subtree at rest to be kept as a picture. */
async function rest(): Promise<void> {
  // Awaited one by one, since callbacks requested together would all run in the same frame.
  for (let i = 0; i < 15; i++) await new Promise(requestAnimationFrame)
}

// The circle's centre lies at 150,150 on the stage. The point 102,102 is 48 away on both axes,
// about 68 in all and beyond the radius of 50, so it is cut; 150,110 is 40 away and shows the card
// above the badge.
test('a mask cuts background, children and what changes later, wherever the node goes', async () => {
  const card = box(stage, 100, 100, 100, 100, '#ff0000')
  const badge = box(card, 40, 40, 20, 20, '#00ff00')
  const round = new Sprite()
  round.draw.circle(50, 50, 50, '#ffffff')
  card.mask = round
  const places: [number, number][] = [
    [102, 102],
    [150, 110],
    [150, 150],
  ]
  // The mask is laid into the card's display, but must not turn up among the card's children.
  expect(card.children).toEqual([badge])
  expect(await colorsAt(...places)).toEqual(['#000000', '#ff0000', '#00ff00'])
  await rest()
  expect(await colorsAt(...places)).toEqual(['#000000', '#ff0000', '#00ff00'])
  badge.bgColor = '#0000ff'
  expect(await colorsAt(...places)).toEqual(['#000000', '#ff0000', '#0000ff'])
  await rest()
  // The mask has to travel along: the badge's middle goes from 150,150 to 350,150, and the cut
  // corner from 102,102 to 302,102.
  card.x = 300
  expect(await colorsAt(...places, [350, 150], [302, 102])).toEqual([
    '#000000',
    '#000000',
    '#000000',
    '#0000ff',
    '#000000',
  ])
  card.mask = undefined
  expect(await colorsAt([302, 102])).toEqual(['#ff0000'])
})

test('a nine-sliced picture masks by its opaque pixels, whatever their colour', async () => {
  const canvas = document.createElement('canvas')
  canvas.width = canvas.height = 40
  const pen = canvas.getContext('2d')
  // An angle of 7 is more than a full turn, which closes the circle. The default fill is black, so
  // red showing through it proves that only opacity counts.
  pen?.arc(20, 20, 20, 0, 7)
  pen?.fill()
  const bubble = new Image().set({ skin: canvas.toDataURL(), sizeGrid: '19,19,19,19' })
  // The skin loads later, and its own width can only be seen before a width is set; from then on
  // the getter returns the set one.
  await expect.poll(() => bubble.width).toBe(40)
  const card = box(stage, 100, 100, 200, 100, '#ff0000')
  bubble.set({ x: 100, width: 100, height: 100 })
  card.mask = bubble
  // The bubble covers 200 to 300 across. The first point is on the card but left of the bubble;
  // the second and last lie in its round corners, which keep their 19 pixels while the edges
  // between them stretch.
  const places: [number, number][] = [
    [110, 150],
    [202, 102],
    [203, 150],
    [250, 102],
    [298, 198],
  ]
  const cut = ['#000000', '#000000', '#ff0000', '#ff0000', '#000000']
  expect(await colorsAt(...places)).toEqual(cut)
  await rest()
  expect(await colorsAt(...places)).toEqual(cut)
})

// The two kinds take the two ways in `Mask`: a drawn shape becomes a stencil, a picture an alpha
// mask.
test.each(['drawn', 'picture'])('what wears a %s mask fades with its parent, kept or not', async kind => {
  const band = box(stage, 0, 0, 300, 300, '#000000')
  const badge = box(box(band, 0, 0, 300, 300, '#000000'), 100, 100, 100, 100, '#ff0000')
  const canvas = document.createElement('canvas')
  canvas.width = canvas.height = 100
  canvas.getContext('2d')?.fillRect(0, 0, 100, 100)
  const mask = kind === 'drawn' ? new Sprite() : new Image().set({ skin: canvas.toDataURL() })
  if (kind === 'drawn') mask.draw.rect(0, 0, 100, 100, '#ffffff')
  else await expect.poll(() => mask.width).toBe(100)
  // The mask is put on while the parent is invisible, so its first drawing falls into that state.
  band.alpha = 0
  badge.mask = mask
  const seen: string[] = []
  for (const alpha of [0, 0.2, 1, 0, 1]) {
    band.alpha = alpha
    seen.push(...(await colorsAt([150, 150])))
    await rest()
    seen.push(...(await colorsAt([150, 150])))
  }
  // Each alpha is read twice, at once and after a rest. An alpha of 0.2 gives 0.2 × 255 = 51,
  // which is 33 in hex.
  expect(seen).toEqual(['00', '33', 'ff', '00', 'ff'].flatMap(red => Array(2).fill(`#${red}0000`)))
})

test('a kept bitmap that moves while nobody sees it comes back at its new place', async () => {
  const view = box(stage, 0, 0, 300, 100, '#000000').set({ cacheAs: 'bitmap' })
  const card = box(view, 0, 0, 100, 100, '#ff0000').set({ cacheAs: 'bitmap' })
  await rest()
  await rest()
  view.alpha = 0
  card.x = 200
  await rest()
  expect(await colorsAt([50, 50], [250, 50])).toEqual(['#000000', '#000000'])
  view.alpha = 1
  // Black at the old place matters as much as red at the new one: a stale picture of the view
  // would still show the card at 50,50.
  expect(await colorsAt([50, 50], [250, 50])).toEqual(['#000000', '#ff0000'])
})

test('a kept bitmap shows every change inside it, near or deep, and may be switched at run time', async () => {
  const view = box(stage, 0, 0, 200, 200, '#ff0000')
  const inner = box(view, 0, 0, 100, 100, '#00ff00')
  const deep = box(inner, 0, 0, 50, 50, '#0000ff')
  const places: [number, number][] = [
    [10, 10],
    [80, 80],
    [150, 150],
  ]
  inner.cacheAs = view.cacheAs = 'bitmap'
  await rest()
  await rest()
  expect(await colorsAt(...places)).toEqual(['#0000ff', '#00ff00', '#ff0000'])
  deep.bgColor = '#ffffff'
  expect(await colorsAt(...places)).toEqual(['#ffffff', '#00ff00', '#ff0000'])
  await rest()
  deep.visible = false
  expect(await colorsAt(...places)).toEqual(['#00ff00', '#00ff00', '#ff0000'])
  await rest()
  inner.x = 100
  expect(await colorsAt(...places)).toEqual(['#ff0000', '#ff0000', '#ff0000'])
  // The inner box now starts at 100, and `deep` is still hidden, so 110,10 shows the inner green.
  view.cacheAs = 'none'
  expect(await colorsAt([110, 10])).toEqual(['#00ff00'])
})

test('what gets a mask inside a kept bitmap is cut, and can still change', async () => {
  const view = box(stage, 0, 0, 200, 200, '#ff0000')
  const inner = box(view, 0, 0, 100, 100, '#00ff00')
  view.cacheAs = 'bitmap'
  await rest()
  // The mask is set while still empty and gets its circle afterwards, so later drawing in a mask
  // must count too.
  inner.mask = new Sprite()
  inner.mask.draw.circle(50, 50, 50, '#ffffff')
  await rest()
  await rest()
  expect(await colorsAt([3, 3], [50, 50])).toEqual(['#ff0000', '#00ff00'])
  inner.bgColor = '#0000ff'
  expect(await colorsAt([3, 3], [50, 50])).toEqual(['#ff0000', '#0000ff'])
})

test('filters work one after the other and can be taken off singly', async () => {
  const node = box(stage, 0, 0, 100, 100, '#ff0000')
  // Four rows of five, one for each of red, green, blue and alpha; the fifth number is added on
  // the scale of 255. Here green gains 51 (33 in hex) and blue 102 (66).
  const brighter = new ColorFilter([1, 0, 0, 0, 0, 0, 1, 0, 0, 51, 0, 0, 1, 0, 102, 0, 0, 0, 1, 0])
  node.filters = [brighter]
  expect(await colorsAt([50, 50])).toEqual(['#ff3366'])
  // The order shows in the result: grey first gives 4f everywhere, then 4f + 33 = 82 and 4f + 66 =
  // b5. The other way round would end in a plain grey.
  node.filters = [grey, brighter]
  expect(await colorsAt([50, 50])).toEqual(['#4f82b5'])
  node.filters = [grey]
  expect(await colorsAt([50, 50])).toEqual(['#4f4f4f'])
  node.filters = []
  expect(await colorsAt([50, 50])).toEqual(['#ff0000'])
})

test('drawing lies over the background and under the children, scales along, and a pie counts clockwise', async () => {
  const node = box(stage, 100, 100, 100, 100, '#ff0000')
  node.scaleX = node.scaleY = 2
  node.draw.pie(50, 50, 40, 0, 90, '#00ff00').rect(-20, 0, 10, 10, '#ffffff')
  box(node, 60, 60, 10, 10, '#0000ff')
  // A stage point is 100 plus twice the node's own. So 250,210 is 75,55 in the node, 11 degrees
  // clockwise from the pie's right, while 190,210 is 45,55, at 135 degrees and outside the
  // quarter. The white one lies left of the node's own area.
  expect(await colorsAt([250, 210], [210, 250], [190, 210], [230, 230], [70, 110])).toEqual([
    '#00ff00',
    '#00ff00',
    '#ff0000',
    '#0000ff',
    '#ffffff',
  ])
  // An end beyond 360 runs on past the start: 120 to 420 leaves only 60 to 120 open, and 200,250
  // lies at 90 degrees in that gap.
  node.draw.clear().pie(50, 50, 40, 120, 420, '#00ff00')
  expect(await colorsAt([250, 210], [200, 250])).toEqual(['#00ff00', '#ff0000'])
})

test('a swatch fills its size in its colour, also after a change of both', async () => {
  const bar = stage.addChild(new Swatch()).set({ x: 100, y: 100, width: 200, height: 40, bgColor: '#00ff00' })
  expect(await colorsAt([290, 130], [310, 130], [290, 150])).toEqual(['#00ff00', '#000000', '#000000'])
  bar.set({ width: 100, bgColor: '#ff0000' })
  expect(await colorsAt([190, 130], [210, 130])).toEqual(['#ff0000', '#000000'])
})

test("an animation's frames stand where their keys put them, mirrored or turned", async () => {
  const pen = new OffscreenCanvas(50, 50).getContext('2d') as OffscreenCanvasRenderingContext2D
  pen.fillStyle = '#ff0000'
  pen.fillRect(0, 0, 50, 50)
  const skin = URL.createObjectURL(await pen.canvas.convertToBlob())
  // The lower left corner of the picture stands at 200 + 100 = 300 across and 300 down, and scale
  // 2 makes it 100 wide. Plain, it reaches right and up; mirrored, left and up; turned by 90
  // degrees, right and down.
  const key = { skin, anchorX: 0, anchorY: 1, scaleX: 2, scaleY: 2, x: 100, alpha: 1 }
  const keys = [{}, { scaleX: -2 }, { rotation: 90 }, {}].map((own, at) => ({ ...key, ...own, at }))
  const source = `data:application/json,${encodeURIComponent(JSON.stringify({ fps: 24, frames: 4, keys }))}`
  await Animation.preload(source)
  const animation = stage.addChild(new Animation()).set({ x: 200, y: 300, source })
  const covered: number[] = []
  for (const index of keys.keys()) {
    animation.index = index
    const colors = await colorsAt([380, 220], [220, 220], [380, 380])
    // Collects the numbers of the red points, so a frame covering two of them, or none, would also
    // break the list.
    covered.push(...colors.flatMap((color, place) => (color === '#ff0000' ? place : [])))
  }
  expect(covered).toEqual([0, 1, 2, 0])
})

test('what changes in a hidden group shows when the group does', async () => {
  const holder = stage.addChild(new Sprite())
  const card = box(holder, 100, 100, 100, 100, '#ff0000').set({ cacheAs: 'bitmap' })
  await rest()
  holder.visible = false
  await rest()
  // Both changes are made and rested on while hidden; `isAsleep` lets such a group keep them until
  // it is shown.
  card.bgColor = '#0000ff'
  box(card, 0, 0, 20, 20, '#00ff00')
  await rest()
  holder.visible = true
  expect(await colorsAt([150, 150], [110, 110])).toEqual(['#0000ff', '#00ff00'])
})

test('a rigid node follows every change of its own and of its parts, also with a drawing among them', async () => {
  const figure = stage.addChild(new Rigid()).set({ x: 100, y: 100 })
  const body = figure.addChild(new Swatch()).set({ width: 100, height: 100, bgColor: '#ffffff' })
  const arm = figure.addChild(new Sprite()).set({ x: 50, scaleX: 2 })
  const hand = arm.addChild(new Swatch()).set({ x: 10, width: 20, height: 20, bgColor: '#00ff00' })
  const red = new ColorFilter([1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 0])
  const [black, white, green, blue] = ['#000000', '#ffffff', '#00ff00', '#0000ff']
  // Every step starts from what the ones before it left. The hand begins at 100 + 50 + 2 × 10 =
  // 170 and is drawn 40 wide, up to 210; a width of 40 brings it to 250 and so over the last
  // point.
  const steps: [change: () => unknown, colors: string[]][] = [
    [() => {}, [white, green, green, black]],
    [() => hand.set({ width: 40 }), [white, green, green, green]],
    [() => hand.set({ bgColor: blue }), [white, blue, blue, blue]],
    [() => arm.set({ zOrder: -1 }), [white, white, blue, blue]],
    [() => figure.set({ filters: [red] }), ['#ff0000', '#ff0000', black, black]],
    [() => figure.set({ filters: [], x: 130 }), [black, white, white, blue]],
    [() => body.set({ visible: false }), [black, black, blue, blue]],
    [() => body.set({ visible: true }), [black, white, white, blue]],
    [() => body.destroy(), [black, black, blue, blue]],
    [() => figure.addChild(new Sprite()).draw.rect(-30, 0, 20, 20, green), [green, black, blue, blue]],
    [() => hand.set({ alpha: 0 }), [green, black, black, black]],
  ]
  for (const [change, colors] of steps) {
    change()
    // The step's source text is the message, which tells the failing step apart.
    expect(await colorsAt([110, 110], [180, 110], [205, 110], [240, 110]), `${change}`).toEqual(colors)
  }
})

test.each([
  ['a picture', () => new Image().set({ skin: whiteDot(), width: 50, height: 50 })],
  ['a rigid node', () => new Rigid()],
])('%s with a filter fades like any other node', async (_, make) => {
  await loader.load(whiteDot())
  const node = stage.addChild<Sprite>(make()).set({ filters: [grey], alpha: 0 })
  // A rigid node has nothing to show by itself, so it needs a part. White stays white under
  // `grey`.
  if (node instanceof Rigid) node.addChild(new Swatch()).set({ width: 50, height: 50, bgColor: '#ffffff' })
  expect(await colorsAt([25, 25])).toEqual(['#000000'])
  node.alpha = 1
  expect(await colorsAt([25, 25])).toEqual(['#ffffff'])
})

test('a kept picture that gets its skin while hidden shows it afterwards', async () => {
  await loader.load(whiteDot())
  const image = stage.addChild(new Image()).set({ width: 50, height: 50, cacheAs: 'bitmap', visible: false })
  await colorsAt()
  image.skin = whiteDot()
  // Something else on the stage changes while the image is hidden, so there is a reason to draw
  // before it is shown.
  box(stage, 100, 0, 10, 10, '#ff0000')
  await colorsAt()
  image.visible = true
  expect(await colorsAt([25, 25])).toEqual(['#ffffff'])
})

test('the colour of a rigid node lies behind its parts', async () => {
  const figure = stage.addChild(new Rigid()).set({ width: 100, height: 50, bgColor: '#ff0000' })
  figure.addChild(new Swatch()).set({ width: 50, height: 50, bgColor: '#00ff00' })
  expect(await colorsAt([25, 25], [75, 25])).toEqual(['#00ff00', '#ff0000'])
})

test('shared shapes stay when one of their nodes is cleared, drawn on, copied or destroyed', async () => {
  // The object itself is the key: all nodes made here share under it, whatever it holds.
  const key = {}
  const nodeAt = (x: number) => {
    const node = stage.addChild(new Sprite()).set({ x })
    node.draw.share(key, drawing => drawing.rect(0, 0, 50, 50, '#ff0000'))
    return node
  }
  const [cleared, drawnOn, destroyed, copied, copy] = [0, 100, 200, 300, 400].map(nodeAt)
  await colorsAt()
  cleared.draw.clear()
  drawnOn.draw.rect(0, 0, 50, 50, '#00ff00')
  destroyed.destroy()
  copy.draw.copy(copied.draw).rect(0, 0, 50, 50, '#0000ff')
  // Asks for the shared shapes once more after the clearing, drawing and destroying; they must
  // still be the plain red square.
  nodeAt(500)
  const colors = await colorsAt([25, 25], [125, 25], [225, 25], [325, 25], [425, 25], [525, 25])
  expect(colors).toEqual(['#000000', '#00ff00', '#000000', '#ff0000', '#0000ff', '#ff0000'])
})
