/*
 * Shows the relay race at chosen moments: the countdown, the running race, a level, the rest after
 * it, and the teacher's view. Most scenes hand their options to playRelay; the role travels in the
 * page's query, since the round state takes the viewer from there.
 */
import { after, group } from '../entry.ts'
import { classroomPage, classroomScene } from '../hosts/classroom.ts'
import type { DuelOptions } from './duelStage.ts'
import { levelBlocks, twoLevels } from './roundsFixtures.ts'

const scene = (title: string, options: DuelOptions, role = 'student') =>
  classroomScene(title, async () => (await import('./duelStage.ts')).playRelay(options), { query: { role } })

const { mode, levelSettings } = twoLevels
/**
 * The start is moved back by so many seconds: 10 lands inside the first level, 38 in the rest
 * before the second. The constant type keeps 'relay' a literal, as the settings demand.
 */
const inLevels = (begun: number) =>
  ({ isRunning: true, begun, blocks: levelBlocks, game: { gameType: 'relay', mode, levelSettings } }) as const

/** The layouts that no game puts on screen. */
async function showSpareParts(): Promise<void> {
  const [{ stage }, { playRelay }, { RelayProgress }, { GameKeyBoardRowUI }] = await Promise.all([
    import('#stage'),
    import('./duelStage.ts'),
    import('../../game/vorpexExam/Games/relay/RelayProgress.ts'),
    import('../../game/vorpexExam/ui/duel/keypads.ts'),
  ])
  ;(await playRelay()).destroy()
  // The race was opened for what it loads and sets up, then destroyed, so these two parts stand
  // alone on the stage.
  stage.addChild(new RelayProgress({ playerMotion: new Map() })).set({ x: 200, y: 150 })
  stage.addChild(new GameKeyBoardRowUI()).set({ centerX: 0, bottom: 0 })
}

export default group('Classroom: relay race', {
  countdown: after(700, scene('Three, two, one', {})),
  race: after(7000, scene('The race', { isRunning: true })),
  fullClass: after(4000, scene('Twenty runners', { isRunning: true, classmates: 19 })),
  level: after(1500, scene('A race in levels', inLevels(10))),
  rest: after(1500, scene('The rest between two levels', inLevels(38))),
  teacher: after(7000, scene('As the teacher sees it', { isRunning: true }, 'teacher')),
  spareParts: classroomScene('Pins on the small track; keypad in two rows', showSpareParts),
  room: after(2500, classroomPage('Room 1006', { query: { roomId: 1006 } })),
})
