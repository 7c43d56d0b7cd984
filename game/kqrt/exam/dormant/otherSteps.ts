/** What the exam can do, though no contest asks for it at present. */

import { game } from '../../Game.ts'
import { questionRegroupZS, resetQuestionList, resetQuestionList1 } from '../../model/regroup.ts'
import { noScene, type Scene, sceneOf } from '../../model/scenes.ts'
import type { Exam } from '../Exam.ts'

export function onBtnPrevNodeClick(this: Exam): void {
  game.clickAudio.play()
  this.go(this.current - this.step)
}

export function onBtnNextNodeClick(this: Exam): void {
  game.clickAudio.play()
  this.next()
}

/** The story that the intro could tell before this part. */
export function checkScene(this: Exam): Scene {
  if (this.isPractice) return noScene
  const { scene, restTime } = sceneOf(this.groupName, this.modeIndex === 0, this.replies.length > 0)
  this.restTime = restTime
  return scene
}

/** In a run without a group: the next question is the first of the next level. */
export function changeQuestions(this: Exam): void {
  if (!this.hasGroup) this.current = this.checkDiff(this.current, 0, this.choiceDiff).newCurrent
}

/** Leaves the order as it is. */
export function resetQuestion8(): void {}

export { questionRegroupZS, resetQuestionList, resetQuestionList1 }
