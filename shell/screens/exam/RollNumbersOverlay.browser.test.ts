import { afterEach, beforeEach, expect, test } from 'vitest'
import { type App, createApp, nextTick } from 'vue'
import type { Scroll } from '#common/bridge/methods'
import { GameApi } from '../../core/gameBridge/gameApi.ts'
import RollNumbersOverlay from './RollNumbersOverlay.vue'

let overlay: App

beforeEach(() => {
  const place = document.createElement('div')
  document.body.append(place)
  overlay = createApp(RollNumbersOverlay)
  overlay.mount(place)
  GameApi.htmlInitScrollArea({ x: 0, y: 0, width: 600, height: 400 })
})
afterEach(() => overlay.unmount())

const box = () => document.querySelector<HTMLElement>('.box')?.getBoundingClientRect() ?? new DOMRect()

/** Lets the numbers stand still where they are after a part of their time. */
async function scroll(given: Scroll, part: number): Promise<void> {
  await GameApi.htmlStartScroll(given)
  await nextTick()
  const [movement] = document.getAnimations()
  movement.pause()
  movement.currentTime = given.time * part
}

const column = { text: '12\n \n-5\n1234', time: 1000, fontSize: 50 }

test('the numbers rise from below the area until the last has left it', async () => {
  await scroll({ ...column, init: true }, 0)
  expect(document.querySelector('.box')?.children).toHaveLength(4)
  expect(box().top).toBeCloseTo(400)
  await scroll({ ...column, init: true }, 0.9999)
  expect(box().bottom).toBeCloseTo(0, 0)
})

test('a change of speed goes on from where they are', async () => {
  await scroll({ ...column, init: true }, 0.5)
  const { top } = box()
  await scroll({ ...column, time: 3000 }, 0)
  expect(box().top).toBeCloseTo(top)
})

test('a number that is too long shrinks them all; the next question is as large as ever', async () => {
  await scroll({ ...column, text: `1\n${'8'.repeat(40)}`, init: true }, 0.5)
  expect(box().width).toBeCloseTo(550, 0)
  GameApi.htmlHideScroll()
  await nextTick()
  expect(document.querySelector('.box')).toBeNull()
  // The area is still that of the last question.
  await scroll({ text: '1', time: 1000, init: true }, 0.5)
  expect(box().height).toBeCloseTo(63, 0)
})
