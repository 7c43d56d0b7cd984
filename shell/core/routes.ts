import type { Component } from 'vue'
import {
  createRouter,
  createWebHashHistory,
  type RouteLocationNormalized,
  type RouteRecordRaw,
  type Router,
  type RouterHistory,
} from 'vue-router'
import { log } from '#common/log'
import { sessionData } from '#common/storage'
import { accessRecordGuard } from './accessRecords.ts'
import { app } from './app.ts'
import { reload } from './reopen.ts'
import { isAllowInstall } from './update/allowInstall.ts'

declare module 'vue-router' {
  interface RouteMeta {
    /** The screen is kept for the next time instead of being built anew. */
    keepAlive?: boolean
  }
}

type Guard = (to: RouteLocationNormalized) => void

const installGuard: Guard = ({ name }) =>
  void isAllowInstall(name !== 'gameExam' && name !== 'demonstrateSettle')

/** Where web content can't be updated in place, a newer one comes with a reload between two screens. */
const updateReloadGuard: Guard = to => {
  if (!app.supports.hotWebUpdate && sessionData.get('findUpdate') === 'true') {
    sessionData.set('updateReload', 'true')
    sessionData.remove('findUpdate')
    reload(to)
  }
  installGuard(to)
}

/** The guards run when another screen is entered, not when only its query changes. */
const screen = (
  path: string,
  name: string,
  guard: Guard,
  accessName: string,
  component: () => Promise<{ default: Component }>,
): RouteRecordRaw => ({
  path,
  name,
  component,
  beforeEnter: [to => guard(to), to => accessRecordGuard(accessName, to)],
})

/** Each screen is loaded when it is opened. */
const routes: RouteRecordRaw[] = [
  screen('/', 'index', updateReloadGuard, 'vorpex-index', () => import('../screens/home/Index.vue')),
  screen('/login/', 'login', installGuard, 'vorpex-user', () => import('../screens/login/Login.vue')),
  screen('/verify/', 'verify', installGuard, 'vorpex-user', () => import('../screens/verify/Verify.vue')),
  screen('/perfect/', 'perfect', installGuard, 'vorpex-user', () => import('../widgets/profile/Perfect.vue')),
  screen(
    '/userstandard/',
    'userStandard',
    installGuard,
    'vorpex-user',
    () => import('../screens/userStandard/UserStandardScreen.vue'),
  ),
  screen('/set/', 'set', updateReloadGuard, 'vorpex-user', () => import('../screens/settings/Set.vue')),
  screen(
    '/demonstrate/',
    'demonstrate',
    updateReloadGuard,
    'vorpex-homework',
    () => import('../screens/practice/Demonstrate.vue'),
  ),
  screen(
    '/demonstrate/settle/',
    'demonstrateSettle',
    updateReloadGuard,
    'vorpex-homework',
    () => import('../screens/practice/DemonstrateSettle.vue'),
  ),
  screen(
    '/game/exam/',
    'gameExam',
    updateReloadGuard,
    'vorpex-homework',
    () => import('../screens/exam/GameExam.vue'),
  ),
  { path: '/:unknown(.*)', redirect: () => ({ path: '/', query: {} }) },
]

/** The router hears of a changed address only once it shows a screen, and would then put back the one it began with. */
async function heedEarlyChange(router: Router, history: RouterHistory): Promise<void> {
  let latest: string | undefined
  const stop = history.listen(address => {
    latest = address
  })
  await router.isReady().finally(stop)
  // A failure is told by the router's own handler, over the screen that is there.
  if (latest !== undefined) await router.replace(latest).catch(log.debug)
}

/** `isReady` settles when the screen of the page's address can be shown. */
export function createShellRouter(): { router: Router; isReady: Promise<void> } {
  const history = createWebHashHistory()
  const router = createRouter({ history, routes })
  return { router, isReady: heedEarlyChange(router, history) }
}
