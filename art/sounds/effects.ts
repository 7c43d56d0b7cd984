/*
 * Builds sound effects by layering short synthetic sounds: knocks, rung and sung tones, filtered
 * noise and sparks. Each exported function computes its sound anew when called. In mixed, a layer
 * is a start in seconds, a sound and, where given, a level; run derives the starts from an even
 * gap. Many effects pair a tone that gives the pitch with noise that gives the material, and some
 * are put in a room at the end so that all layers share it.
 */
import { bandPass, highPass, lowPass } from '../../service/speech/filters.ts'
import { bell, bigDrum, knock, marimba, pitch, plucked } from './instruments.ts'
import {
  glide,
  inRoom,
  mixed,
  noise,
  rung,
  type Sound,
  sparks,
  struck,
  sung,
  swell,
  through,
} from './synth.ts'

/**
 * A value over time in seconds, used for levels, for pitches and for the number of sparks a
 * second.
 */
type Curve = (time: number) => number

/** Air or fire: noise around a tone. */
const hiss = (seconds: number, level: Curve, tone: number, seed: number) =>
  through(noise(seconds, level, seed), rate => bandPass(rate, tone, 0.6))

/** Short sparks around a tone, so many a second. */
const crackle = (seconds: number, perSecond: Curve, level: Curve, tone: number, seed: number) =>
  through(sparks(seconds, perSecond, level, seed), rate => bandPass(rate, tone, 1))

/** One note after the other. */
const run = (gap: number, notes: Sound[]) =>
  mixed(...notes.map((note, i): [number, Sound] => [i * gap, note]))

/** Steady, with soft ends. */
const held =
  (seconds: number, fade = 0.08): Curve =>
  time =>
    Math.min(1, time / 0.015, Math.max(0, seconds - time) / fade)

// Touches

export const beadClick = () => mixed([0, knock(1500, 0.035)], [0.011, knock(1150, 0.045), 0.7])
export const softClick = () => mixed([0, knock(820, 0.04)], [0, rung(410, 0.03), 0.4])
/**
 * As in softClick, the rung tone has half the knock's frequency, 490 to 980, and so lies an octave
 * below it.
 */
export const woodBlock = () => mixed([0, knock(980, 0.08)], [0, rung(490, 0.06), 0.25])
export const glassTap = () => rung(1175, 0.09, { 2.3: 0.3, 4.1: 0.08 })

/** Something crisp is bitten. */
export const bite = () =>
  mixed(
    [0, sung(0.06, glide(260, 620, 0.05), struck(0.06, 0.002), [0.9, 0.9, 0.6])],
    [0, crackle(0.07, () => 1400, struck(0.07), 1700, 1), 4],
  )

/**
 * The second hiss starts at 0.19, before the first ends at 0.3, so that the page lands while it is
 * still moving.
 */
export const turnedPage = () =>
  mixed([0, hiss(0.3, swell(0.2, 0.3), 1500, 7)], [0.19, hiss(0.16, struck(0.16, 0.012), 900, 8), 1.3])

// Right and wrong. A phone's speaker says nothing below some 500 Hz: what is low needs overtones above that.

export const twoBells = () => inRoom(mixed([0, bell('G5', 0.4), 0.8], [0.12, bell('C6', 0.5)]), 0.1)

/** The tune before a word of praise. */
export const jingle = (...notes: string[]) =>
  inRoom(
    run(
      0.085,
      notes.map(note => marimba(note, 0.45)),
    ),
    0.12,
  )

/**
 * The three notes start at 0, 0.085 and 0.17, and the bell follows at 0.27. It is mixed in after
 * jingle and so stays outside the room.
 */
export const chime = () => mixed([0, jingle('C5', 'E5', 'G5')], [0.27, bell('C6', 0.45)])

/** A hollow bar, darker than the marimba of everything that goes well. */
const hollow = (note: string, ring: number) =>
  mixed([0, marimba(note, ring), 0.7], [0, rung(pitch(note), ring, { 2: 0.9, 3: 1.4, 4: 0.8 }, 0.003), 0.7])

/**
 * C4 starts at 0.2 while E4 still rings. Both lie below 500 Hz, so on a small speaker the
 * overtones in hollow carry them: for E4, about 330 Hz, these are some 660, 990 and 1320.
 */
export const fallingNotes = () => inRoom(run(0.2, [hollow('E4', 0.45), hollow('C4', 0.6)]), 0.1)

