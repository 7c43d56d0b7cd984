import { Box, Label, stage, timers } from '#stage'
import { $_color } from '../../state/theme.ts'
import { nameOf } from '../titles.ts'

/** Announces a run of questions, and counts three seconds down. */
export class Notice extends Box {
  private readonly label = this.addChild(new Label())

  constructor() {
    super()
    const place = { y: 300, width: stage.width, align: 'center' }
    Object.assign(this.label, { ...place, fontSize: 110, leading: 80, color: $_color.textColor })
    this.hide()
  }

  /** Done when the questions may begin; at once, and unseen, if `isSkipped`. */
  show(kind: string, isSkipped: boolean): Promise<void> {
    if (isSkipped) return Promise.resolve()
    this.visible = true
    return new Promise(done => this.count(nameOf(kind), 3, done))
  }

  hide(): void {
    this.visible = false
  }

  private count(name: string, seconds: number, done: () => void): void {
    this.label.text = `${name}\n${seconds}`
    if (seconds > 0) timers.once(1000, this, this.count, [name, seconds - 1, done])
    else done()
  }
}
