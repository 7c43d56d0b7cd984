import { Label, type Sprite } from '#stage'
import { $_color } from '../../state/theme.ts'
import { risingTip } from '../../widgets/risingTip.ts'

const name = 'showTips-name01'

/** Shows one line in the lower right corner of the exam, in place of the one before. */
export function showTips(exam: Sprite, text: string, color = $_color.baseLabelColor): Label {
  hideTips(exam)
  return exam.addChild(new Label().set({ name, text, color, fontSize: 30, right: 20, bottom: 20, zOrder: 5 }))
}

export function hideTips(exam: Sprite): void {
  exam.child(name)?.destroy()
}

/** A line that rises from the exam's upper left corner and fades away. */
export function aniTip(exam: Sprite, text: string, color = '#00FF00'): void {
  exam.addChild(risingTip(text, color, { x: 300, y: 130 }))
}
