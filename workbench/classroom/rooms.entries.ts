import { after, group } from '../entry.ts'
import { classroomPage } from '../hosts/classroom.ts'

/** The classmates are on their way in by then. */
const room = (title: string, roomId: number) => after(2500, classroomPage(title, { query: { roomId } }))

export default group('Classroom: rooms', {
  timed: room('Everybody for themselves, timed', 1001),
  lives: room('Untimed, five lives', 1002),
  twoTeams: room('Two teams', 1004),
  fourTeams: room('Four teams', 1005),
  noRound: room('No round yet', 1021),
})
