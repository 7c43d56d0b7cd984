import { onBeforeUnmount, onMounted, type Ref, reactive, toRefs } from 'vue'
import { log } from '#common/log'
import { persistentData, sessionData } from '#common/storage'
import { app } from '../../core/app.ts'
import { GameApi } from '../../core/gameBridge/gameApi.ts'
import { catchError } from '../../core/lib/failures.ts'
import { router } from '../../core/router.ts'
import { useUser } from '../../core/store/index.ts'
import { Upgrade } from '../../core/update/Upgrade.ts'
import { loadingTexts } from '../../widgets/loadingTexts.ts'
import { classroomAddress, type GameChoice, startRecord } from './classroomPage.ts'
import { contestAddress, finish, isSixEvents, startSixEvents } from './contestPage.ts'
import { refreshSpeeds } from './contestSpeeds.ts'

const pause = { text: 3000, reload: 5000 }

/** Runs a game page in the frame: from its launch until the student leaves or starts it anew. */
export function useGameHost(frame: Readonly<Ref<HTMLIFrameElement | null>>, choice: GameChoice) {
  const host = reactive({
    showCloseBtn: true,
    /** The student's session is confirmed. */
    isQuestionLoaded: false,
    /** Whose game it is. */
    player: '' as number | string,
    isMounted: false,
    /** Holds the launch back. */
    loadingResult: false,
    /** The game has answered `init`. */
    isLoaded: false,
    /** The frame is gone. */
    isLoadAborted: false,
    isReloadEnabled: false,
    loadingTextIndex: 0,
    loadingTextTimer: 0,
    reloadTimer: 0,
    gamesInitPromiser: undefined as { resolve(): void } | undefined,
  })

  // The phone stays awake and counts no time, from the first look at the game on.
  globalThis.phone?.keepAwake?.keepAwake()
  useUser().set({ antiAddictionStopped: true })

  const goFinish = () => finish(choice)

  function setCloseBtn(isVisible: boolean): void {
    // Who practises alone can always stop.
    if (!choice.demokey) host.showCloseBtn = isVisible
  }

  function mounted(): void {
    log.debug('[Homework.Exam mounted]')
    // The one part of an earlier contest practice.
    persistentData.remove('modePracticeInfo')
    Object.assign(GameApi, { goFinish, setCloseBtn })
    host.isMounted = true
    checkReady()
  }

  function sessionConfirmed(): void {
    if (host.isLoadAborted) return
    host.isQuestionLoaded = true
    host.player = useUser().userId
    checkReady()
    Upgrade.stop()
    Upgrade.UIUpdateTipHide()
    host.loadingTextTimer = window.setInterval(() => {
      host.loadingTextIndex = (host.loadingTextIndex + 1) % loadingTexts.length
    }, pause.text)
    host.reloadTimer = window.setTimeout(() => {
      host.isReloadEnabled = !host.isLoaded
    }, pause.reload)
  }

  /** Launches the game once both the session and the frame are there. */
  function checkReady(): boolean {
    if (!host.isQuestionLoaded || !host.isMounted || host.loadingResult) return false
    gamesInit().then(() => {
      log.debug('加载完毕')
      host.isLoaded = true
      host.isReloadEnabled = false
      clearInterval(host.loadingTextTimer)
    }, catchError)
    return true
  }

  /** Resolves once the game's first screen is up. */
  const gamesInit = () =>
    new Promise<void>(resolve => {
      if (!frame.value) return
      host.gamesInitPromiser = { resolve }
      log.debug('[BrisolExam gamesInit] 加载完题目，加载游戏框架')
      GameApi.otherWindow = frame.value.contentWindow
      GameApi.gameLoaded = gamesLoaded
      frame.value.src = isSixEvents(choice) ? contestAddress() : classroomAddress(choice)
    })

  function gamesLoaded(): void {
    launch(choice).then(() => host.gamesInitPromiser?.resolve(), catchError)
  }

  function beforeRouteLeaveCore(): void {
    if (host.isLoadAborted) return
    clearInterval(host.loadingTextTimer)
    clearTimeout(host.reloadTimer)
    if (frame.value) tearDown(frame.value)
    GameApi.otherWindow = null
    host.isLoadAborted = true
    Upgrade.start()
    globalThis.phone?.keepAwake?.allowSleepAgain()
    useUser().set({ antiAddictionStopped: false })
  }

  onMounted(mounted)
  onBeforeUnmount(beforeRouteLeaveCore)
  return {
    ...toRefs(host),
    sessionConfirmed,
    checkReady,
    gamesInit,
    gamesLoaded,
    goFinish,
    setCloseBtn,
    beforeRouteLeaveCore,
  }
}

/** Ends the game. The frame is emptied first: some web views keep the memory of one that is only removed. */
function tearDown(frame: HTMLIFrameElement): void {
  frame.src = 'about:blank'
  frame.contentDocument?.write('')
  frame.contentDocument?.close()
  frame.contentWindow?.close()
  frame.remove()
}

/** Answers the page's "loaded"; resolves once its first screen is up. */
async function launch(choice: GameChoice): Promise<void> {
  // On some iPhones the frame has put an entry of its own into the history.
  if (app.platform === 'ios')
    log.debug('[BrisolExam gamesLoaded] window.history.state:', window.history.state)
  if (app.platform === 'ios' && window.history.state === null) router.go(-1)
  if (isSixEvents(choice)) return startSixEvents(choice)
  // The classroom would take the answers of a six-event practice for its own.
  sessionData.remove('replies')
  const handedOver = [
    GameApi.post('setQuestions', '[]'),
    GameApi.post('setTemplates', '[]'),
    refreshSpeeds(choice),
  ]
  const gameParam = sessionData.get('vorpexGameParam')
  if (gameParam) handedOver.push(GameApi.post('setGameParam', gameParam))
  await Promise.all(handedOver)
  await GameApi.post('init', startRecord(choice))
}
