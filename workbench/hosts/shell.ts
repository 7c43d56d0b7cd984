import { cookie } from '#common/cookie'
import { persistentData } from '#common/storage'
import type { Entry } from '../entry.ts'
import { signIn } from './service.ts'

export interface ShellOptions {
  /** A demo account; null: nobody is signed in. */
  user?: string | null
  /** Prepares storage or service. */
  before?(): unknown
  /** Texts to tap, one after the other, on the way to a dialog. */
  taps?: readonly string[]
}

const patience = 30_000

/** Looks again and again until something is found. */
export async function until<Found>(what: string, find: () => Found | null | undefined): Promise<Found> {
  for (const end = Date.now() + patience; Date.now() < end; ) {
    const found = find()
    if (found) return found
    await new Promise(done => setTimeout(done, 50))
  }
  throw new Error(`${what} didn't come`)
}

async function tap({ document }: Window, text: string): Promise<void> {
  const bears = (each: Element) => each.textContent?.trim() === text || each.ariaLabel === text
  const target = await until(`"${text}"`, () =>
    [...document.body.querySelectorAll('*')]
      .filter(each => bears(each) && each.getClientRects().length > 0)
      .at(-1),
  )
  for (const type of ['pointerdown', 'pointerup', 'click']) {
    target.dispatchEvent(new PointerEvent(type, { bubbles: true, isPrimary: true }))
  }
}

/** The shell itself, at one of its routes. */
export function shellScreen(title: string, route: string, options: ShellOptions = {}): Entry {
  const { user = 'demo', before, taps = [] } = options
  return {
    title,
    async open(bench) {
      if (user) await signIn(user)
      else cookie.remove('_tv_token')
      persistentData.set('termsAgreed', 'true')
      persistentData.set('langType', bench.chosen('lang') ?? 'CN')
      await before?.()
      const shell = await bench.show('/index.html', {}, `#${route}`)
      await until('The first screen', () => shell.document.querySelector('#app main'))
      for (const text of taps) await tap(shell, text)
    },
  }
}
