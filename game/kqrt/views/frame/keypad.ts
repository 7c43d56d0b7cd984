import { errorToast } from '#shared/failureReports'
import { isSecondTap } from '#shared/keypad/secondTap'
import { type Sprite, stage } from '#stage'
import { GApi } from '../../GApi/GApi.ts'
import { Game } from '../../Game.ts'
import type { ExamHost, KeypadView } from '../../model/contract.ts'

/** The answer after any key but "ok". Nothing is checked: it counts as it was typed. */
export function typed(reply: string, key: string): string {
  if (key === 'clear') return ''
  return key === 'del' ? reply.slice(0, -1) : reply + key
}

/** Has the shell say what is missing for an answer: by default, the answer itself. */
export function promptAnswer(missing?: string): void {
  if (missing || !isSecondTap()) GApi.post('message', errorToast(missing ?? '请输入答案', 3000))
}

/** Puts a view's keypad at the right edge: as high as a wide screen allows, in the middle of a narrow one. */
export function placeKeypad(view: KeypadView, exam: Pick<ExamHost, 'scaleKeyboard'>): void {
  const { keyboardNode: keypad } = view
  exam.scaleKeyboard(view)
  keypad.x = stage.width - keypad.displayWidth - 50
  if (!Game.isNarrow) keypad.scaleY = (stage.height - 50) / keypad.height
  keypad.top = (stage.height - keypad.displayHeight) / 2
}

/** A team's keypad is a tenth larger where it fits: into half of the stage, and into less of a 4:3 one. */
export function teamKeypadScale({ width, height }: Sprite): number {
  const share = stage.width / (Game.screenAdapt === 1.34 ? 2.5 : 2)
  return Math.min(1.1, (stage.height - 30) / height, (share - 30) / width)
}
