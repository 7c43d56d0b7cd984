import { test as base, type Page } from '@playwright/test'
import { startService } from '../service/main.ts'
import type { Pace } from '../service/pace.ts'
import { servePages } from '../tools/pages.ts'
import { nextFree } from '../tools/ports.ts'

/** Each worker of the test run has a service and a server of the built pages to itself. */
export interface Site {
  /** Of the pages, ending in "/". */
  address: string
  /** Of the service, ending in "/"; its control page is at `demo/`. */
  service: string
  demoPassword: string
}

export const test = base.extend<object, { pace: Partial<Pace>; site: Site }>({
  /** How fast teacher and classmates are, where the usual pace doesn't fit. */
  pace: [{}, { scope: 'worker', option: true }],
  site: [
    async ({ pace }, use, { parallelIndex }) => {
      const port = await nextFree(8500 + parallelIndex * 10)
      const address = `http://localhost:${port}`
      const demoPassword = 'abacus'
      const service = await startService({ port: 0, pageOrigins: [address], demoPassword, pace })
      const pages = await servePages(port, service.port)
      await use({ address: `${address}/`, service: `http://127.0.0.1:${service.port}/`, demoPassword })
      pages.close()
      pages.closeAllConnections()
      await service.close()
    },
    { scope: 'worker' },
  ],
  baseURL: ({ site }, use) => use(site.address),
})

export async function signIn(page: Page, { service, demoPassword }: Site, name: string): Promise<string> {
  const query = new URLSearchParams({ name, password: demoPassword })
  const { token } = await (await page.request.get(`${service}login?${query}`)).json()
  return token
}

/** As after a sign-in on a device whose user has agreed to the terms. */
export async function signedIn(page: Page, site: Site, name = 'demo') {
  const token = await signIn(page, site, name)
  await page.context().addCookies([{ name: '_tv_token', value: token, url: site.address }])
  await page.addInitScript(() => localStorage.setItem('termsAgreed', 'true'))
}

/** The room as the service tells it to a student. */
export async function roomDetail(page: Page, site: Site, id: number, name = 'demo') {
  const query = new URLSearchParams({ id: String(id), token: await signIn(page, site, name) })
  const { payload } = await (
    await page.request.get(`${site.service}vorpex/pkRoom/getPkRoomDetail?${query}`)
  ).json()
  return payload
}

/** What the service's control page does at the press of a button. */
export const order = (page: Page, { service }: Site, what: string, form: Record<string, string> = {}) =>
  page.request.post(`${service}demo/${what}`, { form })

export { expect } from '@playwright/test'
