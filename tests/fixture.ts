import { test as base, type Page } from '@playwright/test'
import { startService } from '../service/main.ts'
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

export const test = base.extend<object, { site: Site }>({
  site: [
    // biome-ignore lint/correctness/noEmptyPattern: the test runner reads what a fixture needs from its first argument
    async ({}, use, { parallelIndex }) => {
      const port = await nextFree(8500 + parallelIndex * 10)
      const address = `http://localhost:${port}`
      const demoPassword = 'abacus'
      const service = await startService({ port: 0, pageOrigins: [address], demoPassword })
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

/** As after a sign-in on a device whose user has agreed to the terms. */
export async function signedIn(page: Page, { address, service, demoPassword }: Site, name = 'demo') {
  const query = new URLSearchParams({ name, password: demoPassword })
  const { token } = await (await page.request.get(`${service}login?${query}`)).json()
  await page.context().addCookies([{ name: '_tv_token', value: token, url: address }])
  await page.addInitScript(() => localStorage.setItem('termsAgreed', 'true'))
}

export { expect } from '@playwright/test'
