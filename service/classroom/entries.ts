/*
 * Builds the table of handlers, keyed by method and path, that answers the pages' calls about the
 * class, its rooms, practice sets, questions and speech. Handlers wrapped in signedIn receive the
 * user as a second argument and choose by his id what he sees; the speech call takes a user only
 * if there is one, for his listening settings. The table keeps no state itself: what lasts lives
 * in the objects of ClassroomWorld.
 */
import type { Preferences } from '../accounts/Preferences.ts'
import type { Clock } from '../clock.ts'
import { catalogs } from '../data/catalog.ts'
import { practiceSets } from '../data/practiceSets.ts'
import { grownUpQuestions, standards } from '../data/preferences.ts'
import { type Entries, signedIn } from '../http/call.ts'
import type { Journal } from '../Journal.ts'
import { makeQuestions } from '../questions/generator.ts'
import type { Random } from '../random.ts'
import { Refused } from '../refused.ts'
import { roomDetail, roomSummary } from '../rooms/detail.ts'
import type { Rooms } from '../rooms/Rooms.ts'
import { speak } from '../speech/index.ts'
import type { SchoolClass } from './SchoolClass.ts'

export interface ClassroomWorld {
  preferences: Preferences
  clock: Clock
  random: Random
  rooms: Rooms
  schoolClass: SchoolClass
  journal: Journal
}

/** Clips are named on the first host whichever the page has called; it turns to the others when one fails. */
const firstSpeechHost = (origin: string): string =>
  `${origin.replace(/\/\/(localhost|\[::1\])/, '//127.0.0.1')}/`

/** What the pages ask about classes, rooms and questions. */
export function classroomEntries({
  preferences,
  clock,
  random,
  rooms,
  schoolClass,
  journal,
}: ClassroomWorld): Entries {
  return {
    'POST vorpex/class/getStudentClass': signedIn(({ origin }, user) => ({
      payload: schoolClass.has(user.id) ? [schoolClass.record(origin)] : [],
    })),

    'GET vorpex/pkRoom/getStudentSimplePkRoomList': signedIn((_, user) => ({
      payload: rooms
        .all()
        .filter(({ plan }) => plan.members.includes(user.id))
        .map(roomSummary),
    })),

    'GET vorpex/pkRoom/getPkRoomDetail': signedIn(({ fields }, user) => {
      const room = rooms.get(Number(fields.id))
      const { members, teacherId } = room.plan
      // A room's detail is for its members and its teacher. The check comes before `looked`, so a
      // refused user is not noted as having looked.
      if (!members.includes(user.id) && teacherId !== user.id) throw new Refused('该玩家不在房间')
      room.looked(user.id)
      return { payload: roomDetail(room, schoolClass, clock.now()) }
    }),

    'GET vorpex/param/listParam': signedIn(({ fields: { vxSchoolId, pageNum = 1, pageSize = 10 } }) => {
      // Pages count from 1: page 2 of size 10 begins at index 10 and takes the sets 10 to 19. A
      // page past the end gives an empty list. The size must go through Number before the sum
      // below, as adding text would join the digits.
      const first = (Number(pageNum) - 1) * Number(pageSize)
      const sets = practiceSets.filter(set => set.vxSchoolId === Number(vxSchoolId))
      return { payload: { records: sets.slice(first, first + Number(pageSize)) } }
    }),

    'POST tvabacus/level_questions': signedIn(({ fields }) => ({ questions: makeQuestions(fields, random) })),

    'POST tvabacus/online_tts': ({ fields, user, origin }) =>
      speak(fields, firstSpeechHost(origin), user && preferences.get(user.id, 'user-listen-config')),

    'GET brisol/abacus_versions': signedIn(({ fields: { from = '' } }) => ({
      abacusVersions: Object.hasOwn(standards, from) ? standards[from] : [],
    })),

    'GET kqrt/config/getByName': signedIn(() => ({
      payload: { configValue: JSON.stringify({ html5AudioUserIds: [] }) },
    })),

    'GET brisol/catalog': signedIn(() => ({ catalogs })),

    'GET data/verifyQuestions.json': () => ({ questions: grownUpQuestions }),
    'GET brisol/config/': () => ({}),
    'GET vxstudent/hot_push_show': () => ({ show: 'F' }),

    'POST kqrt/clientLog/add'({ fields: { key = '', content = '' } }) {
      // Both parts default to empty text, so a report that lacks one still leaves a line in the
      // journal.
      journal.note(`Page: ${key} ${content}`)
      return {}
    },
  }
}
