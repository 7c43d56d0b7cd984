import { log } from '#common/log'
import { isLightningGroup } from '../../model/judging.ts'
import { type DifficultyWalk, stepLevel, walkDifficulty } from '../../model/levels.ts'
import type { ContestTemplateSetting, Verdict } from '../../model/records.ts'
import type { Exam } from '../Exam.ts'
import type { ExamState } from '../ExamState.ts'

/** Their figures don't stay on screen when the last heart is lost. */
const leaving = ['defendCastle', 'hitmole', 'findFriend']

/** Takes a heart, where the part has some; the last one ends the part. */
export function changeQwrong(this: Exam): void {
  if (!this.loveBox.visible) return
  this.loseHeart()
  if (!this.isPractice) this.setLiveData()
  if (this.remainingLifes[this.modeIndex] > 0) return
  if (this.template && leaving.includes(this.template.id)) this.template.ui.hide()
  if (isLightningGroup(this)) this.finishForGood()
  else this.intermission()
}

/** The last one too is seen to go: the contest may end with it, and its last view stays. */
export function loseHeart(this: Exam): void {
  this.remainingLifes[this.modeIndex]--
  this.store.keep('queswrong', ++this.qwrong)
  this.store.keep('remainingLifes', this.remainingLifes)
  this.updateLoveBox()
}

export function updateLoveBox(this: Exam): void {
  this.drawHearts(this.lifes[this.modeIndex] ?? 0, this.remainingLifes[this.modeIndex] ?? 0)
}

export function promoteLevel(
  this: Exam,
  verdict: Verdict,
  { promoteNum }: ContestTemplateSetting,
  count: number,
): void {
  const ladder = { qcountArr: this.qcountArr, part: this.modeIndex, promoteNum }
  const { isAtTop, ...reached } = stepLevel(this, verdict === 'T' ? count : 0, ladder)
  this.set(reached)
  if (isAtTop && isLightningGroup(this)) this.drellfinished = true
  else this.store.keep('modelevel', this.level)
}

export function checkDiff(
  this: Exam,
  start: number,
  diff: number,
  step: number,
): Omit<DifficultyWalk, 'difficulty'> {
  const part = { first: this.partFirst, end: this.partLast + 1 }
  const { difficulty, ...walk } = walkDifficulty(this.qcounts.map(Number), part, start, diff, step)
  if (walk.isMaxDiff) log.info('[Exam checkDiff] 已经达到最大难度了')
  this.setDifficulty(difficulty)
  return walk
}

/** The flashed numbers' distraction follows it. */
export function setDifficulty(this: ExamState, difficulty: number): void {
  this.difficulty = difficulty
  this.disturbMode = (difficulty % 4) + 1
}
