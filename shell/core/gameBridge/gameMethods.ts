import { log } from '#common/log'
import { isRecord, textOf } from '#common/read'
import { type SessionKey, sessionData } from '#common/storage'
import { app } from '../app.ts'
import { alert, message } from '../lib/dialogs.ts'
import { deviceUuid } from '../native/device.ts'
import { useUser } from '../store/index.ts'
import { updateVersion } from '../update/updateVersion.ts'
import type { GameBridge, PhoneEvent } from './gameApi.ts'
import { createAudio, playAudio, releaseAudio } from './gameAudio.ts'
import { readScroll, readScrollArea, readToast } from './params.ts'

/** Does what a game asks for; what comes back is the reply's param. */
type Method = (param: unknown, game: GameBridge) => unknown

/** Leaves the param for the other pages of this run. */
const keep =
  (key: SessionKey): Method =>
  param =>
    sessionData.set(key, JSON.stringify(param ?? null))

const listen =
  (event: PhoneEvent): Method =>
  (name, { listeners }) => {
    if (name) listeners[event].add(textOf(name))
  }

const unlisten =
  (event: PhoneEvent): Method =>
  (name, { listeners }) =>
    void listeners[event].delete(textOf(name))

/** Nothing to do here, but the game waits for the reply. */
const noted: Method = () => undefined

/** What one game leaves for the next. */
let gameParams: unknown

/** Everything that a game page may ask of the shell. */
export const gameMethods: Readonly<Record<string, Method>> = {
  loaded: (_, { hooks }) => hooks.gameLoaded(),
  goFinish: (_, { hooks }) => hooks.goFinish(),
  showCloseBtn: (_, { hooks }) => hooks.setCloseBtn(true),
  hideCloseBtn: (_, { hooks }) => hooks.setCloseBtn(false),
  htmlInitScrollArea: (area, { hooks }) => hooks.htmlInitScrollArea(readScrollArea(area)),
  htmlStartScroll: (scroll, { hooks }) => hooks.htmlStartScroll(readScroll(scroll)),
  htmlHideScroll: (_, { hooks }) => hooks.htmlHideScroll(),

  alert: text => alert(textOf(text)),
  message: toast => message(readToast(toast)),

  getToken: () => useUser().token,
  getUUID: deviceUuid,
  keepAwake: () => globalThis.phone?.keepAwake?.keepAwake(),
  allowSleepAgain: () => globalThis.phone?.keepAwake?.allowSleepAgain(),
  antiAddictionStop: () => useUser().$patch({ antiAddictionStopped: true }),
  antiAddictionStart: () => useUser().$patch({ antiAddictionStopped: false }),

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

  backAddEventListener: listen('back'),
  backRemoveEventListener: unlisten('back'),
  pauseAddEventListener: listen('pause'),
  pauseRemoveEventListener: unlisten('pause'),
  resumeAddEventListener: listen('resume'),
  resumeRemoveEventListener: unlisten('resume'),

  changeGame(next) {
    if (isRecord(next) && 'param' in next) gameParams = next.param
  },
  getParam: () => gameParams,

  // A game that finds the app too old for its room has the update installed while it waits.
  checkUpdate() {
    app.allowInstall = true
    const note = (outcome: unknown) => log.info('[GameApi checkUpdate] 检测更新', outcome)
    updateVersion().then(note, note)
  },

  back: noted,
  cmData: noted,
  gameResult: noted,
  levelBack: noted,
  pkRoundStatusChange: noted,
  saveRepliesResult: noted,
  saveResult: noted,
  setBtnBackStyle: noted,
  share: noted,
}
