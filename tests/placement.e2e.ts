/*
 * Fails a placement test on purpose and checks what its host is told. Zeros are given until the
 * service has stored five answers; counting there, not by taps, includes a question whose time ran
 * out. The host's messages and the stored end mark must then agree.
 */
import type { GameApiMessage } from '#common/bridge/line'
import { DrawnPage } from './drawnPage.ts'
import { answersOf, expect, order, test } from './fixture.ts'

test.use({ viewport: { width: 640, height: 360 }, pace: { gather: 500, thinking: 3_600_000 } })

test('a placement test outlives a lost request, ends at the fifth mistake and tells its host', async ({
  page,
  site,
}) => {
  test.slow()
  const screen = new DrawnPage(page)
  await page.goto('./workbench/?open=classroom/placement/inRoom&bare')
  // In place before the tap that starts the test; the questions have to appear in spite of two
  // failures.
  await order(page, site, 'fault', { kind: 'fail', path: 'tvabacus/level_questions', times: '2' })
  await screen.tap('准备')
  await screen.find('乘法口诀')
  // No product of the times tables is 0; one whose time runs out on a slow machine is as wrong.
  for (let given = 0; given < 5; given = (await answersOf(page, site, 1020)).length) await screen.answer(0)

  const told = () => page.evaluate<GameApiMessage[]>('window.told')
  await expect.poll(async () => (await told()).map(({ method }) => method)).toContain('goFinish')
  const results = (await told()).filter(({ method }) => /^setAiTest|^goFinish/.test(method))
  // Matching an array also fixes its length and order: each message comes once, and goFinish last.
  expect(results).toMatchObject([
    { method: 'setAiTestReplies', param: Array(5).fill({ r: 'F' }) },
    { method: 'setAiTestQuestions', param: Array(5).fill({ t: 'multiply' }) },
    {
      method: 'setAiTestMsg',
      param: { rule: 'fast', stage: 1, result: { rightCount: 0, wrongCountStage1: 5 } },
    },
    { method: 'goFinish' },
  ])
  // `[...Array(4), 'T']` holds four undefined values, so only the fifth answer may carry the end
  // mark.
  expect((await answersOf(page, site, 1020)).map(({ isEnd }) => isEnd)).toEqual([...Array(4), 'T'])
})
