import { expect, type Frame, type JSHandle, type Page } from '@playwright/test'
import type { Table } from './contestGames.ts'

interface Node {
  readonly visible: boolean
  readonly width: number
  readonly height: number
  readonly text?: string
  readonly skin?: string
  readonly children: readonly Node[]
  readonly parent?: Node
  toStage(point: { x: number; y: number }): { x: number; y: number }
}

/** The node above all others. */
interface Stage {
  readonly deviceWidth: number
  readonly deviceHeight: number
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

/** The page publishes `game`; `holdClock` adds the rest. */
declare const window: Window & {
  game?: { screen?: Exam }
  pass(ms: number, step: number): Promise<void>
  correct(ms: number): void
}

/** Runs in every new page. On the contest page time stands still, and frames come only while `pass` moves it. */
function holdClock(): void {
  if (!location.pathname.includes('/kqrt/')) return
  let begin = Date.now()
  let now = 0
  let waiting: FrameRequestCallback[] = []
  Date.now = () => begin + Math.round(now)
  performance.now = () => now
  window.requestAnimationFrame = callback => waiting.push(callback)
  // Nobody looks, and without a graphics card the pixels of all those frames would take minutes.
  for (const name of ['clear', 'drawElements', 'drawArrays'])
    Reflect.set(WebGL2RenderingContext.prototype, name, () => {})
  Object.assign(window, {
    correct(ms: number) {
      begin += ms
    },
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
    const exam = () => window.game?.screen
    return new ContestPage(
      page,
      frame,
      (await frame.waitForFunction(exam, undefined, { polling: 50 })) as JSHandle<Exam>,
    )
  }

  /** With a frame after each step. */
  readonly pass = async (ms: number, step = 1000 / 60): Promise<void> => {
    this.passed += ms
    await this.frame.evaluate(([span, each]) => window.pass(span, each), [ms, step])
  }

  /** Gives the window another size. On a busy machine the stage follows late, and taps would miss until then. */
  async resize(width: number, height: number): Promise<void> {
    await this.page.setViewportSize({ width, height })
    // The shell gives its frame a new shape with its own next frame.
    await this.page.evaluate(
      () => new Promise(done => requestAnimationFrame(() => requestAnimationFrame(done))),
    )
    const hasFollowed = (exam: Exam) => {
      let stage: Node & Partial<Stage> = exam
      while (stage.parent) stage = stage.parent
      const isAsLong = (pixels = 0, length: number) => Math.abs(pixels - length * devicePixelRatio) < 1
      return isAsLong(stage.deviceWidth, innerWidth) && isAsLong(stage.deviceHeight, innerHeight)
    }
    await this.frame.waitForFunction(hasFollowed, this.node, { polling: 50 })
  }

  /** Moves the device's time of day by so many minutes, while no time passes. */
  correct(minutes: number): Promise<void> {
    return this.frame.evaluate(ms => window.correct(ms), 60_000 * minutes)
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
    const shown = await this.frame.waitForFunction(
      exam => exam.template?.ui.questionTextNode.text,
      this.node,
      { polling: 50 },
    )
    const letters = (await shown.jsonValue()) ?? ''
    await this.pass(1000)
    await this.press([...letters.toUpperCase()].map(letter => `keyboardBtnNode_${letter}`))
  }

  /** Lets time go by until the view has shown or spoken all, and offers its keys. */
  async waitForKeys(): Promise<void> {
    const hasKeys = async () => {
      await this.pass(500, 100)
      return this.node.evaluate(exam => exam.template?.ui.keyboardNode.visible)
    }
    await expect.poll(hasKeys, { intervals: [20] }).toBe(true)
  }

  /** Types a whole number and confirms it. */
  type(answer: string): Promise<void> {
    return this.press([...answer].map(digit => `keyboardBtn${digit}Node`))
  }

  /** Taps the first child of one of the view's nodes whose picture has this in its name, or just the first. */
  async tapChild(name: string, picture = ''): Promise<void> {
    const place = await this.node.evaluate(
      (exam, [parent, wanted]) => {
        const child = exam.template?.ui[parent].children.find(({ skin = '' }) => skin.includes(wanted))
        return child?.toStage({ x: child.width / 2, y: child.height / 2 })
      },
      [name, picture],
    )
    if (!place) throw new Error(`Nothing to tap in ${name}`)
    await this.tap(place)
  }

  /** These keys, and then the one that confirms. */
  private async press(keys: readonly string[]): Promise<void> {
    const places = await this.node.evaluate(
      (exam, names) =>
        names.flatMap(name => {
          const key = exam.template?.ui[name]
          // Towards the corner: the middle of the letters' confirm key is the edge of the m.
          return key?.toStage({ x: 0.7 * key.width, y: 0.7 * key.height }) ?? []
        }),
      [...keys, 'keyboardBtnOkNode'],
    )
    for (const place of places) await this.tap(place)
  }

  /** At a place of the stage, wherever it lies in the window. */
  private async tap(place: { x: number; y: number }): Promise<void> {
    const { x, y } = await this.frame.evaluate(inStage => {
      const {
        left = 0,
        top = 0,
        height = 0,
      } = document.querySelector('canvas')?.getBoundingClientRect() ?? {}
      return { x: left + (inStage.x * height) / 1080, y: top + (inStage.y * height) / 1080 }
    }, place)
    await this.page.touchscreen.tap(x, y)
  }
}
