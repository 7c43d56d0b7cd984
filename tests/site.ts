import type { AddressInfo } from 'node:net'
import type { Page } from '@playwright/test'
import { type Answer, readResults, readRoomDetail } from '#common/wire/room'
import { usualDemoPassword } from '../service/data/people.ts'
import { type ServiceOptions, startService } from '../service/main.ts'
import { answerPages, listenLocally } from '../tools/pages.ts'
import { BadLine } from './badLine.ts'

/** A service and a server of the built pages. */
export interface Site {
  /** Of the pages, ending in "/". */
  address: string
  /** Of the service, ending in "/"; its control page is at `demo/`. */
  service: string
  /** On which the pages reach the service; `service` leads past it. */
  line: BadLine
  demoPassword: string
  close(): Promise<void>
}

/** Starts a site on free ports. */
export async function startSite(
  options: Pick<ServiceOptions, 'pace' | 'rooms' | 'clock'> = {},
): Promise<Site> {
  const pages = await listenLocally(0)
  const address = `http://localhost:${(pages.address() as AddressInfo).port}`
  const demoPassword = usualDemoPassword
  const service = await startService({ port: 0, pageOrigins: [address], demoPassword, ...options })
  const line = await BadLine.to(service.port)
  pages.on('request', answerPages(line.port))
  return {
    address: `${address}/`,
    service: `http://127.0.0.1:${service.port}/`,
    line,
    demoPassword,
    async close() {
      line.close()
      pages.close()
      pages.closeAllConnections()
      await service.close()
    },
  }
}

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

/** What the room has booked of the student "demo". */
export async function answersOf(page: Page, site: Site, roomId: number): Promise<Answer[]> {
  const { pkRoundPlayerVOList } = readRoomDetail(await roomDetail(page, site, roomId))
  return readResults(pkRoundPlayerVOList.find(({ uuserId }) => uuserId === 2001)?.results ?? '')
}

/** What the service's control page does at the press of a button. */
export const order = (page: Page, { service }: Site, what: string, form: Record<string, string> = {}) =>
  page.request.post(`${service}demo/${what}`, { form })
