/*
 * Leads a demonstration from outside the exam, whose nodes and flow it holds by reference. It
 * starts locked, and step does nothing until setBusy(false) is called. The answer panel is made at
 * the first look-up and reused; its visibility is the only record of whether an answer is shown.
 */
import { GApi } from '../../GApi/GApi.ts'
import { game } from '../../Game.ts'
import { getLang } from '../../lang.ts'
import type { Exam } from '../Exam.ts'
import { AnswerPanel } from '../widgets/AnswerPanel.ts'

/** Their answers are set on an abacus. */
const drawn = ['digitDrawBead', 'listenDrawBead']

/** A teacher's demonstration: the host's buttons lead through the questions, and each answer can be looked up. */
export class TeachMode {
  private isBusy = false
  private answerPanel: AnswerPanel | undefined

  constructor(private readonly exam: Exam) {
    const { btnAnswerNode } = exam
    btnAnswerNode.visible = true
    btnAnswerNode.label = getLang('查看答案')
    btnAnswerNode.on('click', this, this.onAnswerNodeClick)
    this.setBusy(true)
    exam.modeNameNode.left = 140
  }

  /** Nothing can be done while a notice runs. */
  setBusy(isBusy: boolean): void {
    this.isBusy = isBusy
    this.exam.btnAnswerNode.disabled = isBusy
    GApi.post('btnPrevNext', { visible: true, disabled: isBusy })
  }

  step(direction: 'prev' | 'next'): void {
    if (this.isBusy) return
    // Hides the old answer and resets the button's label before the flow moves on.
    this.showAnswer(false)
    this.exam.flow[direction]()
  }

  private onAnswerNodeClick(): void {
    game.clickAudioPlay()
    // Before the first look-up there is no panel, so the negation gives true and the first click
    // shows the answer.
    this.showAnswer(!this.answerPanel?.visible)
  }

  private showAnswer(isShown: boolean): void {
    const { exam } = this
    const question = exam.questions[exam.current]
    if (isShown && question) {
      this.answerPanel ??= exam.addChild(new AnswerPanel())
      const { group } = exam.templateSettings[exam.current]
      // The panel is filled anew at each look-up, because the question may have changed since it
      // was made.
      this.answerPanel.init(drawn.includes(group) ? 'bead' : 'digit', question.a ?? '', exam.beadColor)
    }
    if (this.answerPanel) this.answerPanel.visible = isShown
    exam.btnAnswerNode.label = getLang(isShown ? '返回' : '查看答案')
  }
}
