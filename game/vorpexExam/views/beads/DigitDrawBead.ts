import { thousandBitSeparator } from '#common/numbers'
import { fullWidth } from '#shared/abacus/placing'
import { ItemRun } from '#shared/flash/ItemRun'
import type { ExamHost, ViewStartOptions } from '../../model/contract.ts'
import { digitDrawBeadUI } from '../../ui/beadViews.ts'
import { boardView } from '../frame/boardView.ts'
import { distracted } from '../frame/distracted.ts'
import { initUIAndLanguage } from '../frame/theming.ts'
import { userTime } from '../frame/userSpeed.ts'

const groundMargin = 30

/** Shows a number for a while; the student sets it on a board from memory. */
export class DigitDrawBead extends distracted(boardView(digitDrawBeadUI), 'sideways') {
  paddingRight = 80
  /** The board and its beads stay meanwhile. */
  isDoingAgain = false
  protected override readonly items: ItemRun = new ItemRun({
    count: () => this.question.qa?.length ?? 0,
    rendering: index => this.rendering(this.question.qa?.[index] ?? ''),
    clear: () => this.hideNumber(),
    complete: () => this.renderingComplete(),
  })

  constructor(exam: ExamHost) {
    super(exam)
    this.init()
  }

  override init(): void {
    super.init()
    initUIAndLanguage(this)
    this.initSpeedBox('memory')
    if (this.speedBox) this.paddingRight += 120
    this.btnConfirmNode.right = this.paddingRight + 50
  }

  override restart(): void {
    this.isDoingAgain = this.abacuses.length > 0
    this.clearDisturbAnimations()
    this.items.restart()
  }

  /** Also beside a verdict. */
  override onBtnAgainClick(): void {
    this.replay()
  }

  override renderingComplete(): void {
    this.isDoingAgain = false
    super.renderingComplete()
  }

  protected override present(options: ViewStartOptions): void {
    this.clear()
    this.speedBox?.init('memory')
    this.time = options.time ?? -1
    this.restart()
  }

  protected override endPresentation(): void {
    this.items.stop()
  }

  protected override clear(): void {
    this.clearDisturbAnimations()
    this.clearBoards()
    this.boardGround.visible = false
    this.questionTextNode.text = ''
  }

  private hideNumber(): void {
    this.endDisturbedItem()
    this.questionTextNode.visible = false
  }

  private rendering(item: string): number {
    const { questionTextNode: number } = this
    this.time = userTime('memory') ?? this.time
    number.set({ text: thousandBitSeparator(item), visible: true })
    if (!this.isDoingAgain) this.qAdapter(item)
    number.x = this.width - this.paddingRight - number.displayWidth
    this.disturbText(number)
    return this.time
  }

  /** A fresh board below the number, both at the right margin and as large as they fit. */
  private qAdapter(item: string): void {
    const { questionTextNode: number, width, paddingLeft, paddingRight } = this
    this.clearBoards()
    const hasGround = this.disturb === 'digit'
    const board = this.addBoard(this, Math.max(item.length, 3), [item], hasGround)
    const across = (width - paddingLeft - paddingRight) / fullWidth(board)
    const down = (this.btnConfirmNode.y - number.y) / (number.height + board.contentHeight + 100)
    const scale = Math.min(1, across, down)
    number.set({ scaleX: scale, scaleY: scale })
    board.setScale(scale)
    board.x = width - board.contentWidth - board.spaceRight - paddingRight
    board.y = number.y + number.displayHeight + 50
    this.boardGround.set({
      x: board.x - board.spaceLeft - groundMargin,
      y: board.y - groundMargin,
      width: fullWidth(board) + 2 * groundMargin,
      height: board.contentHeight + 2 * groundMargin,
      visible: hasGround,
    })
  }
}
