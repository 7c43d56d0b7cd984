import type { ClassroomOptions } from '../hosts/classroom.ts'

/** What a teacher's app has for running a room. */
export const teacherButtons: ClassroomOptions['buttons'] = {
  'New round': host => host.post('createRound'),
  Start: host => host.post('startRound'),
  End: host => host.post('terminateRound'),
}
