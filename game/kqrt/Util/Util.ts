/*
 * Joins shared helpers into one object, with failure reports going through `GApi`; later members
 * win.
 */
import { shuffle } from '#common/random'
import { failureReports } from '#shared/failureReports'
import { utilBasics } from '#shared/utilBasics'
import { GApi } from '../GApi/GApi.ts'

export { UtilUrl } from '#shared/utilBasics'

export const Util = {
  ...utilBasics,
  ...failureReports(GApi),

  shuffleArray: shuffle,
}
