/*
 * Starts castle rounds while the page still lacks something it needs, and checks that the student
 * can play all the same. The service gets a single room, turned into a castle room, and the tests
 * order its rounds to start and end. They share that room, so each ends its round when it is done.
 */
import { rooms } from '../service/data/rooms.ts'
import { castle } from '../service/rooms/kinds.ts'
import { chromiumPath, withoutPixels } from '../tools/chromium.ts'
import { DuelPage } from './duelPage.ts'
import { expect, order, signedIn, test } from './fixture.ts'

const roomId = 1011
/** The classmates choose at once; the student's own choice is not waited for long. */
const kind = castle(1, { roleSelectWaitTime: 12 })

test.use({
  viewport: { width: 640, height: 360 },
  launchOptions: {
    executablePath: chromiumPath(),
    args: [withoutPixels, '--autoplay-policy=no-user-gesture-required'],
  },
  pace: { gather: 100, choosing: 1000, chosen: 100, thinking: 3_600_000 },
  plans: { rooms: rooms.filter(({ id }) => id === roomId).map(room => ({ ...room, kind })) },
})

for (const late of ['the room’s detail', 'the game’s files'])
  test(`a castle game starts before ${late}: the student finds all classmates, and plays`, async ({
    page,
    site,
  }) => {
    test.slow()
    const screen = new DuelPage(page)
    // Listens before the page is opened, so that the start message can't be missed.
    const hasBegun = new Promise<void>(done =>
      page.on('websocket', socket =>
        socket.on('framereceived', ({ payload }) => {
          if (payload.includes('SERVER_GAME_START')) done()
        }),
      ),
    )
    // Either the service answers two requests for the room late, or the castle's files are held
    // back until the round has begun.
    const isDetail = late === 'the room’s detail'
    if (isDetail)
      await order(page, site, 'fault', { kind: 'slow', path: 'vorpex/pkRoom/', times: '2', delay: '4000' })
    else await page.route(/castle/, route => hasBegun.then(() => route.continue()))

    await signedIn(page, site)
    const asked = page.waitForRequest(/getPkRoomDetail/)
    await page.goto(`./#/game/exam/?roomId=${roomId}`)
    await asked
    // With a late detail the button can't be waited for; it is enough that the detail has been
    // asked for.
    if (!isDetail) await screen.find('准备')
    await order(page, site, 'round', { roomId: String(roomId), action: 'start' })
    await hasBegun
    await screen.solve()
    expect(await screen.look('board.userRoleContainers.size')).toBe(4)
    await order(page, site, 'round', { roomId: String(roomId), action: 'end' })
  })

test('files that the line never answers for keep nobody long from a castle game, and its code can be asked for again', async ({
  page,
  site,
}) => {
  test.slow()
  const swallowed = new Set<string>()
  await page.route(/click-2|res\/atlas\/img1|version\.json|castle\/bg|castleParts/, async route => {
    const { pathname } = new URL(route.request().url())
    // The first request for a path is left without any answer, neither continued nor aborted; a
    // second one goes through.
    if (swallowed.has(pathname)) await route.continue()
    else swallowed.add(pathname)
  })
  await signedIn(page, site)
  await page.goto(`./#/game/exam/?roomId=${roomId}`)
  const screen = new DuelPage(page)
  await screen.find('准备')
  await order(page, site, 'round', { roomId: String(roomId), action: 'start' })
  await screen.find('加载中...')
  const again = page.frameLocator('iframe').getByRole('button', { name: '重新加载' })
  await expect(again).toBeHidden()
  // The click waits until the button shows, which it didn't do at first.
  await again.click()
  await screen.solve()
  // At least six different paths must have hung, or the test would prove little.
  expect(swallowed.size).toBeGreaterThan(5)
  await order(page, site, 'round', { roomId: String(roomId), action: 'end' })
})
