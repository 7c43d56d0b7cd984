import type { RoomEntry } from '#common/wire/roomEntry'
import { type Contest, entryRoom } from '../../core/catalogue.ts'

/** A room as the home screen lists it. */
export interface ListedRoom extends RoomEntry {
  /** Short name of the contest that the room belongs to; empty for a room of the class. */
  keyWord: string
  matchId?: number
  /** The contest has not started yet. */
  hide: boolean
}

/** The rooms in the order of the screen, contest rooms first, and every contest with whether they open it to the student. */
export function listRooms(
  rooms: readonly RoomEntry[],
  contests: readonly Contest[],
  now: number,
): { rooms: ListedRoom[]; contests: Contest[] } {
  const holds = (contest: Contest, { roomId }: RoomEntry) => contest.rooms.some(({ id }) => id === roomId)
  const listed = rooms
    .filter(({ roomId }) => roomId !== entryRoom.roomId)
    .map((room): ListedRoom => {
      const contest = contests.findLast(one => holds(one, room))
      if (!contest) return { ...room, keyWord: '', hide: false }
      const { shortTitle: keyWord, matchId, time } = contest
      return { ...room, keyWord, matchId, hide: now < time }
    })
  const hasEntry = rooms.some(({ roomId }) => roomId === entryRoom.roomId)
  return {
    rooms: listed.sort((a, b) => b.keyWord.length - a.keyWord.length),
    contests: contests.map(contest => ({
      ...contest,
      show: rooms.some(room => holds(contest, room)) || (hasEntry && contest.matchId === entryRoom.matchId),
    })),
  }
}
