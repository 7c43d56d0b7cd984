/** How a part begins and ends, and the rest between two. */

import { timers } from '#stage'
import { GApi } from '../../GApi/GApi.ts'
import { restName } from '../../model/templates.ts'
import type { Exam } from '../Exam.ts'

/** Seconds. */
const usualRest = 30

export function initInfo(this: Exam): void {
  this.drawRest(0)
  this.updateLoveBox()
  this.loveBox.visible = this.lifes[this.modeIndex] > 0
  this.timeLimit = Number(this.timeLimits[this.modeIndex]) || this.bsQuery.timeLimit || 0
  this.difficulty = this.qrightNum = 0
  this.disturbMode = 1
}

export function updateTopProgressBar(this: Exam): void {
  this.drawParts(this.timeLimits.length, this.modeIndex)
}

/** A run without a group plays before a blackboard. */
export function updateBackdrop(this: Exam, isShown = !this.hasGroup): void {
  this.changeBg.visible = isShown
  if (!isShown) return
  this.modeNameNode.color = '#fff'
  GApi.post('setBtnBackStyle', JSON.stringify({ color: '#fff' }))
}

/** A timed part ends with the answer to its last question. Tells whether it did. */
export function endsPartAt(this: Exam, index: number): boolean {
  const ends = this.timeLimit > 0 && index >= this.partLast && !this.loveFinish
  if (ends) this.intermission()
  return ends
}

/** The part is over: a rest follows, or the end. */
export function intermission(this: Exam): void {
  if (this.isFinished) return
  this.closeQuestion()
  const { store } = this
  this.level = this.correctAnswerCount = 0
  store.save('modeIndex', ++this.modeIndex)
  this.initInfo()
  if (!this.hasPart) {
    this.finish()
    return
  }
  const first = this.partFirst
  store.keep('remainingTime', this.timeLimit)
  store.keep('correctAnswerCount', 0)
  store.keep('modelevel', 0)
  store.keep('modelevelCurrent', first)
  // An unfinished board is not the next part's.
  store.keepGameCache('', {})

  this.restTime = this.partWaitTime[this.modeIndex - 1] || usualRest
  this.endTimes = timers.now() + this.restTime * 1000
  this.headBox.visible = false
  this.intermissionBox.visible = true
  this.barSprite.set({ index: 0, interval: 140 }).play()
  this.updateTopProgressBar()
  timers.loop(100, this, this.intermissionTime, [first])
  timers.everyTick(this, this.growGrass)
  this.intermissionTime(first)
}

export function intermissionTime(this: Exam, first: number): void {
  const seconds = Math.round(restLeft(this) / 1000)
  const name = restName(this.templateSettings[first]?.group)
  this.intermissionText.text = `${name && `“${name}”`}还有 ${seconds} 秒即将开始，准备好了吗！`
  this.growGrass()
  if (seconds > 0) return
  this.stopRest()
  this.isChangeMode = true
  this.current = first - 1
  const jumps = this.choiceDiff >= 0 && !this.hasGroup
  this.updateBackdrop(jumps)
  this.go(jumps ? chosenLevel(this) : first)
}

/** In every frame, so that the runner doesn't jerk. */
export function growGrass(this: Exam): void {
  this.drawRest(1 - restLeft(this) / (this.restTime * 1000))
}

export function stopRest(this: Exam): void {
  timers.clear(this, this.intermissionTime)
  timers.clear(this, this.growGrass)
  this.barSprite.stop()
  this.intermissionBox.visible = false
  this.headBox.visible = true
}

const restLeft = ({ endTimes }: Exam): number => Math.max(endTimes - timers.now(), 0)

/** The question that a part begins with at the difficulty that the player has chosen. */
function chosenLevel(exam: Exam): number {
  const { current, choiceDiff } = exam
  const { skipNum } = exam.checkDiff(0, -1, choiceDiff)
  if (current >= skipNum || exam.difficulty >= choiceDiff) return current + 1
  exam.setDifficulty(choiceDiff)
  return skipNum - 1
}
