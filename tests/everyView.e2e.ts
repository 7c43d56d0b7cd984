import type { Frame, Page } from '@playwright/test'
import type { ExamQuestion } from '../common/wire/questions.ts'
import { DrawnPage } from './drawnPage.ts'
import { expect, signedIn, test } from './fixture.ts'
import { answersOf } from './site.ts'

const roomId = 1020
const viewport = { width: 640, height: 360 }

test.use({ viewport, pace: { gather: 500, thinking: 3_600_000, pause: 3_600_000 } })

/** In the page: its frames count five times as fast, so that notices and flashes pass quickly. */
function hurry(): void {
  if (!location.pathname.includes('vorpexExam')) return
  const [now, request] = [performance.now.bind(performance), requestAnimationFrame]
  performance.now = () => 5 * now()
  globalThis.requestAnimationFrame = frame => request(time => frame(5 * time))
}

/** From the view on screen to one of its nodes, member by member. */
type Path = (string | number)[]

interface Screen {
  index: number
  group: string
  /** The one on screen, and those behind it. */
  questions: Required<ExamQuestion>[]
}

/** In the page: the first screen after a question that takes an answer. */
function nextScreen(after: number): Screen | undefined {
  const { current, view, questions, templateSettings } = Object(globalThis.Lib?.page.exam)
  if (!(current > after && view?.visible && !view.isReplyLocked)) return undefined
  return { index: current, group: templateSettings[current].group, questions: questions.slice(current) }
}

/** In the page: where a node can be tapped, from 0 to 1 across and down; nothing while it can't. */
function placeOf(path: Path): { x: number; y: number } | undefined {
  const { view } = Object(globalThis.Lib?.page.exam)
  const node = path.reduce((owner, name) => owner?.[name], view)
  for (let above = node; above !== view; above = above.parent)
    if (!above?.visible || above.disabled) return undefined
  const { x, y } = node.toStage({ x: (node.width || 100) / 2, y: (node.height || 100) / 2 })
  return { x: x / view.width, y: y / view.height }
}

const keys = (answer: string | number): Path[] =>
  [...String(answer)].map(key => [`keyboardBtn${{ '-': 'Minus', '.': 'Dot' }[key] ?? key}Node`])
const ok = ['keyboardBtnOkNode']

/** Sets a number on a board with so many rods. */
const beads = (number: string, rods: number, board = 0): Path[] =>
  [...number.padStart(rods, '0')].flatMap((digit, rod) => {
    const lines = [...(Number(digit) >= 5 ? [0] : []), ...(Number(digit) % 5 ? [Number(digit) % 5] : [])]
    return lines.map(line => ['abacuses', board, 'beads', rod, line])
  })

const sum = (items: string[]) => items.reduce((total, item) => total + Number(item), 0)

/** The taps that answer a screen. */
function answer({ group, questions }: Screen, isRight: boolean): Path[] {
  const [{ a, qa, oa, o }, second] = questions
  const given = isRight ? a : a.replace(/.$/, last => (last === '1' ? '2' : '1'))
  switch (group) {
    case 'table': {
      const columns = questions.slice(0, 3).map(question => question.qa)
      const rows = qa.map((_, row) => columns.map(items => items[row]))
      const totals = [...columns, ...rows].map(sum).concat(sum(columns.flat()) + (isRight ? 0 : 1))
      return totals.flatMap(total => [...keys(total), ok])
    }
    case 'doubleCal':
      return [...keys(given), ['rightAnswerBox'], ...keys(second.a), ok]
    case 'formsDrawBead': {
      const boards = given.split(',').flatMap((total, k) => beads(total, Math.max(total.length, 2), k))
      return [...boards, ['btnConfirmNode']]
    }
    case 'digitDrawBead':
    case 'listenDrawBead':
      return [...beads(given, 3), ['btnConfirmNode']]
    case 'digitChoiceBead':
      return [['beads', oa.findIndex(option => (option === a) === isRight)]]
    case 'listenPluckBead':
      return [[isRight ? 'btnRight' : 'btnWrong']]
    case 'formulaOpt': {
      const isWanted = (option: string) => a.includes(option) === isRight
      return [['answerBox', 'children', JSON.parse(o).findIndex(isWanted)], ['btnConfirm']]
    }
    default:
      return [...keys(given), ok]
  }
}

async function tap(page: Page, frame: Frame, path: Path): Promise<void> {
  const { x = 0, y = 0 } = (await (await frame.waitForFunction(placeOf, path)).jsonValue()) ?? {}
  await page.touchscreen.tap(x * viewport.width, y * viewport.height)
}

test('every kind of question is played by taps, and the service has the same record', async ({
  page,
  site,
}) => {
  test.setTimeout(420_000)
  // The first speech host has no clips today.
  await page.route(`${site.service}speech/**`, route => route.abort())
  await page.addInitScript(hurry)
  await signedIn(page, site)
  await page.goto(`./#/game/exam/?roomId=${roomId}`)
  const drawn = new DrawnPage(page)
  await drawn.tap('准备')
  const frame = await drawn.frame()

  const played: { i: number; a: string }[] = []
  const groups = new Set<string>()
  for (let screen: Screen | undefined; screen?.questions.length !== 1; ) {
    screen = await (await frame.waitForFunction(nextScreen, screen?.index ?? -1)).jsonValue()
    if (!screen) throw new Error('No question came')
    // Each kind's first answer is right, and its second wrong.
    const isRight = !groups.has(screen.group)
    for (const path of answer(screen, isRight)) await tap(page, frame, path)
    groups.add(screen.group)
    played.push({ i: screen.index, a: isRight ? 'T' : 'F' })
  }

  expect(groups.size).toBe(18)
  const booked = () => answersOf(page, site, roomId)
  await expect.poll(booked).toMatchObject(played)
  expect((await booked()).at(-1)).toMatchObject({ isEnd: 'T' })
})
