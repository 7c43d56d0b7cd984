import { type Component, defineAsyncComponent, defineComponent, nextTick, onBeforeUnmount } from 'vue'
import {
  isNavigationFailure,
  NavigationFailureType,
  type RouteLocationNormalized,
  type Router,
} from 'vue-router'
import { getLang } from '#common/lang/index'
import { log } from '#common/log'
import { offerReload } from '#common/opening'
import { Api } from './api/index.ts'
import { app } from './app.ts'
import { alert } from './lib/dialogs.ts'
import { showLoading } from './loading.ts'
import { router } from './router.ts'
import { useUserUses } from './store/index.ts'

/** How long a screen that can't be opened waits to hear of a new release. */
const releasePatience = 3000
/** How long a part that has a substitute is waited for. */
const partPatience = 8000

/** Code that doesn't arrive: the network is away, or a newer version has taken its place. A reload brings it. */
export async function reopen(
  error: unknown,
  to: RouteLocationNormalized = router.original.currentRoute.value,
): Promise<void> {
  log.error('[router]', to.fullPath, error)
  // Before the first screen, the splash says what is wrong.
  if (!router.original.currentRoute.value.matched.length) return
  const reason = (await isReplaced()) ? '有新版本了，现在为你打开' : '页面打不开，请检查网络，然后重新加载'
  await alert(getLang(useUserUses().getLangType, reason))
  goAfterReload(to)
  reload(to)
}

/** Covers the page until it is loaded anew. */
export function reload(to: RouteLocationNormalized): void {
  awaitCode(to)
  reloadPage()
}

/** Told to the browser alone: the router would go there at once. */
function goAfterReload(to: RouteLocationNormalized): void {
  const hash = `#${to.fullPath}`
  if (window.location.hash !== hash) window.history.pushState(null, '', hash)
}

/** Until the answer is called: a sign of life, and after a while the offer to load the page anew. */
function awaitCode(to = router.original.currentRoute.value): () => void {
  const say = (text: string) => getLang(useUserUses().getLangType, text)
  const ends = [showLoading(say('加载中')), offerReload(say('重新加载'), () => goAfterReload(to))]
  return () => {
    for (const end of ends.splice(0)) end()
  }
}

/** Covers the page while a script that a tap has asked for is on its way. */
export function underCover<Code>(code: Promise<Code>): Promise<Code> {
  return code.finally(awaitCode())
}

/** Covers the page while the code of its next screen is on its way. */
export function coverNavigation(router: Router): void {
  let uncover = () => {}
  router.beforeEach(to => {
    uncover()
    uncover = awaitCode(to)
  })
  router.afterEach((_to, _from, failure) => {
    // Another navigation has taken its place, and the cover.
    if (isNavigationFailure(failure, NavigationFailureType.cancelled)) return
    // By then the new screen has a cover of its own, if it needs one.
    void nextTick(uncover)
  })
  router.onError(() => uncover())
}

const Awaited = defineComponent(() => {
  onBeforeUnmount(awaitCode())
  return () => null
})

/** A part of a screen that comes with its first use. */
export const onDemand = <Part extends Component>(load: () => Promise<{ default: Part }>): Part =>
  defineAsyncComponent<Part>({
    loader: () =>
      load().catch(async error => {
        await reopen(error)
        throw error
      }),
    loadingComponent: Awaited,
    delay: 0,
  })

/** The same for a part with a lighter `substitute`: if it doesn't come soon, that takes its place, and nobody is disturbed. */
export const onDemandOr = (load: () => Promise<{ default: Component }>, substitute: Component): Component =>
  defineAsyncComponent(() =>
    Promise.race([load(), new Promise<never>((_, reject) => setTimeout(reject, partPatience, 'late'))]).catch(
      error => {
        log.warn('[onDemandOr]', error)
        return substitute
      },
    ),
  )

/** Whether another release lies beside the page by now; a line that doesn't tell soon is the trouble itself. */
const isReplaced = (): Promise<boolean> =>
  Promise.race([
    Api.checkUpdate().then(
      ({ release }) => release !== app.release,
      () => false,
    ),
    new Promise<boolean>(resolve => setTimeout(resolve, releasePatience, false)),
  ])
