import { type Component, defineAsyncComponent } from 'vue'
import type { RouteLocationNormalized } from 'vue-router'
import { getLang } from '#common/lang/index'
import { log } from '#common/log'
import { Api } from './api/index.ts'
import { app } from './app.ts'
import { alert } from './lib/dialogs.ts'
import { router } from './router.ts'
import { useUserUses } from './store/index.ts'

/** How long a screen that can't be opened waits to hear of a new release. */
const releasePatience = 3000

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
  window.location.hash = to.fullPath
  window.location.reload()
}

/** A part of a screen that comes with its first use. */
export const onDemand = <Part extends Component>(load: () => Promise<{ default: Part }>): Part =>
  defineAsyncComponent<Part>(() =>
    load().catch(async error => {
      await reopen(error)
      throw error
    }),
  )

/** The same for a part with a lighter `substitute`: if it doesn't come, that takes its place, and nobody is disturbed. */
export const onDemandOr = (load: () => Promise<{ default: Component }>, substitute: Component): Component =>
  defineAsyncComponent(() =>
    load().catch(error => {
      log.warn('[onDemandOr]', error)
      return substitute
    }),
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
