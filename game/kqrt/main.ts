import { log } from '#common/log'
import { endOpening } from '#common/opening'
import { isRecord } from '#common/read'
import { query } from '#shared/address'
import { ChapterSetsData } from '#shared/ChapterSetsData'
import { chooseAudioPath, loadPage } from '#shared/pageStart'
import { Dialog, stage, View } from '#stage'
import * as bindings from './bindings/index.ts'
import { RankPanel1 } from './components/RankPanel1.ts'
import { Exam } from './exam/Exam.ts'
import { GApi, GApiCordovaAudio } from './GApi/GApi.ts'
import { Game, game } from './Game.ts'
import * as gameClasses from './games/classes.ts'
import { loadHosted } from './games/hostedScripts.ts'
import * as games from './games/index.ts'
import { screenAdaptOf, screenScaleOf } from './model/screenClass.ts'
import { publish } from './publish.ts'
import { Resource } from './Resource.ts'
import { SApi } from './SApi/SApi.ts'
import { SApiCore } from './SApi/SApiCore.ts'
import { SApiUrls } from './SApi/SApiUrls.ts'
import { inShellLanguage } from './state/language.ts'
import { isDebug, RunEnv, runEnv } from './state/runEnv.ts'
import { SeededRandom } from './Util/SeededRandom.ts'
import * as textFitting from './Util/textFitting.ts'
import { Util, UtilUrl } from './Util/Util.ts'
import * as ui from './ui/index.ts'
import { pageColor } from './ui/questionNodes.ts'
import * as views from './views/index.ts'
import { Abacus, AbacusStyle } from './widgets/Abacus.ts'
import { FontWarmUp } from './widgets/FontWarmUp.ts'

const objects = {
  game,
  Game,
  Resource,
  RunEnv,
  runEnv,
  isDebug,
  GApi,
  GApiCordovaAudio,
  SApi,
  SApiCore,
  SApiUrls,
  Util,
  UtilUrl,
  SeededRandom,
  View,
  Dialog,
  Exam,
  RankPanel1,
  Abacus,
  AbacusStyle,
  games,
  ...textFitting,
  ...bindings,
  ...views,
  ChapterSetsData,
  ...gameClasses,
}
publish(objects, ui)

const synchronised = 3

async function loadStage() {
  const { layouts, ...classes } = await import('./sync/index.ts')
  const { SyncExamStageUI, ...components } = layouts
  Object.assign(ui.component, components)
  publish(classes, { SyncExamStageUI })
  return classes.SyncExamStage
}

/** Milliseconds. On a bad line the first question doesn't wait any longer for what only other hosts need. */
const patience = 3000
let hosted: Promise<unknown> | undefined
/** The games, views and older exams that no contest makes. */
const hostedScripts = [
  () => import('./games/hosted.ts'),
  () => import('./views/guests.ts'),
  () => import('./exam/dormant/olderExams.ts'),
]

GApi.startContest = async given => {
  await hosted
  // A developer's page starts itself, with the stage's test data or what an earlier host has left in the session.
  const own = { lifes: '[]', groupType: query('mode') === 'test' ? synchronised : 0 }
  const param = isDebug && !given ? own : given
  const Screen = isRecord(param) && param.groupType === synchronised ? await loadStage() : Exam
  game.screen = stage.addChild(new Screen(param))
  endOpening()
}

async function start(): Promise<void> {
  if (isDebug) log.info('[Game] opened locally and not in a frame: taken as the local test environment')
  chooseAudioPath()
  await loadPage({
    translate: inShellLanguage,
    builtNames: () => import('virtual:file-names/kqrt'),
    stage: { background: pageColor },
    lists: [Resource.fairyRes, Resource.all],
    onVersions() {
      new FontWarmUp()
      // Made now, so that the first key isn't silent.
      void game.clickAudio
    },
  })
  // All of a contest's views are made at its start, for the screen's class.
  stage.keepsShape = true
  Game.screenScale = screenScaleOf(stage.width, stage.height)
  Game.screenAdapt = screenAdaptOf(Game.screenScale)
  GApi.init()
  GApi.post('loaded')
  hosted = Promise.race([loadHosted(hostedScripts), new Promise(done => setTimeout(done, patience))])
  if (isDebug) GApi.post('init')
}

/** Done when the page has told its host that it is loaded. */
export const started = start().catch(Util.catchError)
