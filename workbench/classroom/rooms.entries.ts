/*
 * Shows the waiting rooms and the practice page. The entries made with room() open the whole page
 * with a room number, so that the workbench's service plays the room; those made with scene() put
 * a ReadyRoom on the stage with invented players, for team sizes and scores that are easier to set
 * directly.
 */
import { boats, twoTeams } from '../../service/rooms/kinds.ts'
import { after, group, type Query } from '../entry.ts'
import { classroomPage, classroomScene } from '../hosts/classroom.ts'
import { order } from '../hosts/service.ts'

/** The classmates are on their way in by then. */
const room = (title: string, roomId: number, query?: Query) =>
  after(
    2500,
    classroomPage(title, { query: { roomId, ...query }, buttons: { 'Cut the line': () => order('drop') } }),
  )

/**
 * The callback gets the stage module, which is imported when the scene opens and not with the
 * list.
 */
const scene = (title: string, settle: number, play: (rooms: typeof import('./roomsStage.ts')) => unknown) =>
  after(
    settle,
    classroomScene(title, async () => play(await import('./roomsStage.ts'))),
  )

/**
 * What a host app would hand over: five additions, with the name of the room and of the student.
 */
const practice = {
  roomName: '心算三项 低年级组',
  userName: '林小满',
  parts: [
    {
      qparams: { from: 'custom', type: 'plus', qcount: 5, place1: 3 },
      templates: { group: 'watch', id: 'watch', speed: -1 },
    },
  ],
}

export default group('Classroom: rooms', {
  timed: room('Everybody for themselves, timed', 1001),
  lives: room('Untimed, five lives', 1002),
  twoTeams: room('Two teams', 1004),
  fourTeams: room('Four teams', 1005),
  noRound: room('No round yet', 1021),
  contest: room('A contest that has not begun', 1021, { matchId: 133 }),
  tooOld: room('The app is too old for the room', 1023),
  noMember: classroomPage('Not a member of the room', { user: 'empty', query: { roomId: 1001 } }),
  practice: classroomPage('A practice', {
    query: { mode: 'test', demokey: 'p-133-22-1' },
    // The parameters travel as a JSON string, not as an object.
    handOver: host => host.post('setGameParam', JSON.stringify(practice)),
  }),
  sparePractice: classroomPage('A practice without parameters', {
    query: { mode: 'test' },
    // Session storage outlives a reload, so parameters left by the practice scene have to go
    // before the page starts, or this one would find them.
    before: () => sessionStorage.removeItem('vorpexGameParam'),
  }),
  seven: scene('Seven players', 2000, ({ openRoom }) => openRoom(7)),
  largeTeams: scene('Two teams of twelve', 2500, ({ openRoom }) => openRoom(24, twoTeams(3).game)),
  threeTeams: scene('Three teams: full, and one too many', 2500, ({ openRoom }) =>
    openRoom(22, boats(3, 3).game),
  ),
  tenTeams: scene('Ten teams', 2500, ({ openRoom }) => openRoom(36, boats(10, 3).game)),
  levelUp: scene('Points that earn a new title', 3600, ({ comeBack }) => comeBack(1900, 150)),
  topLevel: scene('Points that earn the last title', 3600, ({ comeBack }) => comeBack(159_000, 3000)),
  pointsLost: scene('Points taken away', 1500, ({ comeBack }) => comeBack(1900, -150)),
})
