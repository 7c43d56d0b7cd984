import type { Sprite } from '#stage'
import { Game } from '../../Game.ts'
import { publish } from '../../publish.ts'
import { Exam } from '../Exam.ts'
import { stripColors } from '../run/partsFrame.ts'
import { firstPacing, secondPacing } from './olderPacing.ts'

/**
 * Earlier forms of the exam, which no page makes. Both frame a team's run like any other, and put operations of their
 * own in the place of the exam's.
 */
class OlderExam extends Exam {
  override initTopProgressBar(): void {
    this.progressColor = stripColors.usual
    super.initTopProgressBar()
  }

  override resetBaseNodePoint(id: string, anchor?: Sprite): void {
    super.resetBaseNodePoint(id, anchor)
    if (id === 'watchPK' && Game.isNarrow) this.timeNodeBG.right = 50
  }
}

/** Its way to a question leaves a change of part as it is. */
function go(this: Exam, index: number): boolean | undefined {
  const { switchParting } = this
  const isShown = Exam.prototype.go.call(this, index)
  this.switchParting = switchParting
  return isShown
}

export class Exam1 extends OlderExam {
  quesIndex = 0
  requests = 0
  override savesUseTime = false
}

Object.assign(Exam1.prototype, { go, ...firstPacing })

/** Its clock stands still once a team's question is out of time. */
function countDown(this: Exam): void {
  Exam.prototype.countDown.call(this)
  if (this.isTeam && this.progressNode.value === 0) this.stopClock()
}

export class Exam2 extends OlderExam {}

Object.assign(Exam2.prototype, { countDown, ...secondPacing })

publish({ Exam1, Exam2 })
