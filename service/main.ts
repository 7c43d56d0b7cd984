/*
 * Builds the service from its parts, starts listening, and runs as a program when started
 * directly. Users, rooms, contests and the journal exist once per start and are handed to several
 * groups of entries, so a change made through one call shows in the others. The groups are merged
 * into one table for the HTTP server, where a later group would win over an earlier one with the
 * same key.
 */
import { pathToFileURL } from 'node:url'
import { Avatars } from './accounts/Avatars.ts'
import { Codes } from './accounts/codes.ts'
import { accountEntries } from './accounts/entries.ts'
import { Preferences } from './accounts/Preferences.ts'
import { seal } from './accounts/passwords.ts'
import { studentEntries } from './accounts/student.ts'
import { Users } from './accounts/Users.ts'
import { classroomEntries } from './classroom/entries.ts'
import { SchoolClass } from './classroom/SchoolClass.ts'
import { type Clock, systemClock } from './clock.ts'
import { Contests } from './contest/Contests.ts'
import { contestEntries } from './contest/entries.ts'
import { controlEntries } from './control/entries.ts'
import { accounts, isSimulated, usualDemoPassword } from './data/people.ts'
import { rooms as usualRooms } from './data/rooms.ts'
import { findFile } from './files.ts'
import { Faults } from './http/faults.ts'
import { listen } from './http/server.ts'
import { Journal } from './Journal.ts'
import { normalPace, type Pace } from './pace.ts'
import { refusalFor } from './refused.ts'
import { Rooms } from './rooms/Rooms.ts'
import { RoomSocket } from './rooms/socket.ts'
import type { RoomPlan } from './rooms/types.ts'
import { speak } from './speech/index.ts'

export interface ServiceOptions {
  /** 0 takes a free one. */
  port: number
  /** Where the pages come from, such as "http://localhost:8080". */
  pageOrigins: readonly string[]
  /**
   * Opens every account that exists from the start.
   */
  demoPassword: string
  /**
   * The system clock unless given; tests pass one that they move by hand.
   */
  clock?: Clock
  /** Shorter times for the simulated teacher and classmates. */
  pace?: Partial<Pace>
  /** In place of the usual rooms. */
  rooms?: readonly RoomPlan[]
}

/**
 * `port` is the one really taken, which matters when 0 was asked for.
 */
export interface Service {
  port: number
  close(): Promise<void>
}

/** Starts the service that stands in for the remote one, everything in memory. */
export async function startService(options: ServiceOptions): Promise<Service> {
  const { port, demoPassword, clock = systemClock, rooms: plans = usualRooms } = options
  // As browsers write them, which leave out a usual port.
  const pageOrigins = options.pageOrigins.map(address => new URL(address).origin)
  const random = Math.random
  const pace = { ...normalPace, ...options.pace }

  const users = new Users()
  const preferences = new Preferences()
  const secret = await seal(demoPassword)
  for (const account of accounts) {
    // A copy, so that adding the account does not hand over the shared list's own object.
    users.add({ ...account }, secret)
    if (account.name !== 'empty') preferences.start(account.id)
  }

  const journal = new Journal()
  const schoolClass = new SchoolClass(users)
  // Handed on as a bare function, it would lose its `this` without the binding.
  const addCredit = schoolClass.addCredit.bind(schoolClass)
  const rooms = new Rooms(plans, { clock, random, pace, isSimulated, addCredit })
  const socket = new RoomSocket({ users, rooms, clock, journal })
  const contests = new Contests({ clock, pace, random })
  const avatars = new Avatars()
  const codes = new Codes()
  const faults = new Faults()

  const server = await listen(port, {
    pageOrigins,
    clock,
    users,
    journal,
    faults,
    socket,
    // Brings the portraits of this start into the search for files.
    findFile: path => findFile(path, avatars),
    entries: {
      ...studentEntries(schoolClass, clock),
      ...accountEntries({ users, codes, preferences, avatars, journal }),
      ...classroomEntries({ preferences, clock, random, rooms, schoolClass, journal }),
      ...contestEntries(contests, schoolClass),
      ...controlEntries({ codes, rooms, contests, journal, faults, socket }),
    },
  })
  // The voice takes two seconds to wake up; the first listening question should not wait for it.
  const letSleep = clock.after(1000, () => {
    // Nobody waits for this promise, so a failure has to be caught here or it would be an
    // unhandled rejection.
    speak({ text_put: '1' }, '').catch(error => refusalFor(error, journal))
  })
  return {
    port: server.port,
    async close() {
      // Timers go first, so nothing new starts during the shutdown; sockets are dropped before the
      // server closes, because Node's server waits for open connections.
      letSleep()
      rooms.stop()
      socket.drop()
      await server.close()
    },
  }
}

// True only when this module is the program that was started, not when a test imports it.
if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) {
  const demoPassword = process.env.DEMO_PASSWORD || usualDemoPassword
  // To a browser these two names are different origins, so both are listed.
  const pageOrigins = ['localhost', '127.0.0.1'].map(host => `http://${host}:${process.env.PORT || 8080}`)
  // An unset, unreadable or zero SERVICE_PORT falls back to 8090.
  const { port } = await startService({
    port: Number(process.env.SERVICE_PORT) || 8090,
    pageOrigins,
    demoPassword,
  })
  console.log(`Service: http://127.0.0.1:${port}/demo/  (demo, password ${demoPassword})`)
}
