import { type Filter, filtered } from '../../service/speech/filters.ts'
import { rate } from './mp3.ts'

/** Samples of one channel between -1 and 1. */
export type Sound = Float32Array

/** The level at a moment, in seconds from the start. */
type Curve = (time: number) => number

const sound = (seconds: number, sample: Curve): Sound =>
  new Float32Array(Math.round(seconds * rate)).map((_, i) => sample(i / rate))

export const silence = (seconds: number): Sound => sound(seconds, () => 0)

/** Rises within `attack` seconds, then fades to a thousandth within `decay` seconds. */
export const struck =
  (decay: number, attack = 0.001): Curve =>
  time =>
    Math.min(1, time / attack) * 0.001 ** (Math.max(0, time - attack) / decay)

/** Levels by ratio: how strongly a thing rings at so many times its lowest pitch. */
type Overtones = Record<number, number>

/** What rings when it is hit, for so many seconds; the higher an overtone, the sooner it is gone. */
export function rung(pitch: number, ring: number, overtones: Overtones = {}, attack = 0.001): Sound {
  const tones = Object.entries({ 1: 1, ...overtones }).map(([ratio, level]) => ({
    turn: 2 * Math.PI * pitch * Number(ratio),
    level,
    curve: struck(ring / Number(ratio), attack),
  }))
  return sound(ring, time =>
    tones.reduce((sum, { turn, level, curve }) => sum + level * curve(time) * Math.sin(turn * time), 0),
  )
}

/** A steady voice whose pitch follows a curve; `overtones` are the levels of its second, third, ... harmonics. */
export function sung(seconds: number, pitch: Curve, level: Curve, overtones: number[] = []): Sound {
  let phase = 0
  return sound(seconds, time => {
    phase += (2 * Math.PI * pitch(time)) / rate
    const color = overtones.reduce((sum, part, i) => sum + part * Math.sin(phase * (i + 2)), 0)
    return level(time) * (Math.sin(phase) + color)
  })
}

/** Moves evenly, as the ear hears it, from one pitch to another. */
export const glide =
  (from: number, to: number, seconds: number): Curve =>
  time =>
    from * (to / from) ** Math.min(1, time / seconds)

/** Audible at once, it swells to full level at the given moment and fades to the end. */
export const swell =
  (top: number, seconds: number): Curve =>
  time =>
    time < top ? 0.2 + 0.8 * (time / top) ** 2 : Math.max(0, 1 - (time - top) / (seconds - top)) ** 2

/** The same hiss at each build, so that unchanged sounds keep their file names. */
export function noise(seconds: number, level: Curve, seed = 1): Sound {
  const random = seeded(seed)
  return sound(seconds, time => level(time) * (2 * random() - 1))
}

/** A crackle of so many sparks a second, at random moments. */
export function sparks(seconds: number, rateOf: Curve, level: Curve, seed = 1): Sound {
  const random = seeded(seed)
  return sound(seconds, time =>
    random() < rateOf(time) / rate ? level(time) * (random() < 0.5 ? -1 : 1) * (0.3 + 0.7 * random()) : 0,
  )
}

function seeded(seed: number): () => number {
  let state = seed
  return () => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0
    return state / 2 ** 32
  }
}

/** Lays sounds over each other, each from its moment on and at its level. */
export function mixed(...parts: [at: number, part: Sound, level?: number][]): Sound {
  const end = Math.max(...parts.map(([at, part]) => Math.round(at * rate) + part.length))
  const whole = new Float32Array(end)
  for (const [at, part, level = 1] of parts) {
    const start = Math.round(at * rate)
    for (let i = 0; i < part.length; i++) whole[start + i] += part[i] * level
  }
  return whole
}

export const through = (source: Sound, ...filters: ((rate: number) => Filter)[]): Sound =>
  filtered(source, ...filters.map(filter => filter(rate)))

/** Puts a sound into a small friendly room that rings on for so many seconds. */
export function inRoom(source: Sound, seconds: number, level = 0.25): Sound {
  const dry = mixed([0, source], [0, silence(source.length / rate + seconds)])
  const echoes = [0.0297, 0.0371, 0.0411, 0.0437].map(delay => comb(dry, delay, 0.001 ** (delay / seconds)))
  const blurred = [0.005, 0.0017].reduce(allPass, mixed(...echoes.map((echo): [number, Sound] => [0, echo])))
  return mixed([0, dry], [0, blurred, level / echoes.length])
}

function comb(source: Sound, delay: number, feedback: number): Sound {
  const shift = Math.round(delay * rate)
  const out = new Float32Array(source.length)
  let soft = 0
  for (let i = shift; i < source.length; i++) {
    // Each echo loses some of its high tones, as in a room with curtains.
    soft = 0.7 * out[i - shift] + 0.3 * soft
    out[i] = source[i - shift] + feedback * soft
  }
  return out
}

function allPass(source: Sound, delay: number): Sound {
  const shift = Math.round(delay * rate)
  const out = new Float32Array(source.length)
  for (let i = 0; i < source.length; i++) {
    const earlier = i < shift ? 0 : source[i - shift] + 0.5 * out[i - shift]
    out[i] = earlier - 0.5 * source[i]
  }
  return out
}
