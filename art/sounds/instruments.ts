/*
 * Builds instruments from the synthesiser's basic sounds: decaying tones for what is hit or
 * plucked, a steady voice for the flute, and filtered noise for breath and rattle. Melodic
 * instruments take a note name and convert it with `pitch`, while `knock` takes hertz and the
 * drums have fixed tones.
 */
import { bandPass, highPass, lowPass } from '../../service/speech/filters.ts'
import { mixed, noise, rung, type Sound, struck, sung, through } from './synth.ts'

/**
 * A letter's index is its distance from C in semitones; the spaces hold the places of the sharps,
 * so E and F are neighbours at 4 and 5.
 */
const steps = 'C D EF G A B'

/** The pitch of a note such as "C5" or "F#4". */
export function pitch(note: string): number {
  const [, name, sharp, octave] = /^([A-G])(#?)(\d)$/.exec(note) ?? []
  if (!name) throw new Error(`No such note: ${note}`)
  // A4 gives 9 + 0 + 60 = 69 and so 440 Hz; C5 gives 72, about 523 Hz.
  const key = steps.indexOf(name) + sharp.length + 12 * (Number(octave) + 1)
  return 440 * 2 ** ((key - 69) / 12)
}

/** Wood on wood. */
export const knock = (tone: number, ring = 0.05): Sound => {
  const touch = through(noise(0.006, struck(0.006, 0.0005)), rate => bandPass(rate, tone * 1.8, 0.8))
  return mixed([0, rung(tone, ring, { 1.62: 0.5, 2.4: 0.2 }, 0.0006)], [0, touch, 0.5])
}

/** Rosewood bars: the mild voice of everything that goes well. */
export const marimba = (note: string, ring = 0.7): Sound =>
  mixed(
    [0, rung(pitch(note), ring, { 3.93: 0.16, 9.2: 0.03 }, 0.002)],
    [0, knock(pitch(note) * 1.5, 0.02), 0.1],
  )

/** A small bell, soft enough to be heard a hundred times. */
export const bell = (note: string, ring = 0.9): Sound =>
  rung(pitch(note), ring, { 2: 0.28, 3.01: 0.1, 5.4: 0.03 }, 0.003)

export const plucked = (note: string, ring = 0.35): Sound =>
  rung(pitch(note), ring, { 2: 0.45, 3: 0.2, 4: 0.1 }, 0.002)

export const flute = (note: string, seconds: number): Sound => {
  const tone = pitch(note)
  // The lowest of three limits wins: full level, a rise over 0.04 seconds and a fall over the last
  // 0.07. Notes shorter than 0.11 seconds never reach full level.
  const level = (time: number) => Math.min(1, time / 0.04, Math.max(0, seconds - time) / 0.07)
  const trembling = (time: number) => tone * (1 + 0.004 * Math.min(1, time / 0.3) * Math.sin(34 * time))
  const breath = through(noise(seconds, level), rate => bandPass(rate, tone * 2, 3))
  return mixed([0, sung(seconds, trembling, level, [0.22, 0.1, 0.03])], [0, breath, 0.06])
}

export const bigDrum = (): Sound => sung(0.35, time => 52 + 70 * 0.001 ** (time / 0.12), struck(0.35, 0.003))

export const snare = (): Sound => {
  const wires = noise(0.16, struck(0.16), 3)
  const soft = (rate: number) => lowPass(rate, 6500)
  return mixed([0, through(wires, rate => highPass(rate, 900), soft), 0.6], [0, rung(190, 0.09), 0.5])
}
