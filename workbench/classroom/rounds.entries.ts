/*
 * Shows rounds with levels, two teams or boats: their start, their course and their end. Each
 * scene opens a round with openRound, then lets the players answer over time with letAnswer or
 * closes it at once with closeRound. Some reach into the exam themselves to bring about a moment
 * that would otherwise take long. Room settings come from the service's own kinds, spread into new
 * objects where a scene changes them.
 */
import { boats, timed, twoTeams } from '../../service/rooms/kinds.ts'
import { after, group, type Query } from '../entry.ts'
import { classroomPage, classroomScene } from '../hosts/classroom.ts'
import { levelBlocks, sums, twoLevels } from './roundsFixtures.ts'

type Rounds = typeof import('./roundsStage.ts')

/**
 * The query carries the role, so that the same scene can be seen with a teacher's eyes; without
 * one the page keeps its usual viewer.
 */
const round = (title: string, settle: number, play: (rounds: Rounds) => unknown, query?: Query) =>
  after(
    settle,
    classroomScene(title, async () => play(await import('./roundsStage.ts')), { query }),
  )

const teacher = { role: 'teacher' }
const { mode, levelSettings } = twoLevels
const tug = twoTeams(3).game
/**
 * Two blocks of thirty sums, for levels 1 and 2, with 12 seconds to read and 9 to write.
 */
const timedSums = [1, 2].map(levelIndex => sums(30, { levelIndex, readTimes: 12_000, writeTimes: 9000 }))
const untimedTug = { ...tug, timeLimitMode: false }
/**
 * With two teams, even ids share the viewer's team, whichever it is: openRound puts 3001 in the
 * other team and 3002 in the viewer's. Ids below 3000 in the closing scenes mean the student,
 * since classmates start at 3001.
 */
const ofFirstTeam = (id: number) => id % 2 === 0

/**
 * The number after each title is how long the scene settles. Where answers come in over time, a
 * lower second argument of letAnswer makes the players quicker: the crowd of 200 gets 400, the two
 * teams 1500.
 */
export default group('Classroom: levels and teams', {
  levelRoom: after(2500, classroomPage('A room with two levels', { query: { roomId: 1003 } })),
  notice: round('The notice before a level', 0, ({ openRound }) =>
    openRound(twoLevels, { blocks: levelBlocks, isRunning: false }),
  ),
  level: round('A level with its own time', 1500, ({ openRound, letAnswer }) =>
    letAnswer(openRound(twoLevels, { blocks: levelBlocks }), 3000),
  ),
  rest: round('The rest between two levels', 4000, ({ openRound }) => {
    const exam = openRound(twoLevels, { blocks: levelBlocks })
    // Without a delay this still runs after the current task, when openRound has returned and the
    // exam is on the stage.
    setTimeout(() => exam.nextTemplate())
  }),
  tug: round('Two teams at one bar', 4000, ({ openRound, letAnswer }) =>
    letAnswer(openRound({ ...tug, lifeCount: 5 }), 1500),
  ),
  tugLight: round('The light of a right answer', 1500, ({ openRound }) => {
    const exam = openRound(tug, { team: 2 })
    // Repeated, because a single light would be gone before anyone looks.
    setInterval(() => exam.createLightStreamFromKeyboard(), 1200)
  }),
  tugTimes: round('Two teams, with time for each question and level', 1500, ({ openRound }) =>
    openRound({ ...tug, mode, levelSettings, lifeCount: 5 }, { blocks: timedSums }),
  ),
  lastLife: round('The last life is gone', 1500, ({ openRound }) => {
    // With one life, the first wrong answer ends the student's part in the round.
    const exam = openRound({ ...tug, lifeCount: 1 })
    // The answer is given through the view, as if typed, and nothing happens if the view has no
    // confirm.
    setTimeout(() => exam.view?.confirm?.('0'), 800)
  }),
  boats: round('Four boats', 4000, ({ openRound, letAnswer }) =>
    letAnswer(openRound(boats(4, 3).game), 1200),
  ),
  boatTimes: round('Four boats, with time for each question and level', 1500, ({ openRound, letAnswer }) =>
    letAnswer(
      openRound({ ...boats(4, 3).game, mode, levelSettings, lifeCount: 5 }, { blocks: timedSums }),
      1200,
    ),
  ),
  tenBoats: round('Ten boats, 200 players', 5000, ({ openRound, letAnswer }) =>
    letAnswer(openRound(boats(10, 3).game, { classmates: 199, team: 7 }), 400),
  ),
  boatFinish: round('The boats pass the lighthouse', 1400, ({ openRound, closeRound }) =>
    closeRound(openRound(boats(4, 3).game), 4),
  ),
  endWon: round('The own team has won', 2000, ({ openRound, closeRound }) =>
    closeRound(openRound(untimedTug), 20, id => (id < 3000 || ofFirstTeam(id) ? 0.95 : 0.5)),
  ),
  endLost: round('The own team has lost', 2000, ({ openRound, closeRound }) =>
    closeRound(openRound(tug, { team: 2 }), 20, id => (id < 3000 ? 0 : ofFirstTeam(id) ? 0.5 : 0.95)),
  ),
  endTeacher: round(
    'Two teams, for the teacher',
    2000,
    ({ openRound, closeRound }) => closeRound(openRound(tug, { classmates: 1 }), 20),
    teacher,
  ),
  endBoats: round('The ranking of the boats', 5000, ({ openRound, closeRound }) =>
    closeRound(openRound(boats(10, 3).game, { classmates: 29 }), 20),
  ),
  endCastle: round(
    'The ranking of the castle',
    1500,
    ({ closeCastle }) => closeCastle(timed(5, { gameType: 'castle' }).game),
    teacher,
  ),
})
