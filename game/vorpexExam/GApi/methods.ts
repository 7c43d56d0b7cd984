/*
 * Answers the calls that come in over the bridge. Some are handed over or kept by the shared
 * helpers, some become requests to the room's socket, and the rest go to the screens that are
 * present or read the round's state.
 */
import type { ClassroomMethods, Handler, Handlers } from '#common/bridge/methods'
import { log } from '#common/log'
import { readMusicSettings } from '#common/wire/settings'
import { handOver, keep } from '#shared/PageBridge'
import type { RoomSocketEvent } from '../socket/requests.ts'
import { wsManager } from '../socket/wsManager.ts'
import { $_RANK, $_USER, StudentRankList } from '../state/round.ts'
import { page } from '../Util/page.ts'

/** Replies with what the room answers; the line knows no reply for a failure. */
const ask =
  (request: (param: unknown) => Promise<RoomSocketEvent>): Handler<object> =>
  (param, reply) => {
    request(param).then(reply, error => log.warn('[GApi] a request to the room has failed:', error))
  }

/** What the shell, or a teacher's console in its place, may ask of this page. */
export const methods: Omit<Handlers<ClassroomMethods>, 'init'> = {
  ...handOver,
  setQparams: keep('qparams'),
  setGameParam: keep('vorpexGameParam'),

  terminateRound: ask(() => wsManager.terminateRound($_USER.id)),
  startRound: ask(() => wsManager.startRound()),
  musicSettings: ask(async text => {
    const settings = readMusicSettings(text)
    // Thrown inside an async function, this rejects the promise, so `ask` logs it and nothing is
    // sent to the room.
    if (!settings) throw new Error('The sound settings are no JSON text')
    return wsManager.musicSetting($_RANK.roomId, settings)
  }),
  // The reply does not wait for the screens' work, nor tell whether either screen was there.
  createRound(_, reply) {
    page.readyRoom?.webSocketHandle('handleCreateRound')
    page.exam?.webSocketHandle('handleCreateRound')
    reply()
  },
  getRankInfo(_, reply) {
    const { pkRoundStatus, groupCount } = $_RANK
    reply({ pkRoundStatus, data: StudentRankList, groupCount })
  },
  // Any other direction does nothing.
  onBtnPrevNextClick(direction) {
    if (direction === 'prev') page.exam?.onBtnPrevNodeClick()
    if (direction === 'next') page.exam?.onBtnNextNodeClick()
  },
}
