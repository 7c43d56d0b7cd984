/*
 * Builds a waiting room on the stage and plays its server. Calls that would load the room, connect
 * or report readiness are replaced on the shared SApi and wsManager objects, and players then
 * arrive by timers through the room's own socket handler. The replacements must be in place before
 * the ReadyRoom is created.
 */
import { scoreTitleForUser } from '#common/titles'
import { readRoomDetail } from '#common/wire/room'
import type { GameSettings } from '#common/wire/settings'
import { stage, timers } from '#stage'
import { ReadyRoom } from '../../game/vorpexExam/room/ReadyRoom.ts'
import { SApi } from '../../game/vorpexExam/SApi/SApi.ts'
import { wsManager } from '../../game/vorpexExam/socket/wsManager.ts'
import { $_USER, ReceiveParam } from '../../game/vorpexExam/state/round.ts'
import { winPoints } from '../../game/vorpexExam/state/roundChanges.ts'

export { Lib } from '../../game/vorpexExam/Lib.ts'

const names = ['林小满', '小雨', '乐乐', '欧阳明月', '浩然', '欣怡', '子轩', 'Alexandra Petrova', '天天']

/** A waiting room without a service: its players come and get ready one after the other, and no round starts. */
export function openRoom(count: number, game: GameSettings = {}): ReadyRoom {
  // The own student is the first player and the others count from 3001. Groups are dealt in turn:
  // 22 players in three groups make 8, 7 and 7. Without groups everybody is in group 1.
  const players = Array.from({ length: count }, (_, k) => ({
    userId: k ? 3000 + k : $_USER.id,
    name: names[k % names.length],
    online: Number(k % 3 === 0),
    score: scoreTitleForUser[(k + 5) % 20].score,
    group: (k % (game.groupCount || 1)) + 1,
  }))
  // The settings go in as a JSON string, and the whole passes through the same reader as a
  // service's reply.
  const payload = readRoomDetail({
    title: '三年级二班',
    pkRoundStatus: 'INIT',
    gameSettings: JSON.stringify(game),
    stuPlayerVOS: players,
    pkRoundPlayerVOList: players,
  })
  // This refers to the room before it exists, which works because the function runs only on a
  // later click.
  const tellReady = (isReady: boolean) => async () =>
    room.webSocketHandle('handlePlayerReady', $_USER.id, isReady)
  Object.assign(SApi, { getPkRoomDetail: async () => ({ payload }) })
  Object.assign(wsManager, {
    connect: async () => {},
    playerReady: tellReady(true),
    playerCancelReady: tellReady(false),
  })

  const room = stage.addChild(new ReadyRoom(ReceiveParam))
  // The own student is left out, being there already. Player k enters at 200 + 150k and is ready
  // at 600 + 250k milliseconds, so nobody gets ready before entering.
  for (const [k, { userId }] of players.slice(1).entries()) {
    timers.once(200 + 150 * k, room, () => room.webSocketHandle('handlePlayerEntry', userId))
    timers.once(600 + 250 * k, room, () => room.webSocketHandle('handlePlayerReady', userId, true))
  }
  return room
}

/** The room after a round that brought a student from one score to another. */
export function comeBack(before: number, won: number): void {
  // The old score has to be set first, as the points are won on top of it; the room then opens
  // with the result.
  $_USER.score = before
  winPoints(won)
  openRoom(4)
}