/** Low and short, more a shake of the head than an alarm. */
export const hum = (seconds: number, tone = 196) =>
  through(
    sung(seconds, () => tone, held(seconds), [0.5, 0.7, 0.7, 0.6, 0.4, 0.2]),
    rate => lowPass(rate, 1500),
  )

/**
 * The first hum ends at 0.13 and the second starts at 0.17; the short silence between them keeps
 * the two apart.
 */
export const doubleHum = () => run(0.17, [hum(0.13, 233), hum(0.15, 233)])
export const doubleTick = () => run(0.11, [knock(420, 0.07), knock(420, 0.07)])
export const pluck = () => plucked('E5', 0.2)
export const dullKnock = () =>
  mixed([0, rung(247, 0.2, { 1.8: 0.3, 2.7: 0.9, 4.1: 0.6 }, 0.002)], [0, knock(680, 0.14), 0.9])

// Time

/** Ten even beats of a big clock. */
export function bigClock() {
  // The beat is computed once and the same sound stands in all ten places, so mixed must not
  // change what it is given.
  const beat = mixed([0, knock(720, 0.18), 1.5], [0, rung(196, 0.45, { 2: 0.4, 3.1: 0.7, 4.2: 0.5 }, 0.002)])
  return run(1, Array(10).fill(beat))
}

/** Three beeps a second apart, then a tone that rises to the start. */
export function raceStart() {
  // With held(0.22) a beep is at full level after 0.015 s, begins to fade at 0.14, is at half at
  // 0.18 and silent at 0.22, so it neither starts nor ends with a click.
  const beep = sung(0.22, () => 523, held(0.22), [0.25, 0.1])
  // The beeps start at 0, 1 and 2 and the last tone at 3, where it climbs an octave from 523 to
  // 1046.
  return run(1, [beep, beep, beep, sung(0.5, glide(523, 1046, 0.4), held(0.5), [0.25, 0.1])])
}

// The castle

export const fireball = () =>
  mixed(
    [0, hiss(0.5, swell(0.09, 0.5), 900, 11)],
    [0, sung(0.4, glide(260, 130, 0.4), struck(0.5, 0.03)), 0.35],
    [0.05, crackle(0.4, () => 90, struck(0.6), 1400, 12), 0.8],
  )

/**
 * The tone under the fire rises from 110 to 240, whereas that of fireball falls.
 */
export const ringOfFire = () =>
  mixed(
    [0, hiss(0.7, swell(0.25, 0.7), 650, 13)],
    [0, sung(0.6, glide(110, 240, 0.3), swell(0.25, 0.6)), 0.3],
    [0.1, crackle(0.55, () => 90, struck(0.8), 1400, 14), 1.2],
  )

export const burstOfFlames = () =>
  mixed(
    [0, bigDrum(), 0.6],
    [0, hiss(0.75, struck(0.8, 0.008), 520, 15), 1.5],
    [0.05, crackle(0.7, () => 90, struck(1), 1400, 16), 1.5],
  )

export const staffHit = () => mixed([0, knock(310, 0.14)], [0, hiss(0.16, struck(0.16), 380, 17), 1.2])

/**
 * The swish of 0.06 s comes first, and the blow at 0.05 overlaps its end, so that no gap parts
 * them.
 */
export const palmStrike = () =>
  mixed(
    [0, hiss(0.06, swell(0.05, 0.06), 1300, 18), 0.5],
    [0.05, hiss(0.16, struck(0.16), 750, 19)],
    [0.05, rung(210, 0.16), 0.4],
  )

export const wingSlap = () => {
  // One flap serves three times. It lasts 0.07 s and returns every 0.06, each time louder, until
  // the slap at 0.13.
  const flap = hiss(0.07, swell(0.03, 0.07), 800, 20)
  return mixed([0, flap, 0.6], [0.06, flap, 0.8], [0.12, flap], [0.13, rung(420, 0.09), 0.25])
}

/**
 * Four tones start within 0.066 s and ring for 0.15, so they blend into one splintering sound
 * instead of a tune.
 */
export const brokenIce = () =>
  run(
    0.022,
    [1397, 1760, 2217, 1568].map(tone => rung(tone, 0.15, { 2.7: 0.2 })),
  )

/**
 * The sparks grow denser, from 40 a second at the start to 180 at 0.7 s, while four soft bells
 * step down from 0.06 s on.
 */
