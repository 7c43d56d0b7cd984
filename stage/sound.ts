/** Sound without the renderer: pages without a stage use this alone. */
export { audio } from './sound/audio.ts'
export { effects, music } from './sound/effects.ts'
export { FrequentSound } from './sound/frequentSound.ts'
export { Sound, type SoundOptions, type SoundState } from './sound/sound.ts'
