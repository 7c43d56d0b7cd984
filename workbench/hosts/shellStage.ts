import { type Component, h, render } from 'vue'
import { router } from '../../shell/core/router.ts'
import { start } from '../../shell/core/start.ts'
import '../../shell/style/index.css'
import { Lib } from '../../shell/core/lib/index.ts'
import { useUser } from '../../shell/core/store/index.ts'
import { until } from './until.ts'

type Members = Record<string, (...given: unknown[]) => unknown>

/** A developer's build of the shell, up to its first screen. */
export async function startShell(route: string, isSignedIn: boolean): Promise<void> {
  document.body.append(Object.assign(document.createElement('div'), { id: 'appELe' }))
  location.hash = route
  await start()
  if (isSignedIn) await until('The student', () => useUser().userId || undefined)
}

/** What the screen that is shown exposes. */
export const screenMembers = () =>
  router.original.currentRoute.value.matched[0].instances.default as unknown as Members

/** Puts a component that no screen opens over the screen, until it asks to be closed. */
export function showOver(component: Component, props: object = {}, ground = ''): Members {
  const place = Object.assign(document.createElement('div'), { className: ground })
  document.body.append(place)
  const node = h(component, { onClose: () => place.remove(), ...props })
  node.appContext = Lib.rootView?.$.appContext ?? null
  render(node, place)
  return node.component?.exposed ?? {}
}
