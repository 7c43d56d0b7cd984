/*
 * Plays exam rounds in a browser while the connection goes silent, breaks, slows down or loses
 * files, and compares what the page shows with the answers that the service has saved. Some tests
 * spoil `site.line`, others intercept the page's own traffic. Each test has a room of its own, so
 * that saved answers don't mix.
 */
import type { Page } from '@playwright/test'
import { parseJson } from '#common/read'
import { readQuestionBlocks } from '#common/wire/questions'
import { readResults, readRoomDetail } from '#common/wire/room'
import { answerAsClassmate } from './classmate.ts'
import { DrawnPage } from './drawnPage.ts'
import { answersOf, button, expect, order, roomDetail, type Site, signedIn, test } from './fixture.ts'

const roomId = 1001

// A pace of its own gives this file a service of its own, whose round nobody else has played.
test.use({
  viewport: { width: 640, height: 360 },
  pace: { gather: 400, thinking: 3_600_000, absence: 3_600_000 },
})
test.slow()
// Also after a failed test, so that a cut or slowed line doesn't spoil the next one.
test.afterEach(({ site }) => site.line.heal())

async function enter(page: Page, site: Site, roomId: number): Promise<DrawnPage> {
  await signedIn(page, site)
  await page.goto(`./#/game/exam/?roomId=${roomId}`)
  const screen = new DrawnPage(page)
  await screen.find('准备', true)
  return screen
}

const answered = async (page: Page, site: Site, roomId: number) =>
  (await answersOf(page, site, roomId)).map(({ i }) => i)

test('a line that goes silent costs neither an answer nor a question', async ({ page, site }) => {
  // Each connection has its own flag. Silencing those of the list leaves a later one working, so
  // the page can succeed when it connects again. The route has to stand before the page opens its
  // socket.
  const lines: { isSilent: boolean }[] = []
  await page.routeWebSocket(/socket\/msg/, near => {
    const far = near.connectToServer()
    const line = { isSilent: false }
    lines.push(line)
    near.onMessage(text => line.isSilent || far.send(text))
    far.onMessage(text => line.isSilent || near.send(text))
  })
  const screen = new DrawnPage(page)
  await signedIn(page, site)
  await page.goto(`./#/game/exam/?roomId=${roomId}`)
  await screen.tap('准备')
  await screen.find('看心算(1/15)')

  const room = async () => {
    const { questions, pkRoundPlayerVOList } = readRoomDetail(await roomDetail(page, site, roomId))
    const own = pkRoundPlayerVOList.find(({ uuserId }) => uuserId === 2001)
    return {
      answered: readResults(own?.results ?? '').map(({ i }) => i),
      asked: readQuestionBlocks(parseJson(questions)).flatMap(block => block.questions.map(({ q }) => q)),
    }
  }
  // Counted before the silence. With 15 questions the classmate answers 14, and the message about
  // the added ones can't reach the page over its muted socket.
  const atStart = (await room()).asked.length
  for (const line of lines) line.isSilent = true
  // When a classmate runs short of questions, everybody gets more.
  await answerAsClassmate(page, site, roomId, atStart - 1)
  await expect.poll(async () => (await room()).asked.length).toBeGreaterThan(atStart)

  await screen.tap('7')
  await screen.seeAfter(() => screen.tap('确定'), '链接断开，正在尝试第1次重连...')
  // The answer was given on a dead socket, so it arrives only after the page has noticed the
  // silence and connected again.
  await expect.poll(async () => (await room()).answered, { timeout: 50_000 }).toEqual([0])
  const asked = await (await screen.frame()).evaluate('Lib.page.exam.questions.map(({ q }) => q)')
  // A wrong answer may have put its question in once more.
  expect(asked).toEqual(expect.arrayContaining((await room()).asked))
})

test('a line that is away for longer than the page tries costs no answer', async ({ page, site }) => {
  const screen = await enter(page, site, 1002)
  await screen.tap('准备')
  await screen.find('看心算(1/12)')
  // With 5 seconds on the way, the answer is still inside the line when the cut destroys the
  // connection. That is why nothing is saved below.
  site.line.slowDown({ delay: 5000 })
  await screen.answer(7)
  site.line.cut()
  await screen.find('网络链接异常，请退出重试')
  await expect(button(page, '返回')).toBeVisible()
  expect(await answered(page, site, 1002)).toEqual([])

  site.line.heal()
  // Nothing is tapped here: the page has to recover by itself and deliver the lost answer 0 before
  // answer 1.
  await screen.seeGo('网络链接异常，请退出重试')
  await expect(button(page, '返回')).toBeHidden()
  await screen.find('看心算(2/12)')
  await screen.answer(7)
  await expect.poll(() => answered(page, site, 1002)).toEqual([0, 1])
})

test('pictures that the line loses twice come all the same', async ({ page, site }) => {
  const tries = new Map<string, number>()
  await page.route('**/code/vorpexExam-*', route => route.abort())
  await page.route(/vorpexExam\/(version|res\/atlas)/, route => {
    // Counted by path without the query, so that a repeated request with another query still
    // counts as the same file. Tries 1 and 2 fail, try 3 goes through.
    const { pathname } = new URL(route.request().url())
    const count = (tries.get(pathname) ?? 0) + 1
    tries.set(pathname, count)
    return count < 3 ? route.abort() : route.continue()
  })
  await enter(page, site, 1003)
  // A smaller number would mean that the page gave up on a file. With no file asked for at all,
  // the minimum would be Infinity and fail too.
  expect(Math.min(...tries.values())).toBe(3)
})

test('a student whose line goes silent in the waiting room comes into the running round', async ({
  page,
  site,
}) => {
  await page.clock.install()
  // Listens before the page opens its socket. The line goes silent only after one PONG, when the
  // connection has proved to work.
  const pong = page
    .waitForEvent('websocket')
    .then(socket => socket.waitForEvent('framereceived', ({ payload }) => payload === 'PONG'))
  const screen = await enter(page, site, 1004)
  await page.clock.fastForward('00:20')
  await pong
  site.line.goSilent()
  await order(page, site, 'round', { roomId: '1004', action: 'start' })
  // Three jumps instead of one of a minute, because a jump fires a due timer at most once.
  for (let beat = 0; beat < 3; beat++) await page.clock.fastForward('00:20')
  await screen.find('链接断开，正在尝试第1次重连...')
  site.line.heal()
  await screen.find('img/battle-icon.png')
})

test('on a slow line a double tap gets ready, and each answer counts once', async ({ page, site }) => {
  const screen = await enter(page, site, 1022)
  site.line.slowDown({ delay: 2000 })
  const { x, y } = await screen.placeOf('准备')
  // The reply to the first tap needs at least 4 seconds both ways, so the second tap falls before
  // it.
  for (let tap = 0; tap < 2; tap++) await page.touchscreen.tap(x, y)
  for (const question of [1, 2, 3]) {
    await screen.find(`看心算(${question}/15)`)
    await screen.answer(7)
  }
  await expect.poll(() => answered(page, site, 1022)).toEqual([0, 1, 2])
})
