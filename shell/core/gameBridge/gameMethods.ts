import type { Handler, Handlers, ShellMethods } from '#common/bridge/methods'
import { log } from '#common/log'
import { isRecord, textOf } from '#common/read'
import { type SessionKey, sessionData } from '#common/storage'
import { app } from '../app.ts'
import { alert, message } from '../lib/dialogs.ts'
import { deviceUuid } from '../native/device.ts'
import { useUser } from '../store/index.ts'
import { updateVersion } from '../update/updateVersion.ts'
import type { GameBridge } from './gameApi.ts'
import { createAudio, playAudio, releaseAudio } from './gameAudio.ts'
import { readScroll, readScrollArea, readToast } from './params.ts'

/** Does it, and says so at once. */
const done =
  (act: (param: unknown) => unknown): Handler =>
  (param, reply) => {
    act(param)
    reply()
  }

/** Leaves the param for the other pages of this run. */
const keep = (key: SessionKey) => done(param => sessionData.set(key, JSON.stringify(param ?? null)))

const listen = (names: Set<string>) => done(name => name && names.add(textOf(name)))
const unlisten = (names: Set<string>) => done(name => names.delete(textOf(name)))

/** Nothing to do here, but the game waits for the reply. */
const noted = done(() => {})

/** What one game leaves for the next. */
let gameParams: unknown

/** Everything that a game page may ask of the shell. */
export const gameMethods = ({ hooks, listeners }: GameBridge): Handlers<ShellMethods> => ({
  loaded: done(() => hooks.gameLoaded()),
  goFinish: done(() => hooks.goFinish()),
  showCloseBtn: done(() => hooks.setCloseBtn(true)),
  hideCloseBtn: done(() => hooks.setCloseBtn(false)),
  htmlInitScrollArea: done(area => hooks.htmlInitScrollArea(readScrollArea(area))),
  htmlStartScroll: done(scroll => hooks.htmlStartScroll(readScroll(scroll))),
  htmlHideScroll: done(() => hooks.htmlHideScroll()),

  alert: (text, reply) => alert(textOf(text)).then(() => reply()),
  message: done(toast => message(readToast(toast))),

  getToken: (_, reply) => reply(useUser().token),
  getUUID: (_, reply) => reply(deviceUuid()),
  keepAwake: done(() => globalThis.phone?.keepAwake?.keepAwake()),
  allowSleepAgain: done(() => globalThis.phone?.keepAwake?.allowSleepAgain()),
  antiAddictionStop: done(() => useUser().$patch({ antiAddictionStopped: true })),
  antiAddictionStart: done(() => useUser().$patch({ antiAddictionStopped: false })),

  cordovaAudioCreate: createAudio,
  cordovaAudioPlay: playAudio,
  cordovaAudioRelease: releaseAudio,

  setQuestions: keep('questions'),
  setReplies: keep('replies'),
  setBrisolQuestions: keep('brisolQuestions'),
  setBrisolReplies: keep('brisolReplies'),
  setAiTestReplies: keep('aiTestReplies'),
  setAiTestQuestions: keep('aiTestQuestions'),
  setAiTestScoreMsg: keep('aiTestScoreMsg'),
  setAiTestFormulaMsg: keep('aiTestFormulaMsg'),
  setAiTestMsg: keep('aiTestMsg'),

  backAddEventListener: listen(listeners.back),
  backRemoveEventListener: unlisten(listeners.back),
  pauseAddEventListener: listen(listeners.pause),
  pauseRemoveEventListener: unlisten(listeners.pause),
  resumeAddEventListener: listen(listeners.resume),
  resumeRemoveEventListener: unlisten(listeners.resume),

  changeGame: done(next => {
    if (isRecord(next) && 'param' in next) gameParams = next.param
  }),
  getParam: (_, reply) => reply(gameParams),

  // A game that finds the app too old for its room has the update installed while it waits.
  checkUpdate: done(() => {
    app.allowInstall = true
    const note = (outcome: unknown) => log.info('[GameApi checkUpdate] 检测更新', outcome)
    updateVersion().then(note, note)
  }),

  back: noted,
  cmData: noted,
  gameResult: noted,
  levelBack: noted,
  pkRoundStatusChange: noted,
  saveRepliesResult: noted,
  saveResult: noted,
  setBtnBackStyle: noted,
  share: noted,
  login: noted,
})
