/*
 * Runs NativeAudio against a fake phone whose players report their status synchronously. Creating
 * a sound therefore passes through its silent first run at once, and the tests drive later events
 * through the listeners kept in `players`.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { type MediaListener, MediaStatus, type PhoneBridge } from '../../../phone/contract.ts'
import { NativeAudio } from './NativeAudio.ts'

/** Players that run as soon as they are started and end when the test says so. */
const players = new Map<string, MediaListener>()
const media: PhoneBridge['media'] = {
  create(address, listener) {
    players.set(address, listener)
    return {
      // 'broken' never gets to Running, so its first run stays pending until the test reports an
      // error.
      play: () => listener.status(address === 'broken' ? MediaStatus.Starting : MediaStatus.Running),
      stop: () => listener.status(MediaStatus.Stopped),
      pause: () => listener.status(MediaStatus.Paused),
      seekTo: vi.fn(),
      setVolume: vi.fn(),
      release: vi.fn(),
    }
  },
}

beforeEach(() => {
  vi.stubGlobal('phone', { version: '1', isReady: true, media } satisfies PhoneBridge)
  vi.spyOn(console, 'error').mockReturnValue()
})

afterEach(() => {
  // The list of live sounds is static; left filled, it would use up places in the next test.
  NativeAudio.allRelease()
  vi.unstubAllGlobals()
})

const create = (count: number) =>
  Promise.all(Array.from({ length: count }, (_, index) => NativeAudio.create(`sound ${index}`)))

test('a playback tells whether it was paused or has reached its end', async () => {
  const audio = await NativeAudio.create('a')
  const paused = audio.play()
  audio.pause()
  expect(await paused).toBe(true)
  const ended = audio.play()
  players.get('a')?.status(MediaStatus.Stopped)
  expect(await ended).toBe(false)
})

test('the thirty-first sound comes when another one goes', async () => {
  // Thirty is the limit, so 'late' only queues, and no player is made for it until `release`
  // serves the queue.
  const [first] = await create(30)
  const late = NativeAudio.create('late')
  expect(players.has('late')).toBe(false)
  first.release()
  expect(NativeAudio.all).toContain(await late)
  expect(NativeAudio.all).toHaveLength(30)
})

test('a broken sound fails and leaves its place to the next in line', async () => {
  // With 29 live, 'broken' takes the last place and 'next' waits. The error rejects the first and
  // releases its place, which brings the count back to 30.
  await create(29)
  const broken = NativeAudio.create('broken')
  const next = NativeAudio.create('next')
  players.get('broken')?.error('no such file')
  await expect(broken).rejects.toBe('no such file')
  await next
  expect(NativeAudio.all).toHaveLength(30)
})
