import { lowPass } from '../../service/speech/filters.ts'
import { type Pace, say } from '../../service/speech/voice.ts'
import { mixed, type Sound, through } from './synth.ts'

/** The project's voice, brought from its own sampling rate to the double one of all other sounds. */
export async function word(text: string, pace?: Pace): Promise<Sound> {
  const samples = await say(text, 'cmn', pace)
  const spread = new Float32Array(samples.length * 2)
  samples.forEach((sample, i) => {
    spread[i * 2] = sample * 2
  })
  const below = (q: number) => (rate: number) => lowPass(rate, 9000, q)
  return through(spread, below(0.52), below(0.71), below(1.93))
}

/** A short tune that goes over into a few kind words. */
export const told = async (tune: Sound, text: string, from: number): Promise<Sound> =>
  mixed([0, tune, 0.35], [from, await word(text)])
