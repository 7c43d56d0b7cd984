/** How a part begins and ends, and the rest between two. */

import { Sprite } from '#stage'
import { GApi } from '../../GApi/GApi.ts'
import { restName } from '../../model/templates.ts'
import type { Exam } from '../Exam.ts'
import { beginRest, countRest, endRest } from '../run/rest.ts'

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
  const ends = this.timeLimit > 0 && index + this.step > this.partLast && !this.loveFinish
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
  // An unfinished board is not the next part's.
  store.keepGameCache('', {})
  clearScreen(this)
  beginRest(this)
  if (this.findAudios(this.partFirst)) this.loadAllQuestionAudio(this.partFirst, this.listenPreloadNum)
}

/** Nothing of the part's last question shows or sounds behind the rest. */
function clearScreen({ headBox, notice, template }: Exam): void {
  headBox.visible = false
  notice.hide()
  // Hiding would end the fish's music for good, and the next part may be theirs too.
  if (template?.id === 'findFriend' && template.ui instanceof Sprite) template.ui.visible = false
  else template?.ui.hide()
}

export function intermissionTime(this: Exam, first: number): void {
  if (!countRest(this, restName(this.templateSettings[first]?.group))) return
  this.stopRest()
  this.isChangeMode = true
  this.current = first - 1
  const jumps = this.choiceDiff >= 0 && !this.hasGroup
  this.updateBackdrop(jumps)
  this.go(jumps ? chosenLevel(this) : first)
}

export function stopRest(this: Exam): void {
  endRest(this)
  this.headBox.visible = true
}

/** The question that a part begins with at the difficulty that the player has chosen. */
function chosenLevel(exam: Exam): number {
  const { current, choiceDiff } = exam
  const { skipNum } = exam.checkDiff(0, -1, choiceDiff)
  if (current >= skipNum || exam.difficulty >= choiceDiff) return current + 1
  exam.setDifficulty(choiceDiff)
  return skipNum - 1
}
