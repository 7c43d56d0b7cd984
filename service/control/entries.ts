import type { Codes } from '../accounts/codes.ts'
import type { Contests } from '../contest/Contests.ts'
import type { Entries, Fields } from '../http/call.ts'
import { type FaultKind, type Faults, faultKinds, hosts } from '../http/faults.ts'
import type { Journal } from '../Journal.ts'
import { Refused } from '../refused.ts'
import type { Rooms } from '../rooms/Rooms.ts'
import { ranking } from '../rooms/round.ts'
import type { RoomSocket } from '../rooms/socket.ts'

export interface ControlWorld {
  codes: Codes
  rooms: Rooms
  contests: Contests
  journal: Journal
  faults: Faults
  socket: RoomSocket
}

/** What the control page's buttons do to a round. */
const roundCommands = { create: 'create', start: 'start', end: 'warn' } as const

/** The control page's own calls; tests use them as plain requests. */
export function controlEntries({ codes, rooms, contests, journal, faults, socket }: ControlWorld): Entries {
  return {
    'GET demo/state': () => ({
      codes: codes.list(),
      rooms: rooms.all().map(({ plan, round, online }) => ({
        id: plan.id,
        title: plan.title,
        members: plan.members.length,
        online: online.size,
        round: round?.number ?? 0,
        status: round?.status ?? '',
        leader: round && ranking(round)[0],
      })),
      timetables: contests.timetables(),
      journal: journal.list(),
      faults: faults.list(),
      down: [...faults.down],
    }),

    /** `kind` for the next `times` calls whose path begins with `path`; a slow one takes `delay` ms. */
    'POST demo/fault'({ fields: { kind, path = '', times = '1', delay = '3000' } }) {
      if (!isFaultKind(kind)) throw new Refused(`kind is one of ${faultKinds.join(', ')}`)
      faults.order({ kind, path, times: Number(times) || 1, delay: kind === 'slow' ? Number(delay) || 0 : 0 })
      return {}
    },

    /** `host` "main", "overseas" or "third"; `down` "true" or "false". */
    'POST demo/host'({ fields: { host = '', down } }) {
      if (!Object.values(hosts).includes(host)) throw new Refused('host is main, overseas or third')
      if (down === 'false') faults.down.delete(host)
      else {
        faults.down.add(host)
        socket.drop()
      }
      return {}
    },

    /** Everything works again. */
    'POST demo/repair'() {
      faults.clear()
      return {}
    },

    /** Cuts the room connections of `userId`, or of everybody. */
    'POST demo/drop'({ fields: { userId } }) {
      socket.drop(userId ? Number(userId) : undefined)
      return {}
    },

    /** `action` "create", "start" or "end" in the room `roomId`. */
    'POST demo/round'({ fields }) {
      rooms.get(Number(fields.roomId)).command(commandFrom(fields))
      return {}
    },
  }
}

const isFaultKind = (kind = ''): kind is FaultKind => faultKinds.some(other => other === kind)

function commandFrom({ action = '' }: Fields) {
  if (action === 'create' || action === 'start' || action === 'end') return roundCommands[action]
  throw new Refused('action is create, start or end')
}
