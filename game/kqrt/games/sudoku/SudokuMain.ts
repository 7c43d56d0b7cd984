/*
 * Runs a sudoku question inside an exam, from dealing the board to booking the result. start deals
 * the question, replays stored digits and time over it and, while the board is unsolved, stores
 * progress each second. Taps on cells and keys change the shared GameDataSudoku or the chosen
 * index, and refresh then redraws the cells from both. A digit that completes the board leads to
 * win, which books the result and shows the panel, and then to finish, which hands over to the
 * exam.
 */
import * as v from 'valibot'
import { Image, Label, loader, timers } from '#stage'
import { effects } from '#stage/sound'
import type { ExamHost, TemplateView } from '../../model/contract.ts'
import type { ContestTemplateSetting } from '../../model/records.ts'
import { SudokuMainUI } from '../../ui/SudokuMainUI.ts'
import { bookTime, endBlock, storedProgress, storeProgress } from '../booking.ts'
import { gameView } from '../gameView.ts'
import { closeResultPanel, openResultPanel } from '../resultPanel.ts'
import { newShade } from '../shade.ts'
import { sounds } from '../sounds.ts'
import { GameDataSudoku } from './GameDataSudoku.ts'
import { SudokuCell } from './SudokuCell.ts'
import { SudokuKeys } from './SudokuKeys.ts'

/** The board's picture, and how it is shown below the exam's heading with the rule and the keys at its right. */
const boardSide = 1040
const top = 140
const shownSide = 900
/**
 * A ruleHeight of 376 makes the keys end level with the board: they start at 140 + 376 + 20 = 536,
 * and their 400 + 20 + 84 reach 1040, the same as 140 + 900.
 */
const column = { gap: 44, width: 400, ruleHeight: 376 }
const panelTime = 2500

/** The board of the question at `index`, and the milliseconds spent on it. */
const progress = v.object({ index: v.number(), cells: v.array(v.number()), ms: v.number() })

/** The student taps a cell and then its digit, until every row, column and box holds each digit once. */
export class SudokuMain extends gameView(SudokuMainUI) implements TemplateView {
  readonly templateId = 'sudoku'
  readonly data = GameDataSudoku.inst
  /**
   * Index of the cell that gets the next digit, or -1 for none.
   */
  private chosen = -1
  private cells: SudokuCell[] = []
  private keys: SudokuKeys | undefined
  private best = Number.POSITIVE_INFINITY
  private readonly shade = this.addChild(newShade('shuduUI/bg_shade.png'))
  /**
   * Read once, before deal first overwrites the label, since a later question may need the whole
   * text again.
   */
  private readonly rule = this.tips.text.replace('\n', '')
  private readonly card = new Image().set({ skin: 'shuduUI/card.png', sizeGrid: '60,60,70,60' })

  constructor(exam: ExamHost) {
    super(exam)
    // The exam has the clock and the way out, and a solved board is not played again.
    const unused = [
      this.usetimeStar,
      this.usetimeLabel,
      this.labaBtn,
      this.closeBtn,
      this.winPop.child('replay'),
    ]
    for (const node of unused) node?.set({ visible: false })
    this.arrange()
    this.clearSureBtn.on('click', this, this.answerClearing, [true])
    this.clearCancelBtn.on('click', this, this.answerClearing, [false])
    this.winPop.child('nextLevel')?.set({ x: 415 }).on('click', this, this.finish)
    void loader.load([sounds.tap, sounds.right])
  }

  override start(setting: ContestTemplateSetting, index?: number): void {
    super.start(setting, index)
    const { exam, data } = this
    const stored = storedProgress(exam, 'sudokuCacheData', progress)
    this.stop()
    // The stored digits need the new board first: enter refuses given cells and digits above the
    // board's size.
    data.deal(exam.questions[exam.current].q)
    if (stored?.index === exam.current) {
      for (const [cell, digit] of stored.cells.entries()) data.enter(cell, digit)
      // Moving the start back counts the earlier time in: with 3000 ms stored, a start of 10000
      // becomes 7000.
      exam.quesStartTime -= stored.ms
    }
    this.chosen = data.cells.indexOf(0)
    this.deal()
    this.show()
    // It was booked before the reload.
    if (stored?.index === exam.current && data.isSolved) timers.later(this, this.finish)
    else if (data.isSolved) timers.later(this, this.win)
    else timers.loop(1000, this, this.store)
  }

  override stop(): void {
    super.stop()
    closeResultPanel(this.winPop, this.shade)
    this.clearPrompt.visible = false
  }

