import type { Frame, Page } from '@playwright/test'

/** Something to read, or a picture by its path, and where its middle lies: from 0 to 1 across and down the page. */
export interface Shown {
  what: string
  x: number
  y: number
}

/** As much of a drawn node as finding it takes. */
interface Node {
  readonly parent?: Node
  readonly children: readonly Node[]
  readonly visible: boolean
  readonly alpha: number
  readonly width: number
  readonly height: number
  readonly text?: string
  readonly label?: string
  readonly skin?: string
  toStage(point: { x: number; y: number }): { x: number; y: number }
}

interface WaitingRoom extends Node {
  student: { id: number }[]
  webSocketHandle(event: string, ...data: unknown[]): void
}

interface Exam extends Node {
  view?: Node & { resultRightNode: Node; resultWrongNode: Node }
}

declare global {
  /** What the classroom page publishes of itself, among others its present screen. */
  var Lib: { page: { exam?: Exam; readyRoom?: WaitingRoom } } | undefined
}

interface Wanted {
  what?: string
  isButton?: boolean
  /** Nothing of it is left. */
  isGone?: boolean
}

/** Runs in the page, also as text: all that can be seen, or only what is wanted; nothing if things are not as wanted. */
export function findShown({ what: wanted, isButton = false, isGone = false }: Wanted): Shown[] | undefined {
  const { exam, readyRoom } = globalThis.Lib?.page ?? {}
  let stage = exam ?? readyRoom
  while (stage?.parent) stage = stage.parent
  const canvas = document.querySelector('canvas')?.getBoundingClientRect()
  if (!stage || !canvas) return undefined
  const found: Shown[] = []
  const left = [stage]
  for (let node = left.pop(); node; node = left.pop()) {
    if (!node.visible || node.alpha === 0) continue
    left.push(...[...node.children].reverse())
    const what = (node.label || node.text || node.skin)?.trim()
    if (!what || (wanted !== undefined && what !== wanted) || (isButton && !node.label)) continue
    const { x, y } = node.toStage({ x: node.width / 2, y: node.height / 2 })
    found.push({
      what,
      x: (canvas.left + (x / stage.width) * canvas.width) / innerWidth,
      y: (canvas.top + (y / stage.height) * canvas.height) / innerHeight,
    })
  }
  return (found.length === 0) === isGone ? found : undefined
}

/** The classroom page inside the shell: it has no elements, so what it shows is read from the nodes that it draws. */
export class DrawnPage {
  constructor(private readonly page: Page) {}

  async frame(): Promise<Frame> {
    const frame = await (await this.page.waitForSelector('iframe')).contentFrame()
    if (!frame) throw new Error('The game page is gone')
    return frame
  }

  /** All that can be seen, each node behind its parent. */
  async shown(): Promise<string[]> {
    const found = await (await this.frame()).evaluate(findShown, {})
    return (found ?? []).map(({ what }) => what)
  }

  /** Waits until a text, or the picture at a path, can be seen; only for what stays. */
  async find(what: string, isButton = false): Promise<Shown> {
    const found = await (await this.frame()).waitForFunction(findShown, { what, isButton })
    const [last] = ((await found.jsonValue()) ?? []).slice(-1)
    await found.dispose()
    return last
  }

  /** For what shows only for a moment: the page looks out for it by itself, from before the action on. */
  async seeAfter(action: () => Promise<unknown>, what: string): Promise<void> {
    const frame = await this.frame()
    const lookout = await frame.evaluateHandle<{ isSeen: boolean }>(`(() => {
      const lookout = { isSeen: false }
      const timer = setInterval(() => {
        lookout.isSeen = Boolean((${findShown})(${JSON.stringify({ what })}))
        if (lookout.isSeen) clearInterval(timer)
      }, 25)
      return lookout
    })()`)
    await action()
    await frame.waitForFunction(({ isSeen }) => isSeen, lookout)
    await lookout.dispose()
  }

  async seeGo(what: string): Promise<void> {
    const gone = await (await this.frame()).waitForFunction(findShown, { what, isGone: true })
    await gone.dispose()
  }

  /** Where a button is on the screen, once it stands still. */
  async placeOf(label: string): Promise<{ x: number; y: number }> {
    const frame = await this.frame()
    let place = await this.find(label, true)
    for (let last: Shown | undefined; place.x !== last?.x || place.y !== last.y; ) {
      last = place
      // Within one picture also a moving button stands still.
      await frame.evaluate(
        () => new Promise(done => requestAnimationFrame(() => requestAnimationFrame(done))),
      )
      place = await this.find(label, true)
    }
    const { width, height } = this.page.viewportSize() ?? { width: 0, height: 0 }
    return { x: place.x * width, y: place.y * height }
  }

  async tap(label: string): Promise<void> {
    const { x, y } = await this.placeOf(label)
    await this.page.touchscreen.tap(x, y)
  }

  /** Adds up the sum on screen as a child does, once it is there. */
  async total(): Promise<number> {
    await this.find('确定', true)
    const sum = (await this.shown()).find(text => /^\d+(\n-?\d+)+$/.test(text)) ?? ''
    return sum.split('\n').reduce((total, number) => total + Number(number), 0)
  }

  async type(value: number): Promise<void> {
    for (const digit of String(value)) await this.tap(digit)
  }

  async answer(value: number): Promise<void> {
    await this.type(value)
    await this.tap('确定')
  }
}
