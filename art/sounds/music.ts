/*
 * Renders tunes written as strings of notes into loops of one or two channels. Melodies are
 * written out, while bass and chords are derived from a harmony string with one chord for each bar
 * of four beats. `played` lays all parts of a tune into the same two buffers, and throws unless
 * each part adds up to the tune's `beats`. A tune is rendered anew at each call.
 */
import { woodBlock } from './effects.ts'
import { bell, bigDrum, flute, marimba, plucked, snare } from './instruments.ts'
import { rate } from './mp3.ts'
import { inRoom, mixed, type Sound } from './synth.ts'

/** Notes with their length in beats ("C5:1.5"), or rests ("-:1"); bars are parted by "|" for the eye only. */
type Notes = string

/**
 * `play` gets the text before the colon as it stands: a pitch for melodies, a chord name for
 * `struckChord`, a mere placeholder "x" for drums.
 */
interface Part {
  notes: Notes
  play(note: string, seconds: number): Sound
  level: number
  /** -1 left, 1 right. */
  side: number
}

interface Tune {
  beatsPerMinute: number
  beats: number
  parts: Part[]
}

const times = (count: number, notes: Notes): Notes => Array(count).fill(notes).join(' ')

/** Root and fifth for the bass, then the notes struck together. */
const chords: Record<string, [root: string, fifth: string, ...notes: string[]]> = {
  C: ['C3', 'G2', 'E4', 'G4', 'C5'],
  F: ['F2', 'C3', 'F4', 'A4', 'C5'],
  G: ['G2', 'D3', 'D4', 'G4', 'B4'],
  D: ['D3', 'A2', 'D4', 'F#4', 'A4'],
  Am: ['A2', 'E3', 'E4', 'A4', 'C5'],
  Dm: ['D3', 'A2', 'D4', 'F4', 'A4'],
  Em: ['E3', 'B2', 'E4', 'G4', 'B4'],
}

/** One chord a bar: the bass on the first and third beat, the chord on the others. */
const bars = (harmony: string, bar: (chord: string) => Notes): Notes => harmony.split(' ').map(bar).join(' ')
/**
 * "C" becomes "C3:1 -:1 G2:1 -:1", four beats like every bar that `bars` is given here.
 */
const walkingBass = (harmony: string): Notes =>
  bars(harmony, chord => `${chords[chord][0]}:1 -:1 ${chords[chord][1]}:1 -:1`)
/**
 * Writes chord names in place of notes, so these parts need `struckChord` to play them; `pitch`
 * would reject "Am".
 */
const offBeats = (harmony: string): Notes => bars(harmony, chord => `-:1 ${chord}:1 -:1 ${chord}:1`)

/**
 * Skips root and fifth, which belong to the bass.
 */
function struckChord(chord: string): Sound {
  const [, , ...notes] = chords[chord]
  return mixed(...notes.map((note): [number, Sound] => [0, plucked(note, 0.3)]))
}

/** Plays a tune as a loop: what still rings at its end sounds on at its beginning. */
function played({ beatsPerMinute, beats, parts }: Tune): [Sound, Sound] {
  const beat = 60 / beatsPerMinute
  // The loop is a whole number of samples, rounded once from the full length: 128 beats at 128 a
  // minute are 60 seconds, or 2,646,000 samples.
  const length = Math.round(beats * beat * rate)
  const left = new Float32Array(length)
  const right = new Float32Array(length)
  for (const { notes, play, level, side } of parts) {
    // Each different note and length is rendered once and then reused. The map belongs to one
    // part, because the same text means another sound on another instrument.
    const made = new Map<string, Sound>()
    let at = 0
    for (const one of notes.split(/[\s|]+/).filter(Boolean)) {
      const [note, duration] = one.split(':')
      if (note !== '-') {
        // The room is added to each note, not to the finished mix, so that its echo can run past
        // the end of the loop along with the note.
        const sound = made.get(one) ?? inRoom(play(note, Number(duration) * beat), 0.35, 0.3)
        made.set(one, sound)
        // Computed from the beat count each time, so rounding errors don't add up over the tune.
        const start = Math.round(at * beat * rate)
        // The squares of both levels add up to `level` squared, which keeps the power equal
        // wherever a part sits: side 0 gives 0.71 of the level on each side, side -0.2 gives 0.77
        // left and 0.63 right.
        const [toLeft, toRight] = [level * Math.sqrt((1 - side) / 2), level * Math.sqrt((1 + side) / 2)]
        for (let i = 0; i < sound.length; i++) {
          // The remainder carries a tail past the last sample round to the start of the loop, and
          // adding lets notes and parts overlap.
          left[(start + i) % length] += sound[i] * toLeft
          right[(start + i) % length] += sound[i] * toRight
        }
      }
      at += Number(duration)
    }
    // Exact comparison works because halves and quarters of a beat add up without rounding; thirds
    // might not.
    if (at !== beats) throw new Error(`A part lasts ${at} beats instead of ${beats}`)
  }
  return [left, right]
}

