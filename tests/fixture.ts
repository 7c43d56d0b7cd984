import { test as base, type Page } from '@playwright/test'
import type { Pace } from '../service/pace.ts'
import type { RoomPlan } from '../service/rooms/types.ts'
import { type Site, startSite } from './site.ts'
import { recordToasts } from './toasts.ts'

/** Runs in every page: the roads are played with the language's library as the oldest browsers have it. */
function withoutNewerBuiltIns(): void {
  const remove = (owner: object, names: string) => {
    for (const name of names.split(' ')) Reflect.deleteProperty(owner, name)
  }
  remove(Array.prototype, 'at findLast findLastIndex toReversed toSorted toSpliced with')
  remove(String.prototype, 'at')
  remove(Object, 'hasOwn groupBy')
  remove(Promise, 'withResolvers')
  remove(globalThis, 'structuredClone')
}

/** Each worker of the test run has a site to itself. */
export const test = base.extend<object, { pace: Partial<Pace>; plans: { rooms?: RoomPlan[] }; site: Site }>({
  /** How fast teacher and classmates are, where the usual pace doesn't fit. */
  pace: [{}, { scope: 'worker', option: true }],
  /** Other rooms than the usual ones. */
  plans: [{}, { scope: 'worker', option: true }],
  site: [
    async ({ pace, plans }, use) => {
      const site = await startSite({ pace, ...plans })
      await use(site)
      await site.close()
    },
    { scope: 'worker' },
  ],
  page: async ({ page }, use) => {
    await recordToasts(page)
    await use(page)
  },
  async context({ context }, use) {
    await context.addInitScript(withoutNewerBuiltIns)
    await use(context)
  },
  baseURL: ({ site }, use) => use(site.address),
})

export { expect } from '@playwright/test'
export { answersOf, order, roomDetail, type Site, signedIn, signIn } from './site.ts'
export { expectToast } from './toasts.ts'

export const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
export const press = (page: Page, name: string) => button(page, name).tap()
