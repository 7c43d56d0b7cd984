/*
 * Drives clips through `audioClips` with a fake sound and a fake line to the shell, so that a test
 * decides when a sound loads, ends or fails. `type` picks the back end of the next clip. Before
 * each test a library clip is created and loaded; its events are raised through `FakeSound.last`,
 * the sound constructed last.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { type AudioClip, audioClips, type ClipType } from './AudioClip.ts'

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
    once(type: string, handler: Handler): this {
      this.handlers.push([type, handler])
      return this
    }
    /**
     * The handlers go by way of a new array, so a `raise` under way still finishes the old one.
     */
    off(): this {
      this.handlers = []
      return this
    }
    raise(type: string, reason = ''): void {
      for (const [known, handler] of this.handlers) if (known === type) handler(reason)
    }
    play = vi.fn()
    stop = vi.fn()
  },
}))
vi.mock('#stage/sound', () => ({ Sound: FakeSound }))

const post = vi.fn()
let type: ClipType
const clips = audioClips({
  line: { post },
  examUseAudio: () => type,
  // Starts at once, so a play has its handlers on the sound before the test raises an event.
  audioResumeKeep: start => start(() => {}),
  failureText: reason => `音频加载失败，请稍后重试（${reason}）`,
})

let clip: AudioClip
afterEach(() => void vi.useRealTimers())
beforeEach(async () => {
  type = 'library'
  post.mockReset()
  const created = clips.create('http://speech.test/1.mp3')
  // `create` has begun to load before it returns its promise; awaiting that promise before this
  // event would hang.
  FakeSound.last.raise('load')
  clip = await created
})

test('a clip that does not load says why', async () => {
  const created = clips.create('http://speech.test/2.mp3')
  FakeSound.last.raise('loaderror', '404')
  await expect(created).rejects.toBe('音频加载失败，请稍后重试（404）')
})

test('a stopped play never ends, also when the clip is played again', async () => {
  const ends: string[] = []
  void clip.play().then(() => ends.push('first'))
  clip.stop()
  const second = clip.play().then(() => ends.push('second'))
  FakeSound.last.raise('end')
  await second
  expect(ends).toEqual(['second'])
})

test('a play error goes to its handler, or else fails the play', async () => {
  const onError = vi.fn()
  void clip.play(undefined, onError)
  FakeSound.last.raise('playerror', 'locked')
  await vi.waitFor(() => expect(onError).toHaveBeenCalledExactlyOnceWith('locked'))
  const play = expect(clip.play()).rejects.toBe('locked')
  FakeSound.last.raise('playerror', 'locked')
  await play
})

test('a native clip that was released is created again when it is played again', async () => {
  type = 'shell'
  let made = 0
  post.mockImplementation(async method => (method === 'cordovaAudioCreate' ? String(++made) : undefined))
  const native = await clips.create('http://speech.test/1.mp3')
  await native.release()
  await native.play()
  // `slice(12)` takes off "cordovaAudio", and a creation carries no id, so playing player 2 reads
  // as "Play2".
  expect(post.mock.calls.map(([method, { id = '' }]) => method.slice(12) + id)).toEqual([
    'Create',
    'Release1',
    'Create',
    'Play2',
  ])
})

test('a native creation that gets no answer fails, and a late player is given back', async () => {
  vi.useFakeTimers()
  type = 'shell'
  // The answer takes 15 seconds and a creation waits 10: the clip fails first, then player 7 is
  // released.
  post.mockReturnValueOnce(new Promise(resolve => setTimeout(resolve, 15_000, '7')))
  const failure = expect(clips.create('http://speech.test/1.mp3')).rejects.toContain('音频加载失败')
  await vi.advanceTimersByTimeAsync(15_000)
  await failure
  expect(post).toHaveBeenLastCalledWith('cordovaAudioRelease', { id: '7' })
})