  private arrange(): void {
    const { card, tips } = this
    const left = (this.width - shownSide - column.gap - column.width) / 2
    const scale = shownSide / boardSide
    const text = { x: 34, width: column.width - 68, font: 'SimHei', wordWrap: true, leading: 10 }
    // The board keeps its 1040 units inside and is scaled by 900 / 1040, so cells and lines are
    // placed in the picture's own units.
    this.sudoku.set({ x: left, y: top, width: boardSide, height: boardSide, scaleX: scale, scaleY: scale })
    this.addChild(card).set({
      x: left + shownSide + column.gap,
      y: top,
      width: column.width,
      height: column.ruleHeight,
    })
    card.addChild(
      new Label().set({
        ...text,
        y: 44,
        text: '先点空格，再点数字',
        fontSize: 36,
        bold: true,
        color: '#1f74c9',
      }),
    )
    card.addChild(tips).set({ ...text, y: 134, height: 200, fontSize: 30, leading: 30 })
    this.clearPrompt.set({ x: this.width / 2, zOrder: 1000 })
  }

  private deal(): void {
    const { data, sudoku, card } = this
    const side = boardSide / data.size
    sudoku.destroyChildren()
    this.cells = data.given.map((digit, i) => {
      const cell = new SudokuCell(side, digit > 0).set({
        x: (i % data.size) * side,
        y: Math.floor(i / data.size) * side,
      })
      return sudoku.addChild(cell).on('click', this, this.choose, [i])
    })
    this.drawGrid()
    // The rule speaks of four, which holds only for the small board, so that word drops out on the
    // others.
    this.tips.text = data.size === 4 ? this.rule : this.rule.replace('四个', '')
    this.keys?.destroy()
    this.keys = new SudokuKeys(
      column.width,
      data.size,
      digit => this.enter(digit),
      () => this.askClearing(),
    )
    this.addChild(this.keys).set({ x: card.x, y: top + column.ruleHeight + 20 })
    this.refresh()
  }

  /** The picture shows four cells by four; a board of another size is drawn over it. */
  private drawGrid(): void {
    const { size, boxWidth, boxHeight } = this.data
    const draw = this.sudoku.draw.clear()
    if (size === 4) return
    const side = boardSide / size
    // Frames each block of the given width and height: on a board of 6 with boxes 3 by 2, x takes
    // 0 and 3 and y takes 0, 2 and 4, which makes six frames.
    const frames = (width: number, height: number, line: string, lineWidth: number) => {
      for (let x = 0; x < size; x += width) {
        for (let y = 0; y < size; y += height)
          draw.rect(x * side, y * side, width * side, height * side, undefined, line, lineWidth)
      }
    }
    draw.rect(0, 0, boardSide, boardSide, '#fffdf7')
    frames(1, 1, '#b9b4a8', 4)
    frames(boxWidth, boxHeight, '#d9423d', 10)
  }

  /**
   * All cells are redrawn, since one digit can start or end clashes elsewhere on the board.
   */
  private refresh(): void {
    const { data } = this
    for (const [i, cell] of this.cells.entries()) {
      cell.showState({ digit: data.cells[i], isChosen: i === this.chosen, clashes: data.clashes(i) })
    }
  }

  /**
   * A tap on a given cell bounces and sounds too, but the earlier choice stays.
   */
  private choose(cell: number): void {
    if (this.data.given[cell] === 0) this.chosen = cell
    this.cells[cell].bounce()
    effects.play(sounds.tap)
    this.refresh()
  }

  private enter(digit: number): void {
    const { data, chosen } = this
    if (chosen < 0) return
    data.enter(chosen, digit)
    this.cells[chosen].bounce()
    if (data.isSolved) this.win()
    else effects.play(data.clashes(chosen) ? sounds.warning : sounds.tap)
    // Stores the solved board after win as well, so that a reload finds it solved and moves on
    // instead of booking it twice.
    this.store()
    this.refresh()
  }

  private askClearing(): void {
    effects.play(sounds.tap)
    // One below the prompt's 1000, so that the shade covers the board but not the question.
    this.shade.set({ visible: true, zOrder: 999 })
    this.clearPrompt.visible = true
  }

  private answerClearing(isSure: boolean): void {
    effects.play(sounds.tap)
    this.shade.visible = this.clearPrompt.visible = false
    if (!isSure) return
    this.data.clear()
    this.store()
    this.refresh()
  }

  private store(): void {
    const { exam } = this
    const sudokuCacheData = {
      index: exam.current,
      cells: this.data.cells,
      ms: timers.now() - exam.quesStartTime,
    }
    storeProgress(exam, 'sudoku', { sudokuCacheData })
  }

  /** Booked at once, so that the part's time may run out behind the panel. */
  private win(): void {
    const { exam } = this
    const ms = bookTime(exam)
    // With no cell chosen, enter ignores the keys and refresh takes the chosen mark away.
    this.chosen = -1
    this.best = Math.min(this.best, ms)
    exam.confirmResultOne(ms, { idx: exam.current, ua: this.data.cells.join(), r: 'T' }, 1)
    effects.play(sounds.right)
    openResultPanel(this.winPop, this.shade, { ms, best: this.best, rays: this.winBg })
    timers.clear(this, this.store)
    timers.once(panelTime, this, this.finish)
  }

  /**
   * Reached by the panel's button, by the timer set in win, or straight from start when the stored
   * board was already solved.
   */
  private finish(): void {
    this.stop()
    endBlock(this.exam, 1)
  }
}
