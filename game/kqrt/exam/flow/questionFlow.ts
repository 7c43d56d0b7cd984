/** From question to question, and to the end. */

import { questionStarted } from '#shared/keypad/secondTap'
import { timers } from '#stage'
import { standStill } from '../../GApi/handBack.ts'
import type { Replayable, TemplateEntry } from '../../model/contract.ts'
import type { ContestReply } from '../../model/records.ts'
import { Util } from '../../Util/Util.ts'
import type { Exam } from '../Exam.ts'

const staying = ['watchPK', 'ski', 'bigStomachKing', 'pk', 'findFriend', 'hitmole', 'defendCastle']

export function findTemplate(this: Exam, id: string | undefined): TemplateEntry | undefined {
  return this.templates.find(entry => entry.id === id)
}

/** Whether the question is shown; nothing when the exam is over instead. */
export function go(this: Exam, index: number): boolean | undefined {
  this.switchParting = false
  if (index < 0) return false
  if (this.isFinished) return undefined
  if (index + this.step > this.questions.length) {
    this.finishForGood()
    return undefined
  }
  const before = this.current
  this.current = index
  if (this.isTeam && this.isPractice) {
    this.timeLimit = this.questionTimeList[index]
    this.endTimes = timers.now() + this.timeLimit
  }
  if (!this.isPractice) this.setLiveData()
  this.store.keep('modelevelCurrent', index)
  this.rendering(before, index)
  this.updateTemplateInfo()
  if (this.timeLimit <= 0) this.updateProgressNode()
  return true
}

export function next(this: Exam, index?: number): boolean | undefined {
  return this.go(index || this.current + this.step)
}

export function autoNext(this: Exam, index?: number): void {
  this.next(index)
}

export function confirmDone(this: Exam): void {
  if (!this.loveFinish) this.autoNext()
}

/** The view starts in a later turn, after the intro if there is one. */
export function rendering(this: Exam, before: number, index: number): void {
  this.loveFinish = false
  if (before < 0) this.isChangeMode = true
  const turn = ++this.turn
  const setting = this.templateSettings[index]
  const entry = this.findTemplate(setting.group)
  if (this.template) putAside(this.template, entry)
  if (!entry) return
  this.template = entry
  this.checkNotice(this.findTemplate(this.templateSettings[before]?.group), entry)
    .then(() => {
      if (turn !== this.turn) return
      questionStarted()
      this.resetHeader(entry.id)
      entry.ui.start(setting)
      this.tidyHeader(entry.ui)
      this.startTimes[index] = timers.now()
      // A view may be done as soon as it has started.
      if (turn !== this.turn) return
      if (this.isTeam) this.waitIfAnswered()
      if (this.isChangeMode) this.startClock()
      else if (this.isTeam) this.countDown()
    })
    .catch(Util.catchError)
}

/** Some views stay on screen from one question to the next, though never under another view. */
function putAside({ id, ui }: TemplateEntry, following: TemplateEntry | undefined): void {
  const isReplaced = following !== undefined && following.id !== id
  if (isReplaced || !staying.includes(id)) ui.hide()
  else if (id === 'watchPK') ui.stop?.()
}

/** Done when the intro is over; there is one whenever the kind of view changes. */
export async function checkNotice(
  this: Exam,
  before: TemplateEntry | undefined,
  entry: TemplateEntry,
): Promise<void> {
  this.notice.hide()
  if (before?.ui.templateId === entry.ui.templateId) return
  await this.notice.show(entry.ui.templateId)
  this.notice.hide()
}

export function updateTemplateInfo(this: Exam, index = this.current): void {
  const number = 1 + (this.isTeam ? this.current : this.replies.length)
  this.modeNameNode.text = `${this.groupName}_${this.templateInfos[index]}(第${number}题)`
}

export function updateProgressNode(this: Exam, index = this.current): void {
  this.progressNode.value = (index + this.step) / this.questions.length
}

export function doAgain(view: Replayable): void {
  if (++view.doAgainTime >= view.canShowAgainTime) view.canDoAgain = false
}

/** A part or the exam is over: nothing more starts. */
export function closeQuestion(this: Exam): void {
  this.loveFinish = true
  this.turn++
  this.stopClock()
  this.waitTips.visible = false
}

/** All that the host reads afterwards is stored by now. */
export function finish(this: Exam): void {
  if (this.isFinished) return
  this.isFinished = true
  if (this.template?.id === 'doubleCal') {
    for (const index of this.questions.keys()) this.replies[index] ??= blankReply()
  }
  this.closeQuestion()
  this.stopRest()
  this.stopTeamPacing()
  standStill(this)
  this.endSaved()
}

/** For an end that the stored run doesn't show by itself: a reload must not offer its question again. */
export function finishForGood(this: Exam): void {
  this.store.keep('modelevelCurrent', this.questions.length)
  this.finish()
}

function blankReply(): ContestReply {
  const blank = { u: '', r: 'F', m: 0 } as const
  const entry = { ...blank, d: 'F' }
  return { ...blank, h: [entry] }
}
