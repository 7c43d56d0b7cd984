import type { Component } from 'vue'
import {
  createRouter,
  createWebHashHistory,
  type RouteLocationNormalized,
  type RouteRecordRaw,
  type Router,
} from 'vue-router'
import { accessRecordGuard } from './accessRecords.ts'
import { allowInstall } from './update/allowInstall.ts'

declare module 'vue-router' {
  interface RouteMeta {
    /** The name of the screen in the access records. */
    accessName: string
  }
}

/** Runs when another screen is entered, not when only its query changes. */
function beforeEnter(to: RouteLocationNormalized): void {
  allowInstall(to.name !== 'gameExam' && to.name !== 'demonstrateSettle')
  accessRecordGuard(to.meta.accessName, to)
}

const screen = (
  path: string,
  name: string,
  accessName: string,
  component: RouteComponentLoader,
): RouteRecordRaw => ({ path, name, component, meta: { accessName }, beforeEnter })

type RouteComponentLoader = () => Promise<{ default: Component }>

/** Each screen is loaded when it is opened. */
const routes = [
  screen('/', 'index', 'vorpex-index', () => import('../screens/home/Index.vue')),
  screen('/login/', 'login', 'vorpex-user', () => import('../screens/login/Login.vue')),
  screen('/verify/', 'verify', 'vorpex-user', () => import('../screens/verify/Verify.vue')),
  screen('/perfect/', 'perfect', 'vorpex-user', () => import('../screens/perfect/Perfect.vue')),
  screen(
    '/userstandard/',
    'userStandard',
    'vorpex-user',
    () => import('../screens/userStandard/UserStandardScreen.vue'),
  ),
  screen('/set/', 'set', 'vorpex-user', () => import('../screens/settings/Set.vue')),
  screen(
    '/demonstrate/',
    'demonstrate',
    'vorpex-homework',
    () => import('../screens/practice/Demonstrate.vue'),
  ),
  screen(
    '/demonstrate/settle/',
    'demonstrateSettle',
    'vorpex-homework',
    () => import('../screens/practice/DemonstrateSettle.vue'),
  ),
  screen('/game/exam/', 'gameExam', 'vorpex-homework', () => import('../screens/exam/GameExam.vue')),
]

export const createShellRouter = (): Router => createRouter({ history: createWebHashHistory(), routes })
