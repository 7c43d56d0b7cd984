import { Container, WebGLRenderer } from 'pixi.js'
import { stage, startStage, timers } from '#stage'
import { changingLabels } from './changingLabels.ts'
import { movingPictures } from './movingPictures.ts'
import { playerCards } from './playerCards.ts'
import type { Comparison, Scene } from './scene.ts'
import { makeScreen } from './screen.ts'

const scenes: readonly Scene[] = [movingPictures, changingLabels, playerCards]
const turns = 7
/** Until all that rests is kept as a picture, one in each frame. */
const warmUp = 40
const measured = 45

const nextFrame = requestAnimationFrame.bind(window)
let stageTimes: number[] = []
let ticked = false

// The stage asks for its frames here, so that all it does in them is counted; some it leaves out.
window.requestAnimationFrame = callback =>
  nextFrame(now => {
    const begin = performance.now()
    callback(now)
    if (ticked) stageTimes.push(performance.now() - begin)
    ticked = false
  })

const frame = (): Promise<number> => new Promise(resolve => nextFrame(resolve))

const background = '#fff8ea'
const root = new Container()
const renderer = new WebGLRenderer()
await startStage({ background })
const { width, height, resolution } = stage
await renderer.init({ background, antialias: true, width, height, resolution })
// In sight like the stage, since showing a canvas costs time too.
renderer.canvas.style.cssText = 'position: fixed; inset: 0'
document.body.append(renderer.canvas)

/** The time of most frames: a busy machine stretches single ones. */
function median(values: readonly number[]): number {
  return values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)]
}

async function timeOnStage(scene: Scene): Promise<number[]> {
  const running = scene.onStage()
  stageTimes = []
  timers.everyTick(running, () => {
    running.tick(stageTimes.length)
    ticked = true
  })
  while (stageTimes.length < warmUp + measured) await frame()
  timers.clearAll(running)
  running.end()
  await frame()
  return stageTimes.slice(warmUp)
}

async function timeBare(scene: Scene): Promise<number[]> {
  const running = scene.bare(root)
  const times: number[] = []
  for (let count = 0; count < warmUp + measured; count++) {
    await frame()
    const begin = performance.now()
    running.tick(count)
    renderer.render(root)
    times.push(performance.now() - begin)
  }
  running.end()
  return times.slice(warmUp)
}

/** Measures both kinds of every scene in turns, so that a busy machine slows both alike. */
async function compare(): Promise<Comparison[]> {
  const results: Comparison[] = []
  for (const scene of scenes) {
    const onStage: number[] = []
    const bare: number[] = []
    for (let turn = 0; turn < turns; turn++) {
      onStage.push(...(await timeOnStage(scene)))
      bare.push(...(await timeBare(scene)))
    }
    results.push({ name: scene.name, stage: median(onStage), bare: median(bare) })
  }
  return results
}

/** Makes, shows and destroys a whole screen again and again. */
async function changeScreens(times: number): Promise<void> {
  for (let i = 0; i < times; i++) {
    const screen = makeScreen()
    await frame()
    screen.destroy()
  }
  await frame()
}

declare global {
  interface Window {
    bench: { compare: typeof compare; changeScreens: typeof changeScreens }
  }
}

window.bench = { compare, changeScreens }