/**
 * Eight bars, 32 beats, matching the eight chords of `marchHarmony`. `marchB` matches
 * `marchChorus` in the same way.
 */
const marchA = `C5:1 E5:.5 D5:.5 C5:1 G4:1 | A4:1 C5:.5 B4:.5 A4:1 E4:1 | F4:1 A4:.5 G4:.5 F4:.5 G4:.5 A4:1
  | G4:1.5 A4:.5 G4:1 -:1 | C5:1 E5:.5 D5:.5 C5:1 G4:1 | A4:1 C5:.5 D5:.5 E5:1 C5:1
  | D5:.5 E5:.5 D5:.5 B4:.5 G4:1 B4:1 | C5:2 -:2`
const marchB = `A4:.5 C5:.5 F5:1 E5:.5 D5:.5 C5:1 | G4:.5 C5:.5 E5:1 D5:.5 C5:.5 G4:1
  | B4:.5 D5:.5 G5:1 F5:.5 E5:.5 D5:1 | E5:1 C5:.5 D5:.5 E5:1 -:1 | A4:.5 C5:.5 F5:1 E5:.5 D5:.5 C5:1
  | G4:.5 C5:.5 E5:1 G5:1 E5:1 | D5:1 A4:.5 B4:.5 C5:.5 B4:.5 A4:1 | G4:.5 A4:.5 B4:.5 D5:.5 G5:1 -:1`
const marchHarmony = 'C Am F G C Am G C'
const marchChorus = 'F C G C F C Dm G'

/** Flute and drums; each section takes a quarter of a minute, and bells may join in a verse. */
function marchOf(...sections: ('verse' | 'bells' | 'chorus')[]): [Sound, Sound] {
  // Joins the sections' notes in order. Every section must fill 32 beats, which is why a silent
  // bell part is written as a rest of that length.
  const each = (notes: (section: string) => Notes) => sections.map(notes).join(' ')
  const harmony = each(section => (section === 'chorus' ? marchChorus : marchHarmony))
  const beats = 32 * sections.length
  return played({
    beatsPerMinute: 128,
    beats,
    parts: [
      {
        notes: each(section => (section === 'chorus' ? marchB : marchA)),
        play: flute,
        level: 0.4,
        side: -0.15,
      },
      {
        notes: each(section => (section === 'bells' ? marchA : '-:32')),
        // Wrapped so that the bell rings for a fixed time; passed directly, it would take the
        // note's length in seconds as its ring.
        play: note => bell(note, 0.5),
        level: 0.14,
        side: 0.4,
      },
      { notes: offBeats(harmony), play: struckChord, level: 0.2, side: 0.3 },
      { notes: walkingBass(harmony), play: note => plucked(note, 0.6), level: 0.5, side: 0 },
      { notes: times(beats / 2, 'x:1 -:1'), play: bigDrum, level: 0.5, side: 0 },
      {
        notes: times(beats / 4, '-:1 x:.5 x:.5 -:1 x:.5 x:.25 x:.25'),
        play: snare,
        level: 0.13,
        side: -0.3,
      },
    ],
  })
}

/** For the castle and the relay. */
export const march = () => marchOf('verse', 'bells', 'chorus', 'bells')

/** Half as long, and in one channel. */
export function shortMarch(): [Sound] {
  const [left, right] = marchOf('bells', 'chorus')
  // Halving the sum keeps the mix within the range of the two channels.
  return [left.map((sample, k) => (sample + right[k]) / 2)]
}

const strollA = `G4:1 B4:.5 D5:.5 E5:1 D5:1 | B4:1 A4:.5 G4:.5 A4:2 | A4:1 B4:.5 D5:.5 E5:.5 G5:.5 E5:1
  | D5:1 B4:.5 A4:.5 B4:2 | G4:1 B4:.5 D5:.5 E5:1 G5:1 | E5:.5 D5:.5 B4:1 A4:1 B4:1
  | D5:.5 E5:.5 D5:.5 B4:.5 A4:1 E4:1 | G4:2 -:2`
