/*
 * Shows one catalogue game in an iframe: finds its address, turns the screen for upright games,
 * runs the loading timers and tells the game through `GameApi` when the app pauses or resumes.
 * `openGame` sets the address, then calls `startLoading` and `offerReload`; `stopLoading` later
 * clears the timers and settles the promise of `startLoading`. All of them share `state`, and
 * whether a game is shown follows from `gameIframeSrc` alone, so a caller ends a game by writing
 * the blank page there. `useGameFrame` belongs in a component's setup, as it registers a watcher
 * and an unmount hook.
 */
import { computed, onBeforeUnmount, reactive, shallowRef, toRefs, watch } from 'vue'
import { getLang } from '#common/lang/index'
import { log } from '#common/log'
import { randomInt } from '#common/numbers'
import { app } from '../../core/app.ts'
import { GameApi } from '../../core/gameBridge/gameApi.ts'
import type { BackStyle } from '../../core/gameBridge/params.ts'
import { clickAudio } from '../../core/lib/clickAudio.ts'
import { catchErrorMessage } from '../../core/lib/failures.ts'
import { isLandscape, lockOrientation } from '../../core/native/phone.ts'
import { underCover } from '../../core/reopen.ts'
import { loadingTexts as chineseTexts } from '../loadingTexts.ts'

/**
 * Milliseconds: the next loading text, the one new layout, the reload offer.
 */
const pause = { text: 3000, layout: 1000, reload: 5000 }

export const entryPage = (gameId: string): string => `${gameId}/index.html`

export function turnToLandscape(): void {
  if (!isLandscape()) lockOrientation('landscape')
}

