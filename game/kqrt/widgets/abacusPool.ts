import { pool } from '#stage'
import { Abacus } from './Abacus.ts'

export const takeAbacus = (): Abacus => pool.take('abacus', () => new Abacus()).set({ x: 0, y: 0 })

/** Takes them off the screen and out of the list, for the next question. */
export function recycle(abacuses: Abacus[]): void {
  for (const abacus of abacuses.splice(0)) {
    abacus.clear()
    abacus.hitRect = undefined
    pool.give('abacus', abacus.removeSelf().offAll())
  }
}
