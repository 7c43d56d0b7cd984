/*
 * Plays the silent-mode fix through with a spied `play`, which first refuses and later succeeds,
 * and counts its calls as touches arrive from inside a frame.
 */
import { expect, test, vi } from 'vitest'
import { app } from '../app.ts'
import { fixPhone } from './phoneFixes.ts'

test('an iPhone on silent is heard once a game is tapped, also when the page around it never was', async () => {
  const play = vi.spyOn(HTMLMediaElement.prototype, 'play')
  play.mockRejectedValue(new Error('NotAllowedError'))
  app.platform = 'ios'
  fixPhone()
  await play.mock.results[0].value.catch(() => {})
  const frame = document.createElement('iframe')
  const loaded = new Promise(resolve => frame.addEventListener('load', resolve))
  frame.srcdoc = '<p>game'
  document.body.append(frame)
  await loaded
  expect(play).toHaveBeenCalledOnce()
  const touch = () => frame.contentDocument?.body.dispatchEvent(new Event('touchend', { bubbles: true }))
  // The first one only scrolls.
  touch()
  expect(play).toHaveBeenCalledTimes(2)
  // The spy starts nothing, so it marks the player as running itself. The next touch then finds
  // `paused` false and adds no call: two touches raise the count from 2 to 3.
  play.mockImplementation(async function (this: HTMLMediaElement) {
    Object.defineProperty(this, 'paused', { value: false })
  })
  touch()
  touch()
  expect(play).toHaveBeenCalledTimes(3)
})
