import { pool } from '#stage'
import { clearTween } from '../../Util/tween.ts'
import { Abacus } from './Abacus.ts'

export const takeAbacus = (isOnDark = false): Abacus =>
  pool.take('abacus', () => new Abacus()).set({ x: 0, y: 0, alpha: 1, visible: true, isOnDark })

/** Takes them off the screen and out of the list, for the next question. */
export function recycle(abacuses: Abacus[]): void {
  for (const abacus of abacuses.splice(0)) {
    clearTween(abacus)
    abacus.clear()
    abacus.hitRect = undefined
    pool.give('abacus', abacus.removeSelf().offAll())
  }
}

/** How large a question wants its beads. */
export const sizeFactor = (beadSize: unknown): number =>
  beadSize === 'medium' ? 0.8 : beadSize === 'small' ? 0.6 : 1
