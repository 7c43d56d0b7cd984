import { afterEach, beforeAll, vi } from 'vitest'
import { stage, startStage } from '#stage'
import { holdTime } from '#stage/testing'
import { GApi } from '../GApi/GApi.ts'
import { SApi } from '../SApi/SApi.ts'
import { fillRanking } from '../state/ranking.ts'
import { $_RANK, $_USER } from '../state/round.ts'
import { clearCastleSkillCDStorage } from '../state/skillStorage.ts'

/** Sets a test file up for duel games without a room; time passes only by the returned function. */
export function useDuelStage() {
  const pass = holdTime()
  const posted = vi.spyOn(GApi, 'post').mockResolvedValue(undefined)
  const cloud = vi.spyOn(SApi, 'get_shared_val').mockRejectedValue('none')

  beforeAll(async () => {
    // Pictures and sounds lie beside the page.
    document.head.append(Object.assign(document.createElement('base'), { href: '/game/vorpexExam/' }))
    await startStage({ background: '#0a1f34', renderScale: 0.1 })
    Object.assign($_USER, { id: 7 })
    // Without sounds only the held clock moves the game on.
    Object.assign($_RANK, { viewPoint: 'student', mode: 'pro', musicSettings: { student: { mute: true } } })
  })
  afterEach(() => {
    stage.destroyChildren()
    fillRanking([])
    clearCastleSkillCDStorage()
    posted.mockClear()
    Object.assign($_RANK, { viewPoint: 'student' })
  })
  return { pass, posted, cloud }
}
