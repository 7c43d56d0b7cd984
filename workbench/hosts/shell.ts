import { cookie, tokenCookie } from '#common/cookie'
import { getLang } from '#common/lang/index'
import { persistentData, sessionData } from '#common/storage'
import type { Entry } from '../entry.ts'
import type { Bench } from '../frame/Bench.ts'
import { signIn } from './service.ts'
import { until } from './until.ts'

export interface ShellOptions {
  /** A demo account; null: nobody is signed in. */
  user?: string | null
  /** Prepares storage or service. */
  before?(): unknown
  /** The phone that the shell takes the browser for. */
  platform?: 'android' | 'ios'
  /** A selector of what has to be there before the first tap. */
  waitsFor?: string
  /** Texts to tap, one after the other, on the way to a dialog. */
  taps?: readonly string[]
}

export interface SceneOptions extends ShellOptions {
  /** Runs in the frame before the shell's code: for settings, and for a phone. */
  prepare?(): Promise<unknown>
}

/** Presses the topmost button that bears a text or its translation, as a mouse does. */
async function tap({ document }: Window, text: string): Promise<void> {
  const texts = [text, getLang(persistentData.get('langType') ?? 'CN', text)]
  const bears = (each: Element) =>
    each.ariaLabel === text ||
    [each, ...each.children].some(part => texts.includes(part.textContent?.trim() ?? ''))
  const target = await until(`"${text}"`, () =>
    [...document.querySelectorAll('button')].findLast(
      each => bears(each) && each.getClientRects().length > 0,
    ),
  )
  for (const type of ['mousedown', 'mouseup', 'click']) {
    target.dispatchEvent(new MouseEvent(type, { bubbles: true, cancelable: true }))
  }
}

async function visit(bench: Bench, options: ShellOptions, show: () => Promise<unknown>): Promise<void> {
  const { user = 'demo', platform = 'browser', before, waitsFor = '#appELe main', taps = [] } = options
  const langType = bench.chosen('lang') || 'CN'
  const uses = user ? [{ userId: (await signIn(user)).userId, langType }] : []
  if (!user) cookie.remove(tokenCookie)
  // A student's own language holds over that of the device.
  localStorage.setItem('shell.userUses', JSON.stringify({ uses }))
  // The shell itself would remember the student before.
  localStorage.removeItem('shell.user')
  sessionData.set('appPlatform', platform)
  persistentData.set('termsAgreed', 'true')
  persistentData.set('reminderAccess', 'false')
  persistentData.set('langType', langType)
  await before?.()
  await show()
  const shell = await until('The frame', () => bench.frame.contentWindow)
  await until('The first screen', () => shell.document.querySelector(waitsFor))
  bench.addButton('Back key', () => shell.document.dispatchEvent(new Event('backbutton')))
  for (const text of taps) await tap(shell, text)
}

/** The shell as it is released, at one of its routes. */
export const shellScreen = (title: string, route: string, options: ShellOptions = {}): Entry => ({
  title,
  open: bench => visit(bench, options, () => bench.show('/index.html', {}, `#${route}`)),
})

/** A developer's build of the shell at a route, for `play` to open what no screen does. It imports what it shows. */
export const shellScene = (
  title: string,
  route: string,
  play: () => Promise<unknown>,
  options: SceneOptions = {},
): Entry => ({
  title,
  scene: {
    base: '/',
    async play() {
      await options.prepare?.()
      await (await import('./shellStage.ts')).startShell(route, options.user !== null)
      await play()
    },
  },
  open: bench => visit(bench, options, () => bench.showScene()),
})
