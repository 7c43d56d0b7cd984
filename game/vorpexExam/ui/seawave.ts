/** The layouts of the boat race. */
export { boatUI, seaWaveProgressUI } from './teamBars.ts'
