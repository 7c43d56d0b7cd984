/*
 * Encodes synthesised sounds and lets the browser's own decoder read them back, so the opening
 * frame and the repacked frames are tested as a player meets them. One test checks length,
 * channels and start; the other compares loudness over time after half the samples were dropped.
 */
import { expect, it } from 'vitest'
import { knock, marimba } from './instruments.ts'
import { mp3, rate, smallMp3 } from './mp3.ts'

it.each([
  { channels: 1, kilobits: 80 },
  { channels: 2, kilobits: 112 },
])('a browser gets back exactly what was recorded: %o', async ({ channels, kilobits }) => {
  const sound = knock(800, 0.3)
  const file = mp3(Array(channels).fill(sound), kilobits)
  const decoded = await new OfflineAudioContext(channels, 1, rate).decodeAudioData(file.slice().buffer)
  expect(decoded.numberOfChannels).toBe(channels)
  expect(decoded.length).toBe(sound.length)
  // The encoder's delay of 576 samples would last 13 milliseconds if the decoder did not cut it,
  // far beyond the 2 allowed here.
  const start = decoded.getChannelData(0).findIndex(sample => Math.abs(sample) > 0.05)
  expect(start).toBeLessThan(0.002 * rate)
})

it('a sound without high tones takes two thirds of the room, and sounds the same at the same moments', async () => {
  const sound = marimba('C5').map(sample => sample / 3)
  const file = smallMp3(sound)
  expect(file.length).toBeLessThan((mp3([sound], 80).length * 2) / 3)
  const decoded = await new OfflineAudioContext(1, 1, rate).decodeAudioData(file.slice().buffer)
  const played = levels(decoded.getChannelData(0))
  const loudest = Math.max(...played)
  for (const [i, level] of levels(sound).entries()) {
    // If the decoded sound were too short, `played[i]` would be undefined and the NaN would fail
    // this check too.
    expect(Math.abs(level - played[i]), `after ${i} hundredths`).toBeLessThan(loudest / 10)
  }
})

/** How loud each hundredth of a second is. */
function levels(sound: Float32Array): number[] {
  const step = rate / 100
  return Array.from({ length: Math.floor(sound.length / step) }, (_, i) =>
    Math.sqrt(sound.subarray(i * step, (i + 1) * step).reduce((sum, sample) => sum + sample ** 2, 0)),
  )
}
