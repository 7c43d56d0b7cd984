import { expect, test, vi } from 'vitest'
import { app } from '../app.ts'
import { fixPhone } from './phoneFixes.ts'

test('an iPhone on silent is heard once a game is touched, also when the page around it never was', async () => {
  const play = vi.spyOn(HTMLMediaElement.prototype, 'play')
  play.mockRejectedValueOnce(new Error('NotAllowedError')).mockResolvedValue()
  app.platform = 'ios'
  fixPhone()
  await play.mock.results[0].value.catch(() => {})
  const frame = document.createElement('iframe')
  const loaded = new Promise(resolve => frame.addEventListener('load', resolve))
  frame.srcdoc = '<p>game'
  document.body.append(frame)
  await loaded
  expect(play).toHaveBeenCalledOnce()
  frame.contentDocument?.body.dispatchEvent(new Event('touchend', { bubbles: true }))
  expect(play).toHaveBeenCalledTimes(2)
})
