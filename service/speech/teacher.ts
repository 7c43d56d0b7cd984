import { filtered, highPass, highShelf } from './filters.ts'
import { levelled, trimmed } from './loudness.ts'

/**
 * The voice that children hear: a friendly woman. The wide pitch range makes the tones of Chinese plain, the wide
 * and low formants take the buzz away, a little breath and flutter keep long vowels alive.
 */
export const teacher = `language variant
name teacher
gender female
pitch 150 400
flutter 3
roughness 0
formant 0 110 80 150
formant 1 105 90 140
formant 2 105 80 140
formant 3 105 75 140
formant 4 105 75 140
formant 5 105 75 140
formant 6 105 70 140
formant 7 105 70 140
formant 8 105 70 140
breath 0 2 3 3 3 3 3 2
consonants 230 150
`

export const voiceRate = 22050
const voiceLoudness = -14

/** Gives the raw voice a natural balance of deep and high tones, one loudness, and no silence around it. */
export function polished(raw: Float32Array): Float32Array {
  const warm = filtered(
    raw,
    highPass(voiceRate, 90),
    highShelf(voiceRate, 850, -5),
    highShelf(voiceRate, 6000, -4),
  )
  const words = trimmed(warm, voiceRate)
  // Signs that nobody can say are a moment of silence: players refuse a file without any sound.
  if (words.length === 0) return new Float32Array(voiceRate / 10)
  return levelled(words, voiceRate, voiceLoudness)
}
