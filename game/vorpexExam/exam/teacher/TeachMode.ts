/*
 * Runs the host's demonstration on the exam itself: the methods take an Exam as their this, so
 * they read and change its nodes, questions and position. initTeach wires the buttons and the
 * keyboard and leaves all locked until setTeachBusy(false) is called. The answer button toggles
 * between looking up and going back, and answerNodeType remembers which comes next. Both step
 * handlers close an open answer before they move, so that it does not stay over another question.
 */
import { screenSize } from '#common/wire/questions'
import { type KeyInfo, stage } from '#stage'
import { GApi } from '../../GApi/GApi.ts'
import { game } from '../../Game.ts'
import { getLang } from '../../lang.ts'
import type { ExamQuestion, TemplateSetting } from '../../model/contract.ts'
import { kindOf } from '../../model/kinds.ts'
import { isTeaching } from '../../state/round.ts'
import { getAnswerArr } from '../../views/formula/choices.ts'
import type { Exam } from '../Exam.ts'
import { AnswerPanel } from '../widgets/AnswerPanel.ts'
import { keyOf } from './keyboard.ts'
import { divider, inWords } from './verdicts.ts'

/** What the class is shown. The service encodes the right options of a choice. */
function answerText(questions: readonly ExamQuestion[], { group, modeType = '' }: TemplateSetting): string {
  // Only the first question is read here, since the list of right options comes from its encoded
  // answer.
  if (group === 'formulaOpt') return getAnswerArr(questions[0], modeType).right.join('  ')
  return questions.map(({ a = '' }) => inWords(a)).join(divider)
}

/** A teacher's demonstration: the host's buttons lead through the questions, and each answer can be looked up. */
export class TeachMode {
  answerPanel: AnswerPanel | undefined
  /** What the answer button offers. */
  private answerNodeType: 'check' | 'back' = 'check'

  initTeach(this: Exam): void {
    this.modeNameNode.left = 140
    this.btnAnswerNode.visible = true
    this.btnAnswerNode.on('click', this, () => this.onAnswerNodeClick())
    this.bindSteps()
    this.setTeachBusy(true)
    stage.on('keydown', this, this.onTeachKeyboardInput)
  }

  bindSteps(this: Exam): void {
    this.btnPrevNode.on('mousedown', this, this.onBtnPrevNodeClick)
    this.btnNextNode.on('mousedown', this, this.onBtnNextNodeClick)
  }

  /** Nothing can be done while a notice runs. */
  setTeachBusy(this: Exam, isBusy: boolean): void {
    // A release while the next button is already free is dropped, so the host gets no second
    // message; a lock goes through each time.
    if (!isTeaching() || (!isBusy && !this.btnNextNode.disabled)) return
    this.btnPrevNode.disabled = this.btnNextNode.disabled = this.btnAnswerNode.disabled = isBusy
    GApi.post('btnPrevNext', { visible: true, disabled: isBusy })
  }

  onTeachKeyboardInput(this: Exam, event: KeyInfo): void {
    const { view } = this
    const key = keyOf(event.keyCode)
    // During a notice the next view is there already, but hidden.
    if (!key || !view?.visible || !view.keyboardNode?.visible || view.isReplyLocked || view.disabled) return
    view.onKeyboardBtnClick?.(key)
    event.stop()
  }

  onBtnPrevNodeClick(this: Exam): void {
    if (this.btnPrevNode.disabled) return
    // In the state 'back' this call hides the panel and resets the label, without the click sound.
    // It has to come before prev, while current still points at the question shown.
    if (this.answerNodeType === 'back') this.onAnswerNodeClick(true)
    this.prev()
  }

  onBtnNextNodeClick(this: Exam): void {
    if (this.btnNextNode.disabled) return
    if (this.answerNodeType === 'back') this.onAnswerNodeClick(true)
    // When there is no next question, a demonstration stays where it is; another kind of round is
    // finished.
    if (!this.next() && !isTeaching()) this.finish()
  }

  onAnswerNodeClick(this: Exam, isSilent = false): void {
    if (!isSilent) game.clickAudioPlay()
    const setting = this.templateSettings[this.current]
    if (!setting) return
    const isShown = this.answerNodeType === 'check'
    this.answerPanel ??= this.addChild(new AnswerPanel(this))
    if (isShown) {
      // A screen can hold several questions: with current 2 and a screen size of 2, the questions
      // 2 and 3 are taken and their answers joined.
      const questions = this.questions.slice(this.current, this.current + screenSize(setting))
      const type = kindOf(setting.group)?.question.answered === 'board' ? 'bead' : 'digit'
      this.answerPanel.init(type, answerText(questions, setting))
    }
    this.answerPanel.visible = isShown
    this.changeAnswerNode(isShown ? 'back' : 'check')
  }

  changeAnswerNode(this: Exam, type: 'check' | 'back'): void {
    this.answerNodeType = type
    this.btnAnswerNode.label = getLang(type === 'back' ? '返回' : '查看答案')
  }
}
