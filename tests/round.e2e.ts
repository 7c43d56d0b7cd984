/*
 * Plays one round from the home screen to the next waiting room: a right answer, a wrong one, a
 * classmate who overtakes, and an end that comes while a dialog is open. Rankings are read from
 * the texts drawn on the canvas, and the points won must show up afterwards.
 */
import { answerAsClassmate } from './classmate.ts'
import { DrawnPage } from './drawnPage.ts'
import { expect, order, signedIn, test } from './fixture.ts'

const roomId = 1001

/** The simulated classmates come, and then only look on: nobody but the test moves the ranking. */
test.use({
  viewport: { width: 960, height: 540 },
  pace: { gather: 500, thinking: 3_600_000, pause: 3_600_000 },
})

/**
 * The verdict is a picture that has to follow the tap, so each answer is known to be judged before
 * the next begins.
 */
async function answer(screen: DrawnPage, value: number, verdict: string): Promise<void> {
  await screen.type(value)
  await screen.seeAfter(() => screen.tap('确定'), verdict)
}

test('a whole round, from the home screen to the points in the next waiting room', async ({ page, site }) => {
  test.slow()
  const screen = new DrawnPage(page)
  await signedIn(page, site)
  await page.goto('./')
  await page.getByRole('listitem').filter({ hasText: '三分钟挑战赛' }).getByRole('button').tap()
  await screen.seeAfter(() => screen.tap('准备'), 'img/notice/head.png')

  await screen.find('看心算(1/15)')
  await answer(screen, await screen.total(), 'img/right.png')
  await screen.find('看心算(2/15)')
  await answer(screen, (await screen.total()) + 1, 'img/wrong.png')
  await screen.find('看心算(3/15)')

  const row = async (name: string) => {
    const shown = (await screen.shown()).filter(what => !what.startsWith('img/'))
    // Pictures are left out, so a row is the name, one more text, then points, right, wrong and
    // place; `+ 2` skips the first two. An absent name yields unrelated texts, and the poll tries
    // again.
    const [points, right, wrong, place] = shown.slice(shown.indexOf(name) + 2)
    return { points, right, wrong, place }
  }
  await expect.poll(() => row('林小满(我)')).toEqual({ points: '10', right: '1', wrong: '1', place: '1' })
  await answerAsClassmate(page, site, roomId, 2)
  await expect.poll(() => row('周子航')).toEqual({ points: '20', right: '2', wrong: '0', place: '1' })
  await expect.poll(() => row('林小满(我)')).toMatchObject({ points: '10', place: '2' })

  // Confirming without an answer opens a dialog, which the end of the round must take away.
  await screen.tap('确定')
  const request = page.getByRole('dialog').getByText('请输入答案')
  await expect(request).toBeVisible()
  await order(page, site, 'round', { roomId: String(roomId), action: 'end' })
  await screen.find('排行榜')
  await expect(request).toBeHidden()
  await screen.seeAfter(() => screen.tap('确定'), '距下一等级还差：90分')
  await screen.find('等待老师出题')
  // Agrees with the 90 points said to be lacking: 1910 + 90 puts the next level at 2000.
  await screen.find('积分:1910')
})
