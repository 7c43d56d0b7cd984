/*
 * Wires the page together and starts it. The module body publishes the globals and fills the hooks
 * through which other modules open screens and show the connection notice; `start` then takes
 * messages from the host and loads the rest.
 */
import { log } from '#common/log'
import { textOf } from '#common/read'
import { chooseAudioPath } from '#shared/pageStart'
import { audio } from '#stage/sound'
import { Exam } from './exam/Exam.ts'
import { openFirstScreen } from './firstScreen.ts'
import { GApi } from './GApi/GApi.ts'
import { methods } from './GApi/methods.ts'
import { game } from './Game.ts'
import { publish, publishGlobals } from './globals.ts'
import { ReadyRoom } from './room/ReadyRoom.ts'
import { screens } from './screens.ts'
import { connectionNotice, wsManager } from './socket/wsManager.ts'
import { $_configs } from './state/address.ts'
import { Util } from './Util/Util.ts'
import { hideLoadingBox, showLoadingBox } from './widgets/LoadingBoxDialog.ts'

publishGlobals()
publish({ Exam, ReadyRoom })

// Has to be set before "init" arrives, because `openFirstScreen` calls these hooks.
screens.readyRoom = (param, reason) => new ReadyRoom(param, reason)
screens.exam = (param, options) => new Exam(param, options)
connectionNotice.show = (text, isBusy) => showLoadingBox({ text, isBusy })
connectionNotice.hide = hideLoadingBox
window.addEventListener('online', wsManager.networkIsBack)

async function start(): Promise<void> {
  chooseAudioPath()
  // An iPhone lets the output rest while nothing plays.
  audio.autoSuspend = game.platform === 'ios'

  GApi.start({
    ...methods,
    // Stands after the spread and so replaces any `init` in `methods`. The reply goes out only
    // once the screen has been opened.
    init(param, reply) {
      openFirstScreen(param)
      reply()
    },
  })
  if (!$_configs.token) {
    GApi.post('getToken').then(token => {
      $_configs.token = textOf(token)
    })
  }
  await game.beginLoad()
  // Not awaited: `started` doesn't depend on it, and a failure is only logged.
  import('./catalogue.ts').then(publish, log.warn)
}

/** Done when the page has told its host that it is loaded. */
export const started = start().catch(Util.catchError)
