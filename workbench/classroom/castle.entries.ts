/*
 * Workbench entries for the castle defence: scenes that `playCastle` sets up from options, and
 * rooms opened as classroom pages by their number. The catalogue collects the default export and
 * forms each id from this file's path and the entry's key, as in "classroom/castle/path1", so
 * renaming a key changes the id by which an entry is opened.
 */
import { after, group } from '../entry.ts'
import { classroomPage, classroomScene } from '../hosts/classroom.ts'
import type { CastleOptions } from './duelStage.ts'
import { levelBlocks, twoLevels } from './roundsFixtures.ts'
import { teacherButtons } from './teacherButtons.ts'

/**
 * The stage is imported inside the function, so that listing the entries doesn't load it.
 */
const scene = (title: string, options: CastleOptions, role = 'student') =>
  after(
    2500,
    classroomScene(title, async () => (await import('./duelStage.ts')).playCastle(options), {
      query: { role },
    }),
  )

/**
 * Shared by the scenes of a running fight; what follows the spread wins, so `fullClass` has 19
 * classmates instead of 6.
 */
const fight = { isRunning: true, lasted: 56, classmates: 6 }
const { mode, levelSettings } = twoLevels
const inLevels = { blocks: levelBlocks, game: { gameType: 'castle', mode, levelSettings } } as const
/**
 * One number picks both path and role: `path(3)` plays role 3 on path 3.
 */
const path = (pathId: number) => scene(`The fight on path ${pathId}`, { ...fight, pathId, roleId: pathId })
const room = (roomId: number) => after(2500, classroomPage(`Room ${roomId}`, { query: { roomId } }))

export default group('Classroom: castle defence', {
  choice: scene('Choosing a place and a role', {}),
  choiceTeacher: scene('The choice, as the teacher sees it', { pathId: 3 }, 'teacher'),
  path1: path(1),
  path2: path(2),
  path3: path(3),
  path4: path(4),
  path5: path(5),
  lives: scene('Two lives: answer wrong twice', { ...fight, lives: 2 }),
  level: scene('The fight in levels', { ...fight, ...inLevels, begun: 10 }),
  fullClass: scene('Twenty defenders', { ...fight, pathId: 4, classmates: 19, lasted: 100 }),
  teacher: scene('The fight, as the teacher sees it', { ...fight, pathId: 2 }, 'teacher'),
  room1011: room(1011),
  room1012: room(1012),
  room1013: room(1013),
  room1014: room(1014),
  room1015: room(1015),
  roomTeacher: after(
    2500,
    classroomPage('The teacher runs room 1012', {
      user: 'teacher',
      query: { role: 'teacher', roomId: 1012 },
      buttons: teacherButtons,
    }),
  ),
})
