/*
 * Puts a student and a teacher into the same room on two pages and checks that the teacher's view
 * moves on with the student's answer, and that the teacher's button takes the student to the
 * ranking.
 */
import { DrawnPage } from './drawnPage.ts'
import { expect, order, signedIn, test } from './fixture.ts'

const roomId = '1021'
const viewport = { width: 640, height: 360 }

// The long thinking time leaves the step to the second question to the student's answer.
test.use({ viewport, pace: { gather: 500, thinking: 3_600_000 } })

test('a teacher follows a student from question to question, and ends the round', async ({
  browser,
  page,
  site,
}) => {
  test.slow()
  await order(page, site, 'round', { roomId, action: 'create' })
  const student = new DrawnPage(page)
  await signedIn(page, site)
  await page.goto(`./#/game/exam/?roomId=${roomId}`)
  await student.tap('准备')
  await student.find('看心算(1/15)')

  const desk = await browser.newPage({ viewport, hasTouch: true, baseURL: site.address })
  const teacher = new DrawnPage(desk)
  await desk.goto('./workbench/?open=classroom/teacher/room&bare')
  await teacher.find('正在观察: 林小满 (第1/39题)')

  await student.answer(await student.total())
  await teacher.find('正在观察: 林小满 (第2/39题)')
  await teacher.find('看心算(2/15)')
  // The student's second question is awaited first, or its total could still be that of the first.
  expect(await teacher.total()).toBe(await student.find('看心算(2/15)').then(() => student.total()))

  await desk.evaluate(() => document.querySelectorAll<HTMLElement>('nav button')[2].click())
  await teacher.find('答题详情')
  await student.find('排行榜')
  await desk.close()
})
