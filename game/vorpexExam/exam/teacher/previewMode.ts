/*
 * Turns an exam into a mere viewing of its questions: the constructor lays a veil and a hint over
 * it and shows the two step buttons, whose clicks go to the exam's own handlers. step moves the
 * exam's flow and tells the host when there is nothing further.
 */
import { Label } from '#stage'
import { GApi } from '../../GApi/GApi.ts'
import { getLang } from '../../lang.ts'
import { $_color } from '../../state/theme.ts'
import { quicklyAdaptfontSize } from '../../widgets/translation.ts'
import type { Exam } from '../Exam.ts'

/** A teacher looks through the questions of a round; a veil keeps every tap from them. */
export class PreviewMode {
  constructor(private readonly exam: Exam) {
    const { width, height, btnPrevNode, btnNextNode } = exam
    // The veil takes the mouse over the exam's full size, though it is nearly transparent.
    const veil = { name: 'previewBg', width, height, bgColor: '#fff', alpha: 0.3, mouseEnabled: true }
    exam.addChild(new Label().set(veil))
    const hint = exam.addChild(
      new Label().set({
        ...{ x: width - 550, y: 110, width: 530, text: getLang('预览题目 不支持答题') },
        ...{ font: 'SimHei', fontSize: 47, bold: true, color: $_color.baseLabelColor },
      }),
    )
    quicklyAdaptfontSize(hint)

    btnPrevNode.label = getLang('上一题')
    btnNextNode.label = getLang('下一题')
    btnPrevNode.visible = btnNextNode.visible = true
    btnPrevNode.on('click', exam, exam.onBtnPrevNodeClick)
    btnNextNode.on('click', exam, exam.onBtnNextNodeClick)
  }

  step(direction: 'prev' | 'next'): void {
    // Only a failed step forward means the end; a failed step back at the first question is
    // ignored.
    if (!this.exam.flow[direction]() && direction === 'next') GApi.post('goFinish')
  }
}
