/*
 * Checks pictures, buttons, clips and progress bars by the pixels they leave on a real stage. The
 * skins are drawn on a canvas as bands of plain colour, so one sampled point tells which part of a
 * skin is shown there. Most tests load a skin before they set it, so that its size is known at
 * once; one holds the loader back to control the order of arrival.
 */
import { afterEach, beforeAll, expect, test, vi } from 'vitest'
import { Button } from './button.ts'
import { loader } from './loader.ts'
import { Clip, Image } from './picture.ts'
import { ProgressBar } from './progressBar.ts'
import { stage, startStage } from './stage.ts'
import { colorsAt, point } from './testing.ts'

const [red, green, blue, ground] = ['#ff0000', '#00ff00', '#0000ff', '#000000']

beforeAll(() => startStage({ background: ground }))
afterEach(() => stage.destroyChildren())

/** A picture of equal bands, one below the other, as a data address. */
function bands(width: number, height: number, ...colors: string[]): string {
  const canvas = document.createElement('canvas')
  canvas.width = width
  canvas.height = height
  const pen = canvas.getContext('2d')
  const band = height / colors.length
  colors.forEach((color, i) => {
    if (pen) pen.fillStyle = color
    // Two colours on a height of 40 give bands of 20; a fully transparent colour leaves its band
    // empty.
    pen?.fillRect(0, i * band, width, band)
  })
  return canvas.toDataURL()
}

async function loaded(width: number, height: number, ...colors: string[]): Promise<string> {
  const skin = bands(width, height, ...colors)
  await loader.load([skin])
  return skin
}

test('a picture 0 wide is gone; 0 × 0 brings back its own size', async () => {
  const skin = await loaded(650, 42, red)
  const bar = stage.addChild(new Image()).set({ skin, height: 42, width: 0 })
  expect(await colorsAt([0, 10], [300, 10])).toEqual([ground, ground])
  // Width 0 counts as a real size only while the height is set; with both at 0 the picture's 650 ×
  // 42 applies.
  bar.height = 0
  expect([bar.width, bar.height]).toEqual([650, 42])
  expect(await colorsAt([300, 10], [660, 10])).toEqual([red, ground])
})

test('a round picture leaves its corners out, and a ground takes the outline of its shape', async () => {
  const skin = await loaded(40, 40, red, blue)
  stage.addChild(new Image()).set({ skin, width: 200, height: 200, round: true })
  // The lower half of this shape is transparent, so the green ends at 100 of the 200 units.
  const bgShape = await loaded(40, 40, '#ffffff', '#ffffff00')
  stage.addChild(new Image()).set({ x: 300, width: 200, height: 200, bgShape, bgColor: green })
  // The disc has its centre at (100, 100) and a radius of 100: (15, 15) is about 120 away and
  // stays empty, (15, 120) is about 87 away and shows the lower band.
  expect(await colorsAt([15, 15], [100, 15], [15, 120], [185, 185])).toEqual([ground, red, blue, ground])
  expect(await colorsAt([480, 50], [480, 150])).toEqual([green, ground])
})

test('the picture set last stays, whichever arrives first, and lends its size on arrival', async () => {
  const arrivals = new Map<string, () => void>()
  vi.spyOn(loader, 'picture').mockImplementation(async path => {
    // Each request waits here until the test calls the function kept under its path.
    await new Promise<void>(resolve => arrivals.set(path, resolve))
    return loader.texture(path)
  })
  const [early, late] = [bands(10, 10, red), bands(20, 30, green)]
  const image = stage.addChild(new Image())
  image.skin = early
  image.skin = late
  expect(image.width).toBe(0)
  // The two requests already made go on waiting; only later calls reach the real method.
  vi.mocked(loader.picture).mockRestore()
  await loader.load([early, late])
  arrivals.get(late)?.()
  // The waiting request resumes asynchronously, so the size has to be polled.
  await expect.poll(() => [image.width, image.height]).toEqual([20, 30])
  arrivals.get(early)?.()
  expect(await colorsAt([5, 5])).toEqual([green])
})

test('a stretched picture leaves the children alone', async () => {
  const skin = await loaded(10, 10, red)
  const plate = stage.addChild(new Image()).set({ skin, width: 100, height: 100 })
  plate.addChild(new Image()).set({ skin: await loaded(10, 10, blue), x: 50, y: 50 })
  // The child covers 50 to 60 only; had it been stretched tenfold like its parent's picture, (65,
  // 65) would be blue.
  expect(await colorsAt([10, 10], [55, 55], [65, 65])).toEqual([red, blue, red])
})

test.each([Image, Button])('a picture fades without what lies on it', async Node => {
  const node = stage.addChild(new Node()).set({ skin: await loaded(100, 50, red), skinAlpha: 0.2 })
  node.addChild(new Image()).set({ skin: await loaded(50, 50, green) })
  // Red at 0.2 over black is 255 × 0.2 = 51, which is 33 in hex.
  expect(await colorsAt([20, 20], [80, 20])).toEqual([green, '#330000'])
})

test('a button shows the row of its state; a disabled one takes no press', async () => {
  const skin = await loaded(50, 100, green, blue)
  // Two states split the height of 100 into rows of 50, green at rest and blue while pressed.
  const button = stage.addChild(new Button()).set({ skin, stateNum: 2 })
  expect(button.height).toBe(50)
  point('pointerdown', 20, 20)
  expect(await colorsAt([20, 20])).toEqual([blue])
  point('pointerup', 20, 20)
  expect(await colorsAt([20, 20])).toEqual([green])
  const pressed = vi.fn()
  button.on('click', button, pressed)
  // The states add up: the gray button still takes its click, and the one that is disabled as well
  // takes none, which makes one in all.
  for (const state of [{ gray: true }, { disabled: true }]) {
    button.set(state)
    point('pointerdown', 20, 20)
    point('pointerup', 20, 20)
  }
  expect(pressed).toHaveBeenCalledTimes(1)
  // Emptying the filters must not give the button its plain green back.
  button.filters = []
  expect(await colorsAt([20, 20])).not.toEqual([green])
})

test('a progress bar is full up to its value, a clip shows one frame', async () => {
  const bar = stage.addChild(new ProgressBar()).set({ skin: await loaded(100, 20, red, green) })
  const clip = stage.addChild(new Clip()).set({
    skin: await loaded(10, 30, red, green, blue),
    y: 50,
  })
  clip.set({ clipY: 3, index: 2 })
  bar.value = 0.25
  expect([bar.height, clip.height]).toEqual([10, 10])
  // A quarter of 100 is filled, so green ends at 25; frame 2 of the clip starts at 20 in its skin,
  // the blue band.
  expect(await colorsAt([20, 5], [30, 5], [5, 55])).toEqual([green, red, blue])
})
