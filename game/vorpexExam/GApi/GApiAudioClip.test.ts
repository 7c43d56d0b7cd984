/*
 * Drives clips by hand: a fake takes the place of the stage's sound and records handlers, and the
 * tests raise the load, end and error events themselves. The fake keeps just the latest sound in
 * `last`, so events reach the clip that was created last.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { GApiAudioClip } from './GApiAudioClip.ts'

type Handler = (reason: string) => void

/** A sound whose events the test raises. */
const { FakeSound } = vi.hoisted(() => ({
  FakeSound: class FakeSound {
    static last: FakeSound
    readonly mediaElement = false
    private handlers: [string, Handler][] = []

    constructor() {
      FakeSound.last = this
    }
    once(type: string, handler: Handler): void {
      this.handlers.push([type, handler])
    }
    off(): void {
      this.handlers = []
    }
    raise(type: string, reason = ''): void {
      // Unlike a real `once`, a handler stays after its call, until `off` drops them all.
      for (const [known, handler] of this.handlers) if (known === type) handler(reason)
    }
    play = vi.fn()
    stop = vi.fn()
  },
}))
vi.mock('#stage/sound', () => ({ Sound: FakeSound, audio: { resume: (start: () => void) => start() } }))
vi.mock('#stage', () => ({ loader: { mapped: (path: string) => path } }))

let clip: GApiAudioClip
beforeEach(async () => {
  const created = GApiAudioClip.create('http://speech.test/1.mp3')
  // Has to come before the `await`, which would otherwise wait for a load that nobody raises.
  FakeSound.last.raise('load')
  clip = await created
})

test('a clip that does not load says why', async () => {
  const created = GApiAudioClip.create('http://speech.test/2.mp3')
  FakeSound.last.raise('loaderror', '404')
  await expect(created).rejects.toBe('音频加载失败，请稍后重试（404）')
})

test('a stopped play never ends, also when the clip is played again', async () => {
  const ends: string[] = []
  void clip.play().then(() => ends.push('first'))
  clip.stop()
  const second = clip.play().then(() => ends.push('second'))
  // Raised once for both plays: the first promise stays pending, so "first" is never pushed.
  FakeSound.last.raise('end')
  await second
  expect(ends).toEqual(['second'])
})

test('a play error goes to its handler, or else fails the play', async () => {
  const onError = vi.fn()
  void clip.play(onError)
  FakeSound.last.raise('playerror', 'locked')
  await vi.waitFor(() => expect(onError).toHaveBeenCalledExactlyOnceWith('locked'))
  // The expectation is attached before the event is raised, so the rejection finds a handler
  // waiting.
  const play = expect(clip.play()).rejects.toBe('locked')
  FakeSound.last.raise('playerror', 'locked')
  await play
})
