import { type KeyInfo, stage } from '#stage'
import { GApi } from '../../GApi/GApi.ts'
import { game } from '../../Game.ts'
import { getLang } from '../../lang.ts'
import type { ExamQuestion, TemplateSetting } from '../../model/contract.ts'
import { $_RANK } from '../../state/round.ts'
import { getAnswerArr } from '../../views/formula/choices.ts'
import type { Exam } from '../Exam.ts'
import { AnswerPanel } from '../widgets/AnswerPanel.ts'
import { keyOf } from './keyboard.ts'

/** Their answers are set on an abacus. */
const drawn = ['digitDrawBead', 'listenDrawBead']

/** The service encodes the right options of a choice; the class is shown their texts. */
const answerText = (question: ExamQuestion, { group, modeType = '' }: TemplateSetting): string =>
  group === 'formulaOpt' ? getAnswerArr(question, modeType).right.join('  ') : (question.a ?? '')

/** A teacher's demonstration: the host's buttons lead through the questions, and each answer can be looked up. */
export class TeachMode {
  answerPanel: AnswerPanel | undefined
  /** What the answer button offers. */
  private answerNodeType: 'check' | 'back' = 'check'

  initTeach(this: Exam): void {
    this.modeNameNode.left = 140
    this.btnAnswerNode.visible = true
    this.btnAnswerNode.on('click', this, () => this.onAnswerNodeClick())
    this.setTeachBusy(true)
    stage.on('keydown', this, this.onTeachKeyboardInput)
  }

  /** Nothing can be done while a notice runs. */
  setTeachBusy(this: Exam, isBusy: boolean): void {
    if ($_RANK.mode !== 'teach' || (!isBusy && !this.btnNextNode.disabled)) return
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
    if (this.answerNodeType === 'back') this.onAnswerNodeClick(true)
    this.prev()
  }

  onBtnNextNodeClick(this: Exam): void {
    if (this.btnNextNode.disabled) return
    if (this.answerNodeType === 'back') this.onAnswerNodeClick(true)
    if (!this.next() && $_RANK.mode !== 'teach') this.finish()
  }

  onAnswerNodeClick(this: Exam, isSilent = false): void {
    if (!isSilent) game.clickAudioPlay()
    const question = this.questions[this.current]
    if (!question) return
    const isShown = this.answerNodeType === 'check'
    this.answerPanel ??= this.addChild(new AnswerPanel(this))
    if (isShown) {
      const setting = this.templateSettings[this.current]
      const type = drawn.includes(setting.group) ? 'bead' : 'digit'
      this.answerPanel.init(type, answerText(question, setting))
    }
    this.answerPanel.visible = isShown
    this.changeAnswerNode(isShown ? 'back' : 'check')
  }

  changeAnswerNode(this: Exam, type: 'check' | 'back'): void {
    this.answerNodeType = type
    this.btnAnswerNode.label = getLang(type === 'back' ? '返回' : '查看答案')
  }
}
