import { nextTick, reactive, ref, toRefs } from 'vue'
import { GameApi } from '../../core/gameBridge/gameApi.ts'
import { isLandscape, lockOrientation } from '../../core/native/phone.ts'
import { useUser } from '../../core/store/index.ts'
import { isAllowInstall } from '../../core/update/allowInstall.ts'
import { turnToLandscape, useGameFrame } from './gameFrame.ts'

/** Lets a screen show a game of the catalogue over itself, and a second one that the first names. `ScreenGames` shows them. */
export function useScreenGames() {
  const frame = useGameFrame(() => 'CN')
  /** The second game. */
  const gameSrc = ref('')

  const openGame: typeof frame.openGame = async (...game) => {
    await frame.openGame(...game)
    if (!frame.isGameShown()) return
    void isAllowInstall(false)
    useUser().set({ antiAddictionStopped: true })
  }

  /** Once what a tap has changed is drawn. */
  const openTvGameBefore: typeof openGame = (...game) => nextTick().then(() => openGame(...game))

  function backToPanel(): void {
    if (!frame.isGameShown()) return
    frame.stopLoading(true)
    frame.gameIframeSrc = frame.gameIframeBlank
    turnToLandscape()
    void isAllowInstall(true)
    globalThis.phone?.keepAwake?.allowSleepAgain()
    useUser().set({ antiAddictionStopped: false })
  }

  /** The back key while a game is shown: the game may take it. */
  async function leaveGame(): Promise<void> {
    if (!(await GameApi.findBackEvent())) backToPanel()
  }

  function changeGame(gameId = 'tkGame'): void {
    if (frame.isGameShown()) gameSrc.value = gameId
  }

  function closeGame2Iframe(): void {
    gameSrc.value = ''
    frame.connect()
    installHooks()
  }

  function installHooks(): void {
    const { gamesLoaded: gameLoaded, btnBackStyleChange } = frame
    Object.assign(GameApi, { gameLoaded, changeGame, backToPanel, btnBackStyleChange })
  }

  /** For a screen that is left while an upright game has turned it. */
  function restoreOrientation(): void {
    if (frame.screenOrientationType && !isLandscape()) lockOrientation(frame.screenOrientationType)
  }

  return reactive({
    ...toRefs(frame),
    gameSrc,
    openGame,
    openTvGameBefore,
    backToPanel,
    leaveGame,
    changeGame,
    closeGame2Iframe,
    installHooks,
    restoreOrientation,
    isAllowInstall,
  })
}
