import type { Page } from '@playwright/test'
import { DrawnPage } from './drawnPage.ts'

/** The classroom page while a duel game is played on it. */
export class DuelPage extends DrawnPage {
  constructor(private readonly device: Page) {
    super(device)
  }

  /** The value of an expression in which `board` is the game's board; nothing while there is none. */
  async look<Value>(expression: string): Promise<Value | undefined> {
    const code = `(board => board && (${expression}))(globalThis.Lib?.page.exam?.gameTemplate)`
    return (await this.frame()).evaluate<Value | undefined>(code)
  }

  /** Taps the first free wall point or field point, the card of a role, and its button. */
  async choose(ring: 'light_circle2' | 'light_circle', role: string): Promise<void> {
    await this.touch(`img/game/castle/${ring}.png`)
    await this.find(role)
    // The cards slide in.
    await (await this.frame()).waitForFunction('Lib.page.exam.gameTemplate.roleChooseBox.bottom === 0')
    await this.touch(role)
    await this.tap('选择')
    await this.seeGo('选择职业')
  }

  /** Adds up the sum in the bar as a child does, and waits until the panel has gone on. */
  async solve(): Promise<void> {
    await this.find('确定', true)
    const current = await this.look('board.exam.current')
    const sum = (await this.shown()).find(text => /^\d+([-+]\d+)+=$/.test(text)) ?? ''
    const total = (sum.match(/-?\d+/g) ?? []).reduce((all, number) => all + Number(number), 0)
    for (const key of [...String(total), '确定']) await this.tap(key)
    await (await this.frame()).waitForFunction(
      `(exam => exam.current !== ${current} || !exam.hasMoreToAnswer())(Lib.page.exam)`,
    )
  }

  private async touch(what: string): Promise<void> {
    const { x, y } = await this.find(what)
    const { width = 0, height = 0 } = this.device.viewportSize() ?? {}
    await this.device.touchscreen.tap(x * width, y * height)
  }
}
