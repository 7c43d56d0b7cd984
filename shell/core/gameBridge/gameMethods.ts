/*
 * Builds the table of requests that a game page can make of the shell, each entry taking the
 * game's raw param and a callback for the reply. Entries wrapped in `done` act and reply with
 * nothing, while the others answer with a value or once their own work has finished. Params reach
 * the bridge through the readers of params.ts where their shape matters. What one page leaves for
 * another goes through `sessionData`, what one game leaves for the next goes through the game
 * store.
 */
import { toRaw } from 'vue'
import type { Handler, Handlers, ShellMethods } from '#common/bridge/methods'
import { log } from '#common/log'
import { isRecord, textOf } from '#common/read'
import { type SessionKey, sessionData } from '#common/storage'
import { app } from '../app.ts'
import { toast } from '../lib/dialogs.ts'
import { failureText } from '../lib/failures.ts'
import { Url } from '../lib/Url.ts'
import { deviceUuid } from '../native/device.ts'
import { router } from '../router.ts'
import { signInAgain } from '../signInAgain.ts'
import { useGame, useUser } from '../store/index.ts'
import { isAllowInstall } from '../update/allowInstall.ts'
import { updateVersion } from '../update/updateVersion.ts'
import { closeAlert, showAlert } from './gameAlerts.ts'
import type { GameBridge } from './gameApi.ts'
import { createAudio, playAudio, releaseAudio } from './gameAudio.ts'
import { readBackStyle, readLoginRequest, readScroll, readScrollArea, readToast } from './params.ts'

/** Does it, and says so at once. */
const done =
  (act: (param: unknown) => unknown): Handler =>
  (param, reply) => {
    // The act comes first, so one that throws, such as a reader given no record, leaves the game
    // without a reply. A promise that it returns is not waited for.
    act(param)
    reply()
  }

/** Leaves the param for the other pages of this run. */
const leave = (key: SessionKey, param: unknown) => sessionData.set(key, JSON.stringify(param ?? null))
/**
 * The key is fixed when the table is built. A missing param is stored as the text `null`, because
 * `JSON.stringify(undefined)` gives no text at all.
 */
const keep = (key: SessionKey) => done(param => leave(key, param))

/**
 * The array belongs to the bridge and is changed in place. It is taken once, when the table is
 * built, so the bridge must go on using that same array.
 */
const listen = (names: string[]) =>
  done(name => {
    // A name is kept once however often it is sent, so a single removal is enough.
    if (name && !names.includes(textOf(name))) names.push(textOf(name))
  })

const unlisten = (names: string[]) =>
  done(name => {
    // Without the check an unknown name would give index -1, and `splice(-1, 1)` would drop the
    // last listener instead.
    if (names.includes(textOf(name))) names.splice(names.indexOf(textOf(name)), 1)
  })

/** A game of the catalogue wants its player signed in, and to be opened again afterwards; a game page stays open. */
const login: Handler = (param, reply) => {
  const { from, iframeRedirect } = readLoginRequest(param)
  // Here the reply waits until the new sign-in has succeeded.
  if (from === 'gamePage') return signInAgain().then(reply)
  // `iframeRedirect` stands after the spread, so it replaces one already in the query.
  const redirect = Url.stringify('/find/', { ...Url.query(), iframeRedirect })
  if (from === 'findIframe') void router.replace({ path: '/login/', query: { redirect } })
  return reply()
}

/** Everything that a game page may ask of the shell. */
export const gameMethods = (game: GameBridge): Handlers<ShellMethods> => ({
  loaded: done(() => game.gameLoaded()),
  goFinish: done(() => game.goFinish()),
  showCloseBtn: done(() => game.setCloseBtn(true)),
  // The round begins. What the game had installed while it waited must not reload the app now.
  hideCloseBtn: done(() => {
    game.setCloseBtn(false)
    if (app.allowInstall) void isAllowInstall(false)
  }),
  htmlInitScrollArea: done(area => game.htmlInitScrollArea(readScrollArea(area))),
  htmlStartScroll: done(scroll => game.htmlStartScroll(readScroll(scroll))),
  htmlHideScroll: done(() => game.htmlHideScroll()),

  alert: showAlert,
  closeAlert: done(closeAlert),
  message: done(param => {
    const shown = readToast(param)
    toast({ ...shown, message: failureText(shown.message) })
  }),

  getToken: (_, reply) => reply(useUser().token),
  login,
  getUUID: (_, reply) => reply(deviceUuid()),
  keepAwake: done(() => globalThis.phone?.keepAwake?.keepAwake()),
  allowSleepAgain: done(() => globalThis.phone?.keepAwake?.allowSleepAgain()),
  antiAddictionStop: done(() => useUser().set({ antiAddictionStopped: true })),
  antiAddictionStart: done(() => useUser().set({ antiAddictionStopped: false })),

  cordovaAudioCreate: createAudio,
  cordovaAudioPlay: playAudio,
  cordovaAudioRelease: releaseAudio,

  setQuestions: keep('questions'),
  setReplies: keep('replies'),
  setBrisolQuestions: keep('brisolQuestions'),
  setBrisolReplies: keep('brisolReplies'),
  setAiTestReplies: keep('aiTestReplies'),
  setAiTestQuestions: keep('aiTestQuestions'),
  setAiTestScoreMsg: done(scores => {
    // Stored before the bridge is told to save, so that the scores are in place when saving
    // starts.
    leave('aiTestScoreMsg', scores)
    game.saveAiTestQues()
  }),
  setAiTestFormulaMsg: keep('aiTestFormulaMsg'),
  setAiTestMsg: keep('aiTestMsg'),

  backAddEventListener: listen(game.findBackEventListeners),
  backRemoveEventListener: unlisten(game.findBackEventListeners),
  pauseAddEventListener: listen(game.pauseEventListeners),
  pauseRemoveEventListener: unlisten(game.pauseEventListeners),
  resumeAddEventListener: listen(game.resumeEventListeners),
  resumeRemoveEventListener: unlisten(game.resumeEventListeners),

  changeGame: done(next => {
    // A game may send a plain text instead of a record; an empty one becomes `undefined`.
    if (!isRecord(next)) return game.changeGame(textOf(next) || undefined)
    // What one game leaves for the next.
    if (next.param != null) useGame().set({ params: next.param })
    // Follows the params, so that the next game finds them with `getParam`. A record without `to`
    // only leaves its params.
    if (next.to) game.changeGame(textOf(next.to))
  }),
  getParam: (_, reply) => reply(toRaw(useGame().params) ?? undefined),

  // A game that finds the app too old for its room has the update installed while it waits.
  checkUpdate: done(() => {
    // Raised before the check starts; `hideCloseBtn` looks at this flag when the round begins.
    app.allowInstall = true
    const note = (outcome: unknown) => log.info('[GameApi checkUpdate] 检测更新', outcome)
    updateVersion().then(note, note)
  }),

  back: done(() => game.backToPanel()),
  levelBack: done(() => game.levelBack()),
  setBtnBackStyle: done(style => game.btnBackStyleChange(readBackStyle(style))),
  share: done(() => game.share()),
  cmData: done(() => game.cmData()),
  saveResult: done(result => game.saveResult(result)),
  saveRepliesResult: done(() => game.saveRepliesResult()),
  gameResult: done(result => game.showGameResultPanel(isRecord(result) ? result : undefined)),
  // The game waits for the reply.
  pkRoundStatusChange: done(() => {}),
})
