import { onBeforeUnmount, type Ref, ref } from 'vue'
import { log } from '#common/log'
import { sessionData } from '#common/storage'
import { app } from '../../core/app.ts'
import { GameApi } from '../../core/gameBridge/gameApi.ts'
import { Lib } from '../../core/lib/index.ts'
import { router } from '../../core/router.ts'
import { useUser } from '../../core/store/index.ts'
import { Upgrade } from '../../core/update/upgrade.ts'
import { classroomAddress, type GameChoice, startRecord } from './classroomPage.ts'
import { contestAddress, goFinish, isSixEvents, startSixEvents } from './contestPage.ts'

/** Runs a game page in the frame: from its launch until the student leaves or starts it anew. */
export function useGameHost(frame: Readonly<Ref<HTMLIFrameElement | null>>, choice: GameChoice) {
  const state = ref<'waiting' | 'loading' | 'running' | 'closed'>('waiting')
  const showCloseBtn = ref(true)

  // The phone stays awake and counts no time, from the first look at the game on.
  globalThis.phone?.keepAwake?.keepAwake()
  useUser().set({ antiAddictionStopped: true })

  function gamesInit(): void {
    if (!frame.value || state.value !== 'waiting') return
    state.value = 'loading'
    Upgrade.stop()
    Upgrade.UIUpdateTipHide()
    log.debug('[BrisolExam gamesInit] 加载完题目，加载游戏框架')
    GameApi.otherWindow = frame.value.contentWindow
    GameApi.gameLoaded = () => {
      gamesLoaded(choice).then(() => {
        log.debug('加载完毕')
        // A late answer doesn't bring back a game that is closed.
        if (state.value === 'loading') state.value = 'running'
      }, Lib.catchError)
    }
    GameApi.setCloseBtn = isVisible => {
      // Who practises alone can always stop.
      if (!choice.demokey) showCloseBtn.value = isVisible
    }
    GameApi.goFinish = () => goFinish(choice)
    frame.value.src = isSixEvents(choice) ? contestAddress() : classroomAddress(choice)
  }

  function beforeRouteLeaveCore(): void {
    if (state.value === 'closed') return
    state.value = 'closed'
    GameApi.otherWindow = null
    Upgrade.start()
    globalThis.phone?.keepAwake?.allowSleepAgain()
    useUser().set({ antiAddictionStopped: false })
  }

  onBeforeUnmount(beforeRouteLeaveCore)
  return { state, showCloseBtn, gamesInit, beforeRouteLeaveCore }
}

/** Answers the page's "loaded"; resolves once its first screen is up. */
async function gamesLoaded(choice: GameChoice): Promise<void> {
  // On some iPhones the frame has put an entry of its own into the history.
  if (app.platform === 'ios')
    log.debug('[BrisolExam gamesLoaded] window.history.state:', window.history.state)
  if (app.platform === 'ios' && window.history.state === null) router.go(-1)
  if (isSixEvents(choice)) return startSixEvents(choice)
  // The classroom would take the answers of a six-event practice for its own.
  sessionData.remove('replies')
  const handedOver = [GameApi.post('setQuestions', '[]'), GameApi.post('setTemplates', '[]')]
  const gameParam = sessionData.get('vorpexGameParam')
  if (gameParam) handedOver.push(GameApi.post('setGameParam', gameParam))
  await Promise.all(handedOver)
  await GameApi.post('init', startRecord(choice))
}
