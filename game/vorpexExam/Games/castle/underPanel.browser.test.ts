/*
 * Checks in a real browser that the question panel's keypad doesn't cover the player's role, at
 * three stage widths. Each case opens a fresh castle fight through the same messages that the
 * service would send, then compares positions in stage pixels.
 */
import { afterAll, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { pathIds, rolePoints } from '#common/castle/paths'
import { stage } from '#stage'
import { playCastle, tell } from '../../../../workbench/classroom/duelStage.ts'
import { Castle } from '../Castle.ts'
import { useDuelStage } from '../testing.ts'

const { pass } = useDuelStage()
afterAll(() => page.viewport(1920, 1080))

/** The fight has begun, with the own role on this point. */
async function open(width: number, pathId: number, pointId: number) {
  await page.viewport(width, 1080)
  // The stage follows the viewport with a delay, and the board must be laid out at the new width.
  await expect.poll(() => stage.width, { timeout: 30_000 }).toBe(width)
  const { game, exam } = await playCastle({ classmates: 0, pathId })
  game.stop()
  tell('SERVER_GAME_SELECT_ROLE', { userId: 7, roleId: 3, pointId })
  tell('SERVER_GAME_START', {})
  await pass(600)
  const board = exam.gameTemplate
  const panel = board instanceof Castle && board.getGameAction()
  if (!(board instanceof Castle) || !panel) throw new Error('The exam plays no castle game')
  // Scene x to stage x, so the camera's shift and scale are counted in.
  const onStage = (x: number) => board.gameBox.toStage({ x, y: 0 }).x
  return { board, panel, onStage, exam }
}

test.each([1440, 1920, 2340])(
  'on a stage %i wide the own role stands clear of the keypad, and the scene moves only if it must',
  async width => {
    for (const pathId of pathIds) {
      const points = rolePoints(pathId)
      const x = Math.max(...points.map(point => point.x))
      // The point furthest right is the one nearest the keypad; point ids count from 1, indices
      // from 0.
      const { panel, onStage, exam } = await open(width, pathId, 1 + points.findIndex(point => point.x === x))
      expect(panel.keyboardBounds.x - onStage(x)).toBeGreaterThan(80)
      exam.destroy()
    }
    const { board, panel, onStage } = await open(width, 1, 5)
    // This point is clear without help, so the camera must not have shifted.
    expect(board.gameBox.x).toBe(0)
    // A drag brings all of the road out from under the keypad.
    board.gameBox.set(board.clampViewPosition(-9000, 0))
    // -9000 is far beyond the limit, so the clamp yields the leftmost position a drag can reach.
    expect(onStage(board.getMonsterSpawnPoint().x)).toBeLessThan(panel.keyboardBounds.x)
  },
)
