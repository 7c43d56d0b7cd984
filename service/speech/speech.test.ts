/*
 * Speaks real requests through the synthesiser and measures the clips that come back. The
 * addresses from speak are cut back to paths and handed to clip, and the samples are then compared
 * by length, by content or by how soon they become audible. Durations are given as ranges or
 * ratios, not as exact sounds.
 */
import { expect, it } from 'vitest'
import { clip, speak } from './index.ts'

const base = 'http://127.0.0.1:8090/'

async function soundsOf(data: string): Promise<Int16Array[]> {
  const files = await Promise.all(data.split('|').map(address => clip(address.slice(base.length))))
  // Skips 44 bytes, the size of a plain WAV header. The copy is needed because a subarray still
  // shares the whole file's buffer, header included.
  return files.map(file => new Int16Array(Uint8Array.from(file?.subarray(44) ?? []).buffer))
}

/**
 * Seconds until the first sample above about 1% of full scale.
 */
const onset = (sound: Int16Array) => sound.findIndex(sample => Math.abs(sample) > 300) / 22050

it('gives one clip for every item, in order, that starts at once', async () => {
  const { data } = await speak({ text_put: '123,-5,123', spd: 'fast' }, base)
  const sounds = await soundsOf(data)
  expect(sounds).toHaveLength(3)
  // Both items are 123 and plus is off, so being first makes no difference to the words.
  expect(sounds[0]).toEqual(sounds[2])
  expect(sounds[0].length).toBeGreaterThan(sounds[1].length)
  for (const sound of sounds) expect(onset(sound)).toBeLessThan(0.02)
})

it.each([
  ['en', 'mental arithmetic'],
  ['ko', '암산'],
  ['ru', 'счёт в уме'],
  ['ja', '暗算'],
])('speaks %s', async (lang, text) => {
  const [sound] = await soundsOf((await speak({ text_put: text, lang }, base)).data)
  expect(sound.length / 22050).toBeGreaterThan(0.4)
  expect(sound.length / 22050).toBeLessThan(2)
})

it('says every digit as one syllable', async () => {
  const sounds = await soundsOf((await speak({ text_put: '1,2,3,4,5,6,7,8,9' }, base)).data)
  for (const sound of sounds) expect(sound.length / 22050).toBeLessThan(0.6)
})

it('leaves out no word after a sign', async () => {
  // The comma parts two items; the second has the same word inside full-width brackets.
  const [two, inBrackets] = await soundsOf((await speak({ text_put: '二,（二）' }, base)).data)
  expect(inBrackets.length).toBeGreaterThan(0.9 * two.length)
})

it('is slower at a slower speed and follows the listening settings', async () => {
  const length = async (request: object, listening?: string) =>
    (await soundsOf((await speak({ text_put: '12', ...request }, base, listening)).data))[0].length
  const usual = await length({ spd: 'medium' })
  expect(await length({ spd: 'slow' })).toBeGreaterThan(usual)
  // 12 loses a syllable here: 十二 instead of 一十二.
  expect(await length({ spd: 'medium' }, '{"read10":"T"}')).toBeLessThan(usual)
  // The request's own notUnit wins over the stored one, so 12 is still read by places.
  expect(await length({ spd: 'medium', notUnit: 'F' }, '{"notUnit":"T"}')).toBe(usual)
})

// An unknown pace, an unknown language, and a path of another shape.
it.each(['speech/cmn/quick/5LiA.wav', 'speech/xx/medium/5LiA.wav', 'speech/../main.ts'])(
  'has no clip at %s',
  async path => {
    expect(await clip(path)).toBeUndefined()
  },
)

it('refuses a request without words', async () => {
  // The item is empty once trimmed, and speak is async, so the refusal arrives as a rejected
  // promise.
  await expect(speak({ text_put: ' ' }, base)).rejects.toThrow('没有要朗读的内容')
})