export const frost = () =>
  inRoom(
    mixed(
      [0, hiss(0.7, swell(0.2, 0.7), 1900, 22), 0.35],
      [0, crackle(0.7, time => 40 + 200 * time, swell(0.3, 0.7), 1900, 23), 1.6],
      [
        0.06,
        run(
          0.09,
          ['E6', 'B5', 'G5', 'E5'].map(note => bell(note, 0.5)),
        ),
        0.2,
      ],
    ),
    0.2,
  )

/** Wood creaks, then the arm flies up. */
export const catapult = () =>
  mixed(
    [
      0,
      crackle(
        0.16,
        time => 150 + 900 * time,
        () => 1,
        520,
        24,
      ),
      8,
    ],
    [0.15, hiss(0.26, swell(0.1, 0.26), 800, 25)],
    [0.15, knock(240, 0.12), 0.4],
  )

/**
 * The two filters leave the noise between about 150 and 900 Hz, clear of the deepest tones, which
 * the drum supplies.
 */
export const cannon = () =>
  inRoom(
    mixed(
      [0, bigDrum(), 0.7],
      [0, rung(165, 0.3, { 1.5: 0.5 }), 0.5],
      [
        0,
        through(
          noise(0.5, struck(0.5, 0.002), 26),
          rate => highPass(rate, 150),
          rate => lowPass(rate, 900),
        ),
        1.8,
      ],
    ),
    0.2,
  )

/** One call of the elf's small voice, from one pitch to another. */
const call = (seconds: number, from: number, to: number) =>
  sung(
    seconds,
    time => from * (to / from) ** (time / seconds) * (1 + 0.02 * Math.sin(time * 70)),
    held(seconds, seconds / 2),
    [0.5, 0.3, 0.12],
  )

/**
 * Each call lasts 0.1 s of a gap of 0.14 and drops by 15 percent, the first from 880 to 748. The
 * last starts higher than the one before it, which lifts the end.
 */
export const giggle = () =>
  run(
    0.14,
    [880, 830, 780, 740, 800].map(tone => call(0.1, tone, tone * 0.85)),
  )
/**
 * The calls start at 0, 0.2 and 0.4. The pitch falls by equal ratios, not equal steps: the last,
 * from 560 to 370, is at about 455 halfway.
 */
export const sob = () => run(0.2, [call(0.14, 560, 500), call(0.14, 540, 470), call(0.42, 560, 370)])
/**
 * The low-pass comes after the mixing, so that it softens every layer, and twice, so that it cuts
 * more steeply. The knock at 640 and the hiss around 800 keep the thump audible without deep
 * tones.
 */
export const thump = () =>
  through(
    mixed(
      [0, bigDrum(), 0.5],
      [0, knock(240, 0.12), 0.5],
      [0, knock(640, 0.14), 1.2],
      [0, hiss(0.15, struck(0.15), 800, 41), 2],
    ),
    // A landing on something soft.
    rate => lowPass(rate, 1800),
    rate => lowPass(rate, 1800),
  )

/** A deep roll that dies away. */
const rumble = (seconds: number, tone: number, seed: number) =>
  through(noise(seconds, struck(seconds, 0.004), seed), rate => lowPass(rate, tone))

/**
 * The crack averages some 2500 sparks a second for 0.25 s; the roll sets in at 0.04, under it, and
 * lasts a second.
 */
export const thunder = () =>
  inRoom(
    mixed([0, crackle(0.25, () => 2500, struck(0.25), 1400, 41), 2], [0.04, rumble(1, 420, 42), 2.5]),
    0.25,
  )
export const explosion = () => inRoom(mixed([0, bigDrum()], [0, rumble(0.8, 650, 43), 2]), 0.2)
/**
 * The second, quieter knock at 0.13 is the stone's rebound.
 */
export const landingStone = () =>
  mixed([0, knock(190, 0.2)], [0, rumble(0.25, 800, 44)], [0.13, knock(260, 0.1), 0.4])
/**
 * Lighter than cannon: no drum, a tone of 220 instead of 165, and noise that reaches up to 1200 Hz
 * instead of 900.
 */
export const lightCannon = () =>
  inRoom(mixed([0, rung(220, 0.25, { 1.5: 0.5 }), 0.6], [0, rumble(0.45, 1200, 45), 1.6]), 0.2)
