import type { ClassroomMethods, Handler, Handlers } from '#common/bridge/methods'
import { log } from '#common/log'
import { textOf } from '#common/read'
import { type SessionKey, sessionData } from '#common/storage'
import type { RoomSocketEvent } from '../socket/requests.ts'
import { wsManager } from '../socket/wsManager.ts'
import { $_RANK, $_USER, StudentRankList } from '../state/round.ts'
import { readMusicSettings } from '../state/settings.ts'
import { page } from '../Util/page.ts'

/** Keeps a JSON text for the exam, as it comes. */
const keep =
  (key: SessionKey): Handler =>
  (text, reply) => {
    sessionData.set(key, textOf(text))
    reply()
  }

/** Replies with what the room answers; the line knows no reply for a failure. */
const ask =
  (request: (param: unknown) => Promise<RoomSocketEvent>): Handler<object> =>
  (param, reply) => {
    request(param).then(reply, error => log.warn('[GApi] a request to the room has failed:', error))
  }

/** What the shell, or a teacher's console in its place, may ask of this page. */
export const methods: Omit<Handlers<ClassroomMethods>, 'init'> = {
  setQuestions: keep('questions'),
  setTemplates: keep('templates'),
  setQparams: keep('qparams'),
  setReplies: keep('replies'),
  setBrisolQuestions: keep('brisolQuestions'),
  setBrisolChapterSetting: keep('brisolChapterSetting'),
  setTeacherExamQuestions: keep('teacherExamQuestions'),
  setTeacherExamTemplates: keep('teacherExamTemplates'),
  setGameParam: keep('vorpexGameParam'),

  terminateRound: ask(() => wsManager.terminateRound($_USER.id)),
  startRound: ask(() => wsManager.startRound()),
  musicSettings: ask(async text => {
    const settings = readMusicSettings(text)
    if (!settings) throw new Error('The sound settings are no JSON text')
    return wsManager.musicSetting($_RANK.roomId, settings)
  }),
  createRound(_, reply) {
    page.readyRoom?.webSocketHandle('handleCreateRound')
    page.exam?.webSocketHandle('handleCreateRound')
    reply()
  },
  getRankInfo(_, reply) {
    const { pkRoundStatus, groupCount } = $_RANK
    reply({ pkRoundStatus, data: StudentRankList, groupCount })
  },
  onBtnPrevNextClick(direction) {
    if (direction === 'prev') page.exam?.onBtnPrevNodeClick()
    if (direction === 'next') page.exam?.onBtnNextNodeClick()
  },
}