/** A game of the catalogue in a frame, from its loading until it is blanked. `GameFrameView` shows it. */
export function useGameFrame(chosenLang: () => string) {
  const gameIframeBlank = `${app.static}blank.html`
  const iframe = shallowRef<HTMLIFrameElement>()
  const state = reactive({
    gameIframeSrc: '',
    /** 1: the game stands upright. */
    gameStyle: 0,
    /** From before it was turned for such a game. */
    screenOrientationType: '',
    /** The game has no back button of its own. */
    usePubilcBackBtn: false,
    btnBackStyle: {} as BackStyle,
    isLoading: false,
    loadingTextIndex: 0,
    loadingTextTimer: 0,
    loadingPromiser: undefined as { resolve(): void; reject(): void } | undefined,
    screenOrientationCheckTimer: 0,
    isReloadEnabled: false,
    reloadTimer: 0,
  })
  const langType = computed(chosenLang)
  // Looked up as one joined text. A translation needs as many parts as the Chinese one, because
  // the timer in `startLoading` counts those.
  const loadingTexts = computed(() =>
    getLang(langType.value, chineseTexts.join('|'), { split: '|' }).split('|'),
  )
  let isGone = false

  const isGameShown = (): boolean => Boolean(state.gameIframeSrc) && state.gameIframeSrc !== gameIframeBlank

  function connect(): void {
    // Without a window, `GameApi` keeps the one it had.
    if (iframe.value?.contentWindow) GameApi.otherWindow = iframe.value.contentWindow
  }

  async function openGame(pagePath: string, _gameId?: string, isSilent = false, usePubilcBackBtn = true) {
    if (!isSilent) clickAudio.play()
    // The catalogue comes with the first game.
    const catalogue = await underCover(import('./gameAddress.ts')).catch(log.error)
    const address = catalogue?.gameAddress(pagePath, langType.value)
    // The screen may have been left during the import. Going on would start timers after the
    // unmount hook has cleared them.
    if (isGone) return
    if (!address) return catchErrorMessage('找不到这个游戏')
    state.usePubilcBackBtn = usePubilcBackBtn
    state.gameStyle = Number(pagePath.startsWith('sum24/'))
    if (state.gameStyle) {
      // Read before the locks below, which would otherwise be what `restoreOrientation` finds. An
      // empty text makes it do nothing.
      state.screenOrientationType = globalThis.phone?.orientation?.type ?? ''
      if (app.platform === 'ios') lockOrientation('landscape')
      lockOrientation('portrait')
    }
    connect()
    state.gameIframeSrc = address
    // Not awaited, so `openGame` ends before the game has loaded. `stopLoading(true)` rejects this
    // promise, which would go unhandled without the catch.
    startLoading().catch(log.debug)
    // Only after `startLoading`, whose `stopTimers` would cancel the offer.
    offerReload()
    globalThis.phone?.keepAwake?.keepAwake()
  }

  /** Resolves when the game says that it is loaded. */
  function startLoading(): Promise<void> {
    // Their ids are overwritten below, and an interval still running could then no longer be
    // cleared.
    stopTimers()
    state.isLoading = true
    state.loadingTextTimer = window.setInterval(() => {
      state.loadingTextIndex = (state.loadingTextIndex + 1) % chineseTexts.length
    }, pause.text)
    state.screenOrientationCheckTimer = window.setTimeout(layOutAnew, pause.layout)
    return new Promise((resolve, reject) => {
      state.loadingPromiser = { resolve, reject }
    })
  }

  /** A frame keeps its old size after the screen has turned, until something changes it. */
  function layOutAnew(): void {
    if (!iframe.value) return
    const { style } = iframe.value
    // A computed style is live, so both sizes are read before the inline ones are set. The next
    // frame removes these, and the stylesheet rules again.
    const { width, height } = getComputedStyle(iframe.value)
    Object.assign(style, { width, height })
    requestAnimationFrame(() => Object.assign(style, { width: '', height: '' }))
    log.debug('[Find.startLoading] set gameIframe size.')
  }

  function stopLoading(hasFailed = false): void {
    state.isLoading = false
    stopTimers()
    // Nothing happens before the first load, or when the promise is already settled.
    state.loadingPromiser?.[hasFailed ? 'reject' : 'resolve']()
  }

  function stopTimers(): void {
    clearInterval(state.loadingTextTimer)
    clearTimeout(state.screenOrientationCheckTimer)
    reloadClear()
  }

  function offerReload(): void {
    reloadClear()
    state.reloadTimer = window.setTimeout(() => {
      state.isReloadEnabled = true
    }, pause.reload)
  }

  function reloadTap(): void {
    log.info(`[BrisolFind reloadTap] time:-${Date.now()}`)
    // A changed address makes the frame load again: `index.html` becomes `index.html?123`, and
    // after another tap `index.html?123&456`.
    state.gameIframeSrc += `${state.gameIframeSrc.includes('?') ? '&' : '?'}${randomInt(9_999_999_999)}`
    offerReload()
  }

  function reloadClear(): void {
    clearTimeout(state.reloadTimer)
    state.isReloadEnabled = false
  }

  function btnBackStyleChange(style: BackStyle): void {
    state.btnBackStyle = style
  }

  /** The game is only told: nothing here waits for its leave. */
  async function onPause(): Promise<void> {
    if (isGameShown() && (await GameApi.findPauseEvent()))
      log.info('[Find pause] findPauseEvent 内部事件阻止默认返回行为，isPreventdefault:', true)
  }

  async function onResume(): Promise<void> {
    if (isGameShown() && (await GameApi.findResumeEvent()))
      log.info('[Find resume] findResumeEvent 内部事件阻止默认返回行为，isPreventdefault:', true)
  }

  // Connects a frame that is rendered only after `openGame` has run. After the flush the ref holds
  // the new element.
  watch(iframe, connect, { flush: 'post' })
  document.addEventListener('pause', onPause)
  document.addEventListener('resume', onResume)
  onBeforeUnmount(() => {
    isGone = true
    stopTimers()
    // The hooks outlive their screen, and must then find no game.
    state.gameIframeSrc = ''
    document.removeEventListener('pause', onPause)
    document.removeEventListener('resume', onResume)
  })

  // `reactive` unwraps the refs, so `frame.gameIframeSrc = …` in `useScreenGames` writes to
  // `state`.
  return reactive({
    ...toRefs(state),
    iframe,
    gameIframeBlank,
    loadingTexts,
    isGameShown,
    connect,
    openGame,
    startLoading,
    stopLoading,
    reloadTap,
    reloadClear,
    btnBackStyleChange,
    pause: onPause,
    resume: onResume,
    // Drops whatever the caller passes, which `stopLoading` would take for `hasFailed`.
    gamesLoaded: () => stopLoading(),
  })
}

export type GameFrame = ReturnType<typeof useGameFrame>
