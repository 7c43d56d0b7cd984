import { numberOf, textOf } from '../read.ts'

/** A room as the home screen lists it, and how each member is read. */
const members = {
  roomId: numberOf,
  title: textOf,
  /** Names the room when it has no title. */
  vxTeacherId: textOf,
  /** Students in the room, and of the room. */
  joinCount: numberOf,
  studentCount: numberOf,
  /** Number of teams, spelled as on the wire. */
  grouopCount: numberOf,
  /** Lowest app version that may join; empty for any. */
  v: textOf,
}

export type RoomEntry = { [Name in keyof typeof members]: ReturnType<(typeof members)[Name]> }

export const readRoomEntry = (value: Readonly<Record<string, unknown>>): RoomEntry =>
  Object.fromEntries(Object.entries(members).map(([name, read]) => [name, read(value[name])])) as RoomEntry
