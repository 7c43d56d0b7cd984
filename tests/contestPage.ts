import type { Frame, JSHandle, Page } from '@playwright/test'
import type { Table } from './contestGames.ts'

interface Node {
  readonly visible: boolean
  readonly width: number
  readonly height: number
  readonly text?: string
  toStage(point: { x: number; y: number }): { x: number; y: number }
}

/** As much of the contest's exam as the tests look at. */
interface Exam extends Node {
  notice: Node
  intermissionBox: Node
  intermissionText: Node
  timeNode: Node
  score: number
  modeIndex: number
  isFinished: boolean
  replies: { id: string }[]
  template?: { id: string; ui: Record<string, Node> }
}

interface ContestWindow {
  game?: { screen?: Exam }
  pass(ms: number, step: number): Promise<void>
}

/** Runs in every new page. On the contest page time stands still, and frames come only while `pass` moves it. */
function holdClock(): void {
  if (!location.pathname.includes('/kqrt/')) return
  const begin = Date.now()
  let now = 0
  let waiting: FrameRequestCallback[] = []
  Date.now = () => begin + Math.round(now)
  performance.now = () => now
  window.requestAnimationFrame = callback => waiting.push(callback)
  // Nobody looks, and without a graphics card the pixels of all those frames would take minutes.
  for (const name of ['clear', 'drawElements', 'drawArrays'])
    Reflect.set(WebGL2RenderingContext.prototype, name, () => {})
  Object.assign(window, {
    async pass(ms: number, step: number) {
      for (const end = now + ms; now < end; ) {
        now = Math.min(now + step, end)
        const due = waiting
        waiting = []
        for (const callback of due) callback(now)
        // What waits for a promise goes on before the next frame.
        for (let turn = 0; turn < 10; turn++) await null
      }
    },
  })
}

/** The contest page in a frame that fills the window, on a clock that the test moves. */
export class ContestPage implements Table {
  /** Milliseconds that have passed on the page. */
  passed = 0

  private constructor(
    readonly page: Page,
    private readonly frame: Frame,
    readonly node: JSHandle<Exam>,
  ) {}

  static holdClock(page: Page): Promise<unknown> {
    return page.addInitScript(holdClock)
  }

  /** Done when its exam has begun. */
  static async of(page: Page): Promise<ContestPage> {
    const frame = await (await page.waitForSelector('iframe[src*="kqrt"]')).contentFrame()
    if (!frame) throw new Error('The contest page is gone')
    const exam = () => (window as unknown as ContestWindow).game?.screen
    return new ContestPage(
      page,
      frame,
      (await frame.waitForFunction(exam, undefined, { polling: 50 })) as JSHandle<Exam>,
    )
  }

  /** With a frame after each step. */
  readonly pass = async (ms: number, step = 1000 / 60): Promise<void> => {
    this.passed += ms
    await this.frame.evaluate(
      ([span, each]) => (window as unknown as ContestWindow).pass(span, each),
      [ms, step],
    )
  }

  state() {
    return this.node.evaluate(exam => ({
      score: exam.score,
      solved: exam.replies.map(({ id }) => id),
      clock: exam.timeNode.text ?? '',
      part: exam.modeIndex,
      rest: exam.intermissionBox.visible ? exam.intermissionText.text : undefined,
    }))
  }

  /** The voice takes its own time. */
  async hearIntro(): Promise<void> {
    await this.frame.waitForFunction(exam => !exam.notice.visible, this.node, { polling: 50 })
  }

  /** Reads the letters while they show, and types them when the keys have come. */
  async repeatLetters(): Promise<void> {
    const letters = await this.node.evaluate(exam => exam.template?.ui.questionTextNode.text ?? '')
    await this.pass(1000)
    const keys = [...letters.toUpperCase()].map(letter => `keyboardBtnNode_${letter}`)
    const places = await this.node.evaluate(
      (exam, names) =>
        names.flatMap(name => {
          const key = exam.template?.ui[name]
          // Towards the corner: the middle of the confirm key is the edge of the m.
          const place = key?.toStage({ x: 0.7 * key.width, y: 0.7 * key.height })
          return place ? { x: place.x / exam.width, y: place.y / exam.height } : []
        }),
      [...keys, 'keyboardBtnOkNode'],
    )
    const { width, height } = this.page.viewportSize() ?? { width: 0, height: 0 }
    for (const { x, y } of places) await this.page.touchscreen.tap(x * width, y * height)
  }
}