const strollB = `E5:1 D5:.5 E5:.5 G5:1 E5:1 | D5:1 B4:.5 D5:.5 E5:2 | E5:.5 D5:.5 B4:.5 A4:.5 G4:1 A4:1
  | B4:2 A4:1 -:1 | E5:1 D5:.5 E5:.5 G5:1 A5:1 | G5:.5 E5:.5 D5:1 B4:1 D5:1
  | A4:.5 B4:.5 D5:.5 B4:.5 A4:1 D4:1 | G4:2 -:2`
const strollHarmony = 'G D C G G Em D G'
/**
 * Follows the melody's order A, B, A: 24 chords make 96 beats.
 */
const strollChords = `${strollHarmony} C G Em D C G D G ${strollHarmony}`

/** For thinking along: a marimba at walking pace. */
export const stroll = () =>
  played({
    beatsPerMinute: 126,
    beats: 96,
    parts: [
      {
        notes: [strollA, strollB, strollA].join(' '),
        play: note => marimba(note, 0.8),
        level: 0.6,
        side: -0.2,
      },
      { notes: offBeats(strollChords), play: struckChord, level: 0.14, side: 0.35 },
      { notes: walkingBass(strollChords), play: note => marimba(note, 0.9), level: 0.5, side: 0.1 },
      { notes: times(24, '-:1 x:1 -:1 x:1'), play: woodBlock, level: 0.07, side: 0.4 },
    ],
  })

/** Each chord's notes one after the other, up and down again. */
const brokenChords = (harmony: string): Notes =>
  bars(harmony, chord => [0, 2, 3, 4, 3, 2, 3, 2].map(k => `${chords[chord][k]}:.5`).join(' '))

/**
 * Sixteen chords make 64 beats. `brokenChords` leaves out the fifth at index 1, so "C" becomes C3
 * E4 G4 C5 G4 E4 G4 E4 in half beats.
 */
const lagoonChords = 'C Am F G C Em F G Am Em F C Dm F G C'
const lagoonTune = `E5:3 G5:1 | E5:2 C5:2 | A5:3 G5:1 | D5:4 | E5:3 G5:1 | B5:2 G5:2 | A5:2 F5:2 | G5:4
  | C6:3 B5:1 | G5:2 E5:2 | F5:2 A5:2 | G5:3 E5:1 | F5:2 D5:2 | C5:2 F5:2 | D5:3 B4:1 | C5:4`

/** For the fish: a calm harp under water. */
export const lagoon = () =>
  played({
    beatsPerMinute: 84,
    beats: 64,
    parts: [
      { notes: brokenChords(lagoonChords), play: note => plucked(note, 1.4), level: 0.4, side: -0.25 },
      { notes: lagoonTune, play: note => bell(note, 1.8), level: 0.25, side: 0.3 },
    ],
  })

const hopA = `G4:.5 B4:.5 D5:.5 B4:.5 G5:1 D5:1 | E5:.5 G5:.5 E5:.5 C5:.5 E5:1 -:1 | D5:.5 G5:.5 D5:.5 B4:.5 G4:1 B4:1
  | A4:.5 B4:.5 A4:.5 F#4:.5 D4:1 -:1 | G4:.5 B4:.5 D5:.5 B4:.5 G5:1 D5:1 | E5:.5 G5:.5 E5:.5 C5:.5 G5:1 E5:1
  | D5:.5 F#5:.5 A5:.5 F#5:.5 D5:1 A4:1 | G4:1 G5:1 G4:1 -:1`
/**
 * Eight chords to each pass of `hopA`, four passes, 128 beats.
 */
const hopChords = times(4, 'G C G D G C D G')

/** For the moles: a hopping banjo. */
export const hop = () =>
  played({
    beatsPerMinute: 168,
    beats: 128,
    parts: [
      { notes: times(4, hopA), play: note => plucked(note, 0.3), level: 0.55, side: -0.2 },
      {
        notes: times(2, `${times(8, '-:4')} ${hopA}`),
        // The marimba rests for eight bars and then doubles the banjo for eight, so it joins in
        // the second and fourth pass.
        play: note => marimba(note, 0.4),
        level: 0.25,
        side: 0.4,
      },
      { notes: offBeats(hopChords), play: struckChord, level: 0.16, side: 0.3 },
      { notes: walkingBass(hopChords), play: note => plucked(note, 0.5), level: 0.5, side: 0 },
      { notes: times(64, '-:1 x:1'), play: woodBlock, level: 0.08, side: -0.4 },
    ],
  })
