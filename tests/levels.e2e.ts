/*
 * Plays one room that has two levels, with a student who answers one question in each and so
 * reaches the end screen while the round is still open. The answers are read back from the service
 * before the round is ended by order, and the ranking must then replace the waiting notice.
 */
import { rooms } from '../service/data/rooms.ts'
import { levels } from '../service/rooms/kinds.ts'
import { DrawnPage } from './drawnPage.ts'
import { answersOf, expect, order, signedIn, test } from './fixture.ts'

const roomId = 1003
/** The usual room with shorter levels; it stays open, so that a slow machine is not cut off. */
const kind = { ...levels(20, 3, ['看心算', '乘法小能手']), length: 600_000 }

test.use({
  viewport: { width: 640, height: 360 },
  pace: { gather: 500, thinking: 3_600_000 },
  plans: { rooms: rooms.filter(({ id }) => id === roomId).map(room => ({ ...room, kind })) },
})

test('a round leads through both levels, and whoever leaves its end screen early gets the room’s results', async ({
  page,
  site,
}) => {
  test.slow()
  const screen = new DrawnPage(page)
  await signedIn(page, site)
  await page.goto(`./#/game/exam/?roomId=${roomId}`)
  await screen.tap('准备')
  await screen.find('看心算(1/60)')
  await screen.seeAfter(async () => screen.answer(await screen.total()), 'img/bar_robot.png')
  await screen.find('竖式乘算(1/60)')
  await screen.answer(1)
  await screen.find('排行榜')
  await screen.tap('确定')
  await screen.find('游戏已结束，请等待结果')
  // The waiting notice has to survive a reload, not only the tap that led to it.
  await page.reload()
  await screen.find('游戏已结束，请等待结果')
  const answers = await answersOf(page, site, roomId)
  // Indices run on across levels: the first has 60 questions, 0 to 59, so the second begins at 60.
  expect(answers.map(({ i, a, isEnd }) => [i, a, isEnd])).toEqual([
    [0, 'T', undefined],
    [60, 'F', undefined],
  ])
  await order(page, site, 'round', { roomId: String(roomId), action: 'end' })
  await screen.find('排行榜')
})
