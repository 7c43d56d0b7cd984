import { failureReports } from '#shared/failureReports'
import { utilBasics } from '#shared/utilBasics'
import { GApi } from '../GApi/GApi.ts'

export { UtilUrl } from '#shared/utilBasics'

export const Util = {
  ...utilBasics,
  ...failureReports(GApi),

  /** In place; every order is as likely as any other. */
  shuffleArray<Item>(list: Item[]): Item[] {
    for (let last = list.length - 1; last > 0; last--) {
      const other = utilBasics.randomInt(last)
      ;[list[other], list[last]] = [list[last], list[other]]
    }
    return list
  },
}
