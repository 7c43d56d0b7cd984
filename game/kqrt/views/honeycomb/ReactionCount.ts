import { persistentData } from '#common/storage'
import { stage, timers } from '#stage'
import { effects } from '#stage/sound'
import { Game, game } from '../../Game.ts'
import type { ExamHost } from '../../model/contract.ts'
import type { ContestTemplateSetting } from '../../model/records.ts'
import { Util } from '../../Util/Util.ts'
import { reactionCountUI } from '../../ui/viewLayouts.ts'
import { answerView } from '../frame/answerView.ts'
import { placeKeypad } from '../frame/keypad.ts'
import { buildComb, cellSkins, type HoneyCell } from './cells.ts'
import { fillersFor, fullComb, lightingTime } from './rules.ts'

const comb = { places: fullComb.map(key => key - 1), column: 6, paddW: 200, paddH: 200 }
/** Before the cells, before their numbers and before the first light; and how long a wrong cell is red. */
const times = { cells: 200, numbers: 500, light: 500, wrong: 200 }

/** The operands light up among other numbers on a honeycomb; when all are tapped, their result is typed. */
export class ReactionCount extends answerView(reactionCountUI) {
  readonly templateId = 'reactionCount'
  override readonly hasSecondRow = false
  /** Its `sortMode` is "positive" for operands that light and count in their order, "random" for all at once. */
  setting: ContestTemplateSetting | undefined
  /** The operands on the comb that are not found yet. */
  numberList: number[] = []
  gridList = new Map<number, HoneyCell>()
  /** Milliseconds from one light to the next. */
  readonly setSpeedNum = lightingTime(persistentData.read('reactionCountSpeedArr'))
  /** Operands for which the comb has no room; it comes again for them. */
  private waitingList: number[] = []
  private foundCount = 0
  /** What a red cell shows again afterwards. */
  private readonly underRed = new Map<HoneyCell, string>()
  private readonly rightAudio = Game.sound('right1')
  private readonly wrongAudio = Game.sound('wrong1')

  constructor(exam: ExamHost) {
    super(exam)
    placeKeypad(this, exam)
    this.eventInit()
    const { y } = this.keyboardReplyNode
    this.keyboardBg.set({ text: '', x: 20, y, width: this.keyboardNode.width + 100, height: this.height - y })
    this.bg.set({ width: stage.width, height: stage.height })
  }

  override start(setting: ContestTemplateSetting, index?: number): void {
    this.exam.resetBaseNodePoint(this.templateId, this.keyboardNode)
    this.setting = setting
    super.start(setting, index)
  }

  restart(): void {
    this.gridContainer.set({ x: 0, y: 0 })
    this.waitingList = this.question.qa.map(Number)
    this.nextComb()
  }

  override stop(): void {
    super.stop()
    effects.stopAll()
    this.clearComb()
    this.numberList = []
    this.keyboardNode.visible = this.contentBox.visible = false
  }

  private nextComb(): void {
    this.clearComb()
    this.numberList = this.waitingList.splice(0, comb.places.length)
    if (this.numberList.length > 0) timers.chain(times.cells, this, this.showCells)
    else this.keyboardNode.visible = true
  }

  private clearComb(): void {
    timers.clearAll(this)
    this.gridContainer.destroyChildren()
    this.gridContainer.visible = this.bg.visible = false
    this.gridList.clear()
    this.underRed.clear()
    this.foundCount = 0
  }

  private showCells(): void {
    this.gridList = buildComb(this.gridContainer, comb, place => this.onTap(place))
    this.bg.visible = true
    timers.chain(times.numbers, this, this.showNumbers)
  }

  private showNumbers(): void {
    const { numberList: operands } = this
    const cells = Util.shuffleArray([...this.gridList.values()])
    const values = [...operands, ...fillersFor(operands, cells.length - operands.length)]
    for (const [k, cell] of cells.entries()) cell.write(values[k])
    timers.chain(times.light, this, this.mark, [cells.slice(0, operands.length)])
  }

  /** From now on these cells count, each for the operand of its index. */
  private mark(cells: HoneyCell[]): void {
    for (const [k, { num }] of cells.entries()) num.tag = `${this.numberList[k]}_${k}`
    this.light(cells)
  }

  private light([cell, ...others]: HoneyCell[]): void {
    this.exam.switchAudio.play()
    if (!this.isFound(cell)) this.paint(cell, cellSkins.lit)
    const time = this.setting?.sortMode === 'positive' ? this.setSpeedNum : 0
    if (others.length > 0) timers.chain(time, this, this.light, [others])
  }

  private onTap(place: number): void {
    const cell = this.gridList.get(place)
    if (!cell || this.isFound(cell)) return
    game.clickAudio.play()
    const [value, index] = cell.num.tag.split('_').map(Number)
    const sortMode = this.setting?.sortMode
    const isNext = sortMode === 'positive' && index === this.foundCount
    if (isNext || (sortMode === 'random' && index !== undefined)) this.take(cell, value)
    else this.refuse(cell)
  }

  private take(cell: HoneyCell, value: number): void {
    this.underRed.delete(cell)
    cell.skin = cellSkins.found
    this.foundCount++
    this.numberList.splice(this.numberList.indexOf(value), 1)
    if (this.numberList.length === 0) this.nextComb()
    this.rightAudio.play()
  }

  private refuse(cell: HoneyCell): void {
    if (this.underRed.has(cell)) return
    this.wrongAudio.play()
    this.underRed.set(cell, cell.skin)
    cell.skin = cellSkins.wrong
    timers.once(times.wrong, cell, () => {
      cell.skin = this.underRed.get(cell) ?? cell.skin
      this.underRed.delete(cell)
    })
  }

  /** A light that falls on a red cell isn't lost. */
  private paint(cell: HoneyCell, skin: string): void {
    if (this.underRed.has(cell)) this.underRed.set(cell, skin)
    else cell.skin = skin
  }

  private isFound({ skin }: HoneyCell): boolean {
    return skin === cellSkins.found
  }
}
