import type { LocationQuery } from 'vue-router'
import { randomInt } from '#common/numbers'
import { numberOf, textOf } from '#common/read'
import { persistentData } from '#common/storage'
import { stringify } from '#common/url'
import { app } from '../../core/app.ts'
import { vorpexBsInfo } from '../../core/catalogue.ts'
import { useHomework, useUser } from '../../core/store/index.ts'

/** What the address of the exam host names: a room, or the key of a practice, and perhaps their contest. */
export interface GameChoice {
  roomId: string
  demokey: string | undefined
  matchId: string | undefined
}

export function readChoice({ roomId, demokey, matchId }: LocationQuery): GameChoice {
  return {
    roomId: textOf(roomId),
    demokey: textOf(demokey) || undefined,
    matchId: textOf(matchId) || undefined,
  }
}

export const classroomAddress = ({ roomId, demokey, matchId }: GameChoice): string =>
  stringify(`${app.static}game/vorpexExam/index.html`, {
    runEnv: app.runEnv === 'dev' ? 'dev' : undefined,
    platform: app.platform,
    role: 'student',
    roomId,
    userId: useUser().userId,
    appfrom: 'norvel',
    demokey,
    mode: demokey && 'test',
    useHtml: 'T',
    matchId,
    // No copy of the page from an earlier time.
    r: randomInt(9_999_999_999),
  })

/** What the classroom page starts with. */
export const startRecord = ({ matchId }: GameChoice) => ({
  chapterName: ' ',
  html5Audio: useHomework().html5Audio ? 1 : 0,
  userId: useUser().userId,
  speedConfig: speedPresets(numberOf(matchId)),
})

/** The speeds of a contest that has its own. */
export const presetOf = (id: number) => vorpexBsInfo.find(({ matchId }) => matchId === id)?.speedConfig

/** The speeds that the student has chosen, as JSON text; a contest with speeds of its own keeps them apart. */
function speedPresets(matchId: number): string {
  const preset = presetOf(matchId)
  if (!preset) return persistentData.get('speedConfig') ?? ''
  return persistentData.get(`speedConfig-${matchId}`) || JSON.stringify(preset)
}
