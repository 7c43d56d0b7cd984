import { loadLanguage } from '#common/lang/index'
import { textOf } from '#common/read'
import { chooseAudioPath, loadPage } from '#shared/pageStart'
import { loader, timers } from '#stage'
import { audio } from '#stage/sound'
import { Exam } from './exam/Exam.ts'
import { openFirstScreen } from './firstScreen.ts'
import { GApi } from './GApi/GApi.ts'
import { GApiAudioClip } from './GApi/GApiAudioClip.ts'
import { methods } from './GApi/methods.ts'
import { Game, game } from './Game.ts'
import { Lib } from './Lib.ts'
import { FONT_TYPE } from './lang.ts'
import { examAssets, firstPictures } from './Resource.ts'
import { ReadyRoom } from './room/ReadyRoom.ts'
import { SApi } from './SApi/SApi.ts'
import { screens } from './screens.ts'
import { $_gameInfo } from './socket/castle.ts'
import { connectionNotice, wsManager } from './socket/wsManager.ts'
import { $_configs, $_GAME, $_GET } from './state/address.ts'
import { $_RANK, $_USER, ReceiveParam, StudentList, StudentRankList } from './state/round.ts'
import { SpeedConfig } from './state/speedConfig.ts'
import { $_color } from './state/theme.ts'
import { Util } from './Util/Util.ts'
import * as ui from './ui/index.ts'
import { hideLoadingBox, showLoadingBox } from './widgets/LoadingBoxDialog.ts'

/** The page's objects, for whoever looks into the running page. */
Object.assign(window, {
  ...{ $_GET, $_configs, $_GAME, $_RANK, $_USER, $_color, $_gameInfo, SpeedConfig, ReceiveParam },
  ...{ StudentList, StudentRankList, Game, game, GApi, SApi, Lib, Util, wsManager, ui },
})

Object.assign(GApi, { AudioClip: GApiAudioClip, CordovaAudio: GApiAudioClip })

screens.readyRoom = (param, reason) => new ReadyRoom(param, reason)
screens.exam = (param, options) => new Exam(param, options)
connectionNotice.show = (text, isBusy) => showLoadingBox({ text, isBusy })
connectionNotice.hide = hideLoadingBox

/** On a developer's machine the address may ask for a coarser picture. */
function renderScale(): number {
  const scale = Number($_GET.resolutionScale)
  return $_configs.isTestingInLocal && scale > 0 && scale <= 1 ? scale : 1
}

async function start(): Promise<void> {
  chooseAudioPath()
  // An iPhone lets the output rest while nothing plays.
  audio.autoSuspend = Util.getPlatform() === 'ios'

  GApi.start({
    ...methods,
    init(param, reply) {
      openFirstScreen(param)
      reply()
      // Not before the screen has got what it asks for itself.
      timers.once(1000, loader, loader.load, [examAssets])
    },
  })
  wsManager.init()
  if (!$_configs.token) {
    GApi.post('getToken').then(token => {
      $_configs.token = textOf(token)
    })
  }

  await loadPage({
    before: loadLanguage(FONT_TYPE),
    lists: [firstPictures],
    stage: { background: $_color.bgColor, stats: $_configs.isTestingInLocal, renderScale: renderScale() },
  })
  GApi.post('loaded')
  // No shell will start a page that a developer opens by itself.
  if (import.meta.env.DEV && window.parent === window) openFirstScreen(undefined)
}

/** Done when the page has told its host that it is loaded. */
export const started = start().catch(Util.catchError)
