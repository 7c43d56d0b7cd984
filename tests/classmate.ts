/*
 * Sends answers straight to the service over a socket from the test process, so nothing done to
 * the page's own connection holds them up.
 */
import type { Page } from '@playwright/test'
import { WebSocket } from 'ws'
import { roomDetail, type Site, signIn } from './site.ts'

/** Another student answers the first questions right, on a device of his own. */
export async function answerAsClassmate(
  page: Page,
  site: Site,
  roomId: number,
  count: number,
): Promise<void> {
  const { pkRoundId } = await roomDetail(page, site, roomId)
  const token = await signIn(page, site, 'demo2')
  const query = `userId=2002&role=student&roomId=${roomId}&token=${token}`
  // Replacing only `http` also turns `https` into `wss`.
  const socket = new WebSocket(`${site.service.replace('http', 'ws')}vorpex/web/socket/msg?${query}`)
  await new Promise(done => socket.once('open', done))
  // Answers 0 to `count` - 1 go out without waiting for replies.
  for (let i = 0; i < count; i++) {
    const saved = { event: 'SAVE_ANSWER', userId: 2002, msgNo: String(i), pkRoundId, a: 'T', i, u: '1', t: 0 }
    socket.send(JSON.stringify(saved))
  }
}
