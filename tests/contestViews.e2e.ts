/*
 * Plays one contest that holds every entry of `everyView`, and checks the part number before each
 * one and the score after it. The clock is held before the page opens, so the test moves the game
 * on itself through `ContestPage.pass`. The group of a view decides which taps have to come before
 * the keys.
 */
import { everyView } from '../workbench/contest/viewsContest.ts'
import { ContestPage } from './contestPage.ts'
import { expect, signedIn, test } from './fixture.ts'

test.use({ viewport: { width: 640, height: 360 } })

/** The operands light up in their order, and each is tapped when it has. */
async function findOperands(contest: ContestPage, count: number): Promise<void> {
  await contest.pass(1200, 100)
  for (let k = 0; k < count; k++) {
    await contest.tapChild('gridContainer', 'yello')
    await contest.pass(1000, 100)
  }
}

test('an ordinary contest through every view', async ({ page, site }) => {
  test.slow()
  await ContestPage.holdClock(page)
  await signedIn(page, site)
  await page.goto('./workbench/?open=contest/views/all&bare')
  const contest = await ContestPage.of(page)

  for (const [part, { questions, setting }] of everyView.entries()) {
    await contest.hearIntro()
    expect(await contest.state()).toMatchObject({ part, rest: undefined })
    for (const { q, a } of questions) {
      if (setting.group === 'reactionCount') await findOperands(contest, q.split(',').length)
      // The sums still on the board stand in their order.
      if (setting.group === 'clearScreen') await contest.tapChild('containerBox')
      await contest.waitForKeys()
      await contest.type(a)
    }
    // Each part brings 20 points, so the score must be 20 after part 0 and 60 after part 2.
    expect(await contest.state()).toMatchObject({ score: 20 * (part + 1) })
    await contest.pass(5000, 1000)
  }

  // A second `goFinish`, an alert or a message would lengthen the list and fail the test.
  const told = await page.evaluate<{ method: string }[]>('told')
  expect(told.map(({ method }) => method).filter(method => /goFinish|alert|message/.test(method))).toEqual([
    'goFinish',
  ])
})
