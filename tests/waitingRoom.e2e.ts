/*
 * Takes a student into a classroom, from the list on the home screen or from a practice, and gets
 * the round going. The classroom runs in an iframe and is read through its `window.Lib`;
 * `getReady` needs the frame that `waitingRoom` has found.
 */
import type { Frame, Page } from '@playwright/test'
import { expect, signedIn, test } from './fixture.ts'

/**
 * Adds types only; the values come from the scripts of the classroom page.
 */
declare global {
  /** What the classroom page shows to whoever looks into it. */
  interface Window {
    $_RANK: { groupCount: number }
    Lib?: {
      page: {
        readyRoom?: { members: { ready: boolean }[]; readyBtn: { label: string } }
        exam?: { questions: object[] }
      }
    }
  }
}

/** The classroom page, once its waiting room has players. */
async function waitingRoom(page: Page): Promise<Frame> {
  const frame = await (await page.waitForSelector('iframe')).contentFrame()
  if (!frame) throw new Error('The game page has no frame')
  // A missing room and an empty one are both falsy, so the wait goes on through either.
  await frame.waitForFunction(() => window.Lib?.page.readyRoom?.members.length)
  return frame
}

async function join(page: Page, title: string): Promise<Frame> {
  await page.goto('./')
  await page.getByRole('listitem').filter({ hasText: title }).getByText('加 入').tap()
  return waitingRoom(page)
}

/** Presses the ready button; the round's questions show that it has begun. */
async function getReady(page: Page, classroom: Frame): Promise<void> {
  await classroom.waitForFunction(() => window.Lib?.page.readyRoom?.readyBtn.label === '准备')
  // A fixed point of the page, not an element: another viewport or layout moves the button away
  // from it. The label is awaited first, so that the tap isn't too early.
  await page.touchscreen.tap(1789, 949)
  await classroom.waitForFunction(() => window.Lib?.page.exam?.questions.length)
  expect(await classroom.evaluate(() => window.Lib?.page.readyRoom)).toBeUndefined()
}

test.beforeEach(({ page, site }) => signedIn(page, site))

for (const [title, teams] of [
  ['三分钟挑战赛', 0],
  ['红蓝对抗赛', 2],
  ['四队赛龙舟', 4],
] as const) {
  test(`the class gathers in the room "${title}" and plays as ${teams || 'no'} teams`, async ({ page }) => {
    const classroom = await join(page, title)
    expect(await classroom.evaluate(() => window.$_RANK.groupCount)).toBe(teams)
    await getReady(page, classroom)
  })
}

test('a practice starts when the student is ready', async ({ page }) => {
  await page.goto('./#/demonstrate/?id=133')
  for (const name of ['心算三项 低年级组', '看心算'])
    await page.getByRole('button', { name, exact: true }).tap()
  await getReady(page, await waitingRoom(page))
})
