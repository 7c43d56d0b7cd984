/*
 * Checks that six effects lose less than 8 in loudness when two 500 Hz high-pass filters in a row
 * take away their deep tones; hum is wrapped because it needs a length.
 */
import { expect, it } from 'vitest'
import { filtered, highPass } from '../../service/speech/filters.ts'
import { loudness } from '../../service/speech/loudness.ts'
import { bigClock, bite, dullKnock, fallingNotes, hum, thump } from './effects.ts'
import { rate } from './mp3.ts'

it.each(Object.entries({ bigClock, bite, dullKnock, fallingNotes, hum: () => hum(0.45), thump }))(
  '%s is still heard from a speaker without deep tones',
  (_, effect) => {
    const whole = effect()
    const onPhone = filtered(whole, highPass(rate, 500), highPass(rate, 500))
    expect(loudness(onPhone, rate)).toBeGreaterThan(loudness(whole, rate) - 8)
  },
)
