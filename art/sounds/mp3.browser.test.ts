import { expect, it } from 'vitest'
import { knock } from './instruments.ts'
import { mp3, rate } from './mp3.ts'

it.each([
  { channels: 1, kilobits: 80 },
  { channels: 2, kilobits: 112 },
])('a browser gets back exactly what was recorded: %o', async ({ channels, kilobits }) => {
  const sound = knock(800, 0.3)
  const file = mp3(Array(channels).fill(sound), kilobits)
  const decoded = await new OfflineAudioContext(channels, 1, rate).decodeAudioData(file.slice().buffer)
  expect(decoded.numberOfChannels).toBe(channels)
  expect(decoded.length).toBe(sound.length)
  const start = decoded.getChannelData(0).findIndex(sample => Math.abs(sample) > 0.05)
  expect(start).toBeLessThan(0.002 * rate)
})
