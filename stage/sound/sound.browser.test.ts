/*
 * Plays generated tones and a missing file through the sound classes in a real browser, and checks
 * their states, events and timing. The tones are silent wave files spelt out as data addresses, so
 * their lengths are known exactly. The tests share `audio` and Howler's one audio context, so a
 * test that changes either has to leave it usable for the next.
 */
import { Howler } from 'howler'
import { afterEach, beforeAll, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { audio, effects, FrequentSound, Sound } from '../sound.ts'

/** Long enough to be caught playing on a busy machine. */
const length = 500

/** A quiet wave file, as a data address. */
function quietTone(ms: number): string {
  const rate = 8000
  const samples = (rate * ms) / 1000
  // 128 is the resting level of unsigned 8-bit samples, so the tone is silence. At one byte a
  // sample, 500 ms take 8000 × 500 / 1000 = 4000 bytes after the 44 of the header, which are all
  // overwritten below.
  const bytes = new Uint8Array(44 + samples).fill(128)
  const view = new DataView(bytes.buffer)
  const words: [number, string][] = [
    [0, 'RIFF'],
    [8, 'WAVE'],
    [12, 'fmt '],
    [36, 'data'],
  ]
  for (const [at, word] of words) bytes.set(new TextEncoder().encode(word), at)
  view.setUint32(4, 36 + samples, true)
  view.setUint32(16, 16, true)
  view.setUint16(20, 1, true)
  view.setUint16(22, 1, true)
  view.setUint32(24, rate, true)
  view.setUint32(28, rate, true)
  view.setUint16(32, 1, true)
  view.setUint16(34, 8, true)
  view.setUint32(40, samples, true)
  // Each byte becomes an argument of its own, 80,044 of them for 10 s; a much longer tone could
  // pass the engine's limit.
  return `data:audio/wav;base64,${btoa(String.fromCharCode(...bytes))}`
}

const tone = quietTone(length)
const wait = (ms: number): Promise<void> => new Promise(resolve => setTimeout(resolve, ms))
const heard = (sound: Sound): Promise<void> => expect.poll(() => sound.playing()).toBe(true)

beforeAll(async () => {
  // Browsers hold sounds back until the page is touched.
  await userEvent.click(document.body)
})

afterEach(() => {
  // A sound reads this once, when it is made, so the reset reaches only later ones.
  audio.mediaElements = false
})

test.each([false, true])(
  'stop does not report the end: the handler waits for the next play (media element: %s)',
  async mediaElements => {
    audio.mediaElements = mediaElements
    const sound = new Sound({ src: [tone] })
    const ended = vi.fn()
    const stopped = vi.fn()
    sound.play()
    await heard(sound)
    expect(sound.mediaElement).toBe(mediaElements)
    sound.once('end', ended).on('stop', stopped)
    sound.stop()
    // Twice the length, so that an end left over from the stopped playback would have come by now.
    await wait(length * 2)
    expect(stopped).toHaveBeenCalledOnce()
    expect(ended).not.toHaveBeenCalled()

    const start = performance.now()
    sound.play()
    await expect.poll(() => ended).toHaveBeenCalledOnce()
    // At least 400 of the 500 ms: the end belongs to the second playback, not to a remnant of the
    // first.
    expect(performance.now() - start).toBeGreaterThan(length * 0.8)
    sound.play()
    await wait(length * 2)
    expect(ended).toHaveBeenCalledOnce()
  },
)

test('play waits for the file, unless it is stopped first, and loads it again after unload', async () => {
  const sound = new Sound({ src: [tone] })
  expect(sound.state()).toBe('loading')
  sound.play()
  sound.stop()
  await new Promise<void>(resolve => sound.once('load', resolve))
  expect([sound.state(), sound.playing()]).toEqual(['loaded', false])
  sound.unload()
  expect(sound.state()).toBe('unloaded')
  sound.play()
  await heard(sound)
  sound.pause()
  expect(sound.playing()).toBe(false)
  sound.play()
  // No polling here: a pause keeps the file, so `play` reaches the howl at once.
  expect(sound.playing()).toBe(true)
})

test('a missing file tells the reason, and an effect without a file still comes to its end', async () => {
  const sound = new Sound({ src: ['missing.mp3'] })
  const reason = await new Promise<string>(resolve => sound.once('loaderror', resolve))
  expect(reason).not.toBe('')
  // A failed sound unloads itself before it reports, so this state already holds when the reason
  // arrives.
  expect(sound.state()).toBe('unloaded')
  await new Promise<void>(resolve => effects.play('missing.mp3', () => resolve()))
})

test('a sound takes a seek before it has arrived, tells its length, and is listed until it is unloaded', async () => {
  const sound = new Sound({ src: [quietTone(8000)] })
  const ended = vi.fn()
  sound.once('end', ended).play()
  // Kept until the file arrives, then applied just after playback has begun: 0.2 s of the 8
  // remain.
  sound.seek(7.8)
  await expect.poll(() => ended.mock.calls.length).toBe(1)
  expect(sound.duration).toBeCloseTo(8, 1)
  expect(Sound.all()).toContain(sound)
  sound.unload()
  expect(Sound.all()).not.toContain(sound)
})

test('without an output the student is kept waiting once: from then on a sound ends as soon as it is played', async () => {
  const sound = new Sound({ src: [quietTone(10_000)] })
  await new Promise<void>(loaded => sound.once('load', loaded))
  await Howler.ctx.suspend()
  // A promise that never settles leaves the context suspended, however often it is asked to
  // resume.
  const silence = vi.spyOn(Howler.ctx, 'resume').mockReturnValue(new Promise(() => {}))
  const hear = () => new Promise<void>(end => audio.resume(() => sound.once('end', end).play()))
  expect(audio.suspended).toBe(true)
  await hear()
  const start = performance.now()
  await hear()
  // Less than half of the 10 s tone: the second end came from the timer in `passOver`, not from
  // playing.
  expect([audio.suspended, performance.now() - start < 5000]).toEqual([false, true])

  silence.mockRestore()
  // Left suspended, the shared context would also hold back the sounds of the next tests.
  await Howler.ctx.resume()
  expect(audio.isMissing).toBe(false)
  sound.play()
  await heard(sound)
  sound.unload()
})

test('a frequent sound has six voices at most, falls silent at once, and plays again after unloading', async () => {
  const sound = new FrequentSound({ src: [quietTone(10_000)] })
  const started = vi.spyOn(AudioBufferSourceNode.prototype, 'start')
  // Until its samples are there, it goes the usual way.
  await expect.poll(() => Reflect.get(sound, 'samples')).toBeDefined()
  started.mockClear()
  for (let i = 0; i < 10; i++) sound.play()
  // The seventh to tenth calls return early, since none of the 10 s voices has ended yet.
  expect([started.mock.calls.length, sound.playing()]).toEqual([6, true])
  sound.stop()
  expect(sound.playing()).toBe(false)
  sound.play()
  sound.unload()
  expect([started.mock.calls.length, sound.playing()]).toEqual([7, false])
  // Unloading dropped the samples, and only the constructor decodes them, so this play loads the
  // file again and goes the usual way.
  sound.play()
  await heard(sound)
  sound.unload()
  started.mockRestore()
})

test('a frequent sound that the phone refused many times is heard once it may', async () => {
  audio.mediaElements = true
  const sound = new FrequentSound({ src: [quietTone(10_000)] })
  const failed = vi.fn()
  await new Promise<void>(loaded => sound.on('playerror', failed).once('load', loaded))
  const refusal = vi.spyOn(HTMLMediaElement.prototype, 'play').mockRejectedValue(new Error('Not allowed'))
  // Six refusals are as many as there may be voices: were a refused playback not taken off the
  // list, the seventh play would be ignored.
  for (let tries = 1; tries <= 6; tries++) {
    failed.mockClear()
    sound.play()
    await expect.poll(() => failed).toHaveBeenCalled()
  }
  refusal.mockRestore()
  sound.play()
  await heard(sound)
  sound.unload()
})
