/*
 * Plays sounds through `createPlayer` on the browser's own audio and checks which statuses its
 * listener hears, in which order, and that a failure arrives as an error.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { MediaStatus } from './contract.ts'
import { createPlayer } from './media.ts'

/** 50 ms of silence as a wave file. */
const silence = `data:audio/wav;base64,UklGRrUBAABXQVZFZm10IBAAAAABAAEAQB8AAEAfAAABAAgAZGF0YZEBAACA${'gICA'.repeat(133)}`

function play(address: string) {
  return new Promise<MediaStatus[]>((resolve, reject) => {
    const heard: MediaStatus[] = []
    const player = createPlayer(address, {
      status(status) {
        heard.push(status)
        if (status === MediaStatus.Stopped) resolve(heard)
      },
      error: reject,
    })
    player.play()
  })
}

test('reports a playback from its start to its end', async () => {
  // Browsers play nothing before the first touch.
  await userEvent.click(document.body)
  // The browser may also send a pause event as a sound ends; the player keeps it back because the
  // audio has ended.
  expect(await play(silence)).toEqual([MediaStatus.Starting, MediaStatus.Running, MediaStatus.Stopped])
})

test('a player that is started again at once reports no pause', async () => {
  const heard: MediaStatus[] = []
  const ended = new Promise<void>((resolve, reject) => {
    const player = createPlayer(silence, {
      status(status) {
        heard.push(status)
        // As a sound is got ready: it runs unheard, and is stopped.
        if (status === MediaStatus.Running && heard.length === 2) {
          // Reports `Stopped` at once, as the third status, so the end is awaited only beyond
          // three. The pause event comes after `play` has cleared the stopping mark; only the
          // audio running again keeps `Paused` from being reported.
          player.stop()
          player.play()
        } else if (status === MediaStatus.Stopped && heard.length > 3) resolve()
      },
      error: reject,
    })
    player.play()
  })
  await ended
  expect(heard).not.toContain(MediaStatus.Paused)
})

test('reports a sound that can not be played', async () => {
  await expect(play('data:audio/wav;base64,AAAA')).rejects.toThrow()
})
