/*
 * Runs a round of tapped questions, leaving the showing of wins, losses and the idle state to the
 * subclass. A tap locks the round through clickAnswerStatus, plays its animation in timed steps
 * and then counts the answer in afterRight or afterWrong. These either end the round in gameOver
 * or go on through askNext to initQues.
 */
import { log } from '#common/log'
import type { PointerInfo } from '#stage'
import { effects } from '#stage/sound'
import type { UI_GameView } from '../../bindings/schulteGame.ts'
import { inTurn } from '../utils/inTurn.ts'
import { GameData } from './GameData.ts'

/** Pages of the game view's `cStatus`. */
export const pages = { game: 0, keypad: 1, result: 2 }

/**
 * Shared with the scene, which ends its own questions after the same number of mistakes.
 */
export const lives = 3

/** The game window's own round: questions that are answered by tapping one of their options, with three lives. */
export abstract class OwnQuestions {
  questions: { type: number }[] = []
  gameType = 1
  /** From 1. */
  queIndex = 1
  qright = 0
  qwrong = 0
  /** 1 while an answer is being shown. */
  clickAnswerStatus = 0
  answerNum: number | string = ''

  constructor(readonly mainWindow: UI_GameView) {}

  abstract showIdle(): void
  abstract showWin(): void
  abstract showFalse(lost?: number): void

  /** The option's name ends in "_" and its answer. */
  onCLickAnswer({ target, currentTarget }: PointerInfo): void {
    if (this.clickAnswerStatus === 1) return
    // A name such as "option_12" gives the answer "12". The comparison is between strings, hence
    // String(this.answerNum).
    const [, answer] = (target.name || currentTarget.name).split('_')
    const isRight = answer === String(this.answerNum)
    // Blocks further taps until the animation is over, so that one question can't be counted
    // twice.
    this.clickAnswerStatus = 1
    effects.stopAll()
    this.mainWindow.answerBox.mouseEnabled = false
    log.debug(isRight ? '答对了' : '答错了')
    const { rightAni, wrongAni } = this.mainWindow.rightOrWrong
    if (isRight)
      inTurn(this, [10, () => this.showWin()], [2150, () => rightAni.play()], [850, () => this.afterRight()])
    else
      inTurn(
        this,
        [10, () => this.showFalse(0)],
        [2000, () => wrongAni.play()],
        [1000, () => this.afterWrong()],
      )
  }

  initQues(): void {
    // queIndex counts from 1, the array from 0. An empty or used-up list gives undefined and ends
    // the round as lost.
    const question = this.questions[this.queIndex - 1]
    if (!question) {
      log.debug('没题目了，结算')
      this.gameOver(false)
      return
    }
    this.gameType = question.type
    for (const name of ['questionBox', 'abacus']) this.mainWindow.child(name)?.set({ visible: false })
    this.showIdle()
  }

  gameOver(isWon: boolean): void {
    const { answerBox, cStatus, losePanel } = this.mainWindow
    answerBox.mouseEnabled = false
    losePanel.zOrder = 1000
    cStatus.page = pages.result
    losePanel.loseAni.play()
    losePanel.cWin.page = isWon ? 1 : 0
    if (isWon) log.debug(' game win --------')
  }

  protected get hearts() {
    const { love1, love2, love3 } = this.mainWindow
    return [love1, love2, love3]
  }

  private afterRight(): void {
    this.mainWindow.answerBox.mouseEnabled = true
    this.queIndex++
    this.qright++
    this.clickAnswerStatus = 0
    // With 10 questions, the tenth right answer in a row raises queIndex to 11 and wins.
    if (this.queIndex > GameData.inst.totalQuestionNum) this.gameOver(true)
    else this.askNext()
  }

  private afterWrong(): void {
    this.mainWindow.answerBox.mouseEnabled = true
    this.qwrong++
    // The first mistake makes qwrong 1 and empties hearts[0]. Setting visible as well keeps the
    // hearts hidden when lives don't count.
    this.hearts[this.qwrong - 1]?.set({ icon: 'ui/love_2.png', visible: GameData.inst.bCountLife })
    if (this.qwrong >= lives) {
      // Leaves clickAnswerStatus at 1, so taps stay ignored until gameStart resets it.
      this.gameOver(false)
      return
    }
    this.queIndex++
    this.clickAnswerStatus = 0
    this.askNext()
  }

  private askNext(): void {
    this.showIdle()
    this.mainWindow.indexNum.text = `${this.queIndex}/${GameData.inst.totalQuestionNum}`
    this.initQues()
  }
}
