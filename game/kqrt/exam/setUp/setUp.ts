/*
 * Builds a run from what its host handed over and brings the exam screen to its first or resumed
 * question. The parameters come first, then the plan made from questions and settings, then the
 * progress stored before a reload. Only after that are the frame and the views created, and the
 * run is finished, started as a team match or sent to a question.
 */
import { numberOf } from '#common/read'
import { persistentData, sessionData } from '#common/storage'
import { readList } from '#common/wire/lenient'
import { query } from '#shared/address'
import { Sprite, stage } from '#stage'
import { buildPlan, timeOfEachQuestion } from '../../model/plan.ts'
import { teamPlayer } from '../../model/records.ts'
import type { LiveTemplateId } from '../../model/templates.ts'
import { handOver } from '../../state/handOver.ts'
import { Notice } from '../../widgets/Notice.ts'
import type { Exam } from '../Exam.ts'
import { stripColors } from '../run/partsFrame.ts'
import { playedPlan, restore, takeParam } from '../run/takingUp.ts'
import { viewClasses } from '../views.ts'

/** Whatever can fail comes first: a broken hand-over leaves no view behind, and an earlier run's data as they are. */
export function init(this: Exam, given: unknown): void {
  persistentData.remove('cacheMode')
  const param = handOver.param(given)
  takeParam(this, param)
  takeLeftovers(this)
  takePlan(this)
  this.store.claim(param)
  // Needs the plan: restore fills its lists up to the number of parts, and without stored hearts
  // it copies those that takePlan may have cut down to one part.
  const first = restore(this, this.bsModeArr.length) ?? this.partFirst

  this.placeFrame()
  this.timeNodeBG.visible = this.gameGroup !== 'pkExam'
  if (this.isTeam) this.progressColor = stripColors.team
  this.notice = this.addChild(new Notice(this))
  makeViews(this)
  this.questionAudioInit()
  this.initInfo()
  this.initTopProgressBar()
  this.updateTopProgressBar()
  this.updateBackdrop()

  this.modeNameNode.visible = !this.isTeam
  const isAnswered = this.resumeVerdict(first)
  // A run that was over before the reload stays so.
  if (!this.hasPart) this.finish()
  else if (this.isTeam) this.initPK(first)
  else if (!isAnswered) this.go(first)
}

/** What a platform may have left in storage beside the hand-over. */
function takeLeftovers(exam: Exam): void {
  exam.playerList = readList(teamPlayer, persistentData.read('schoolTeamPlayerList'))
  exam.choiceDiff = numberOf(sessionData.get('setDiff'))
  if (exam.mode !== 'exam') return
  const gameGroup = persistentData.get('gameGroup')
  if (gameGroup === 'teamExam' || gameGroup === 'pkExam') exam.gameGroup = gameGroup
  // Read once, so that the group doesn't carry over into a later exam. In other modes it is left
  // in storage.
  persistentData.remove('gameGroup')
}

function takePlan(exam: Exam): void {
  const [delivered, settings] = exam.mode === 'exam' ? [handOver.questions(), handOver.templates()] : [[], []]
  // Must be set before the questions are made, since both generator methods read the settings from
  // the exam.
  exam.templateSettings = settings
  // Questions played before get only their running totals; drawing numbers or adding options is
  // left out.
  const questions = query('again')
    ? exam.generatorQuestionFormsDrawBeadProcess(delivered)
    : exam.generatorQuestion(delivered)
  const bsQuery = handOver.bsQuery()
  const whole = buildPlan(questions, settings, bsQuery, exam.groupName.includes('1团队挑战'))
  const played = playedPlan(exam, whole)
  const { partNum, ...plan } = played.plan
  exam.modePart = played.firstPart
  exam.set({ ...plan, bsQuery, viewSet: bsQuery.viewSet })
  exam.pkExam.partNum = partNum
  // Taken from the played plan, not the whole one, so that the times match the questions in a
  // practice of one part.
  if (exam.isTeam) exam.questionTimeList = timeOfEachQuestion(played.plan)
  exam.templateInfoInit()
  sessionData.set('questions', JSON.stringify(exam.questions))
  sessionData.set('modeIndex', '0')
}

function makeViews(exam: Exam): void {
  const ids = Object.keys(viewClasses) as LiveTemplateId[]
  // The listen view is made before the others, and keeps its place among them.
  const inTurn = ids.toSorted((a, b) => Number(b === 'listen') - Number(a === 'listen'))
  const made = inTurn.map(id => ({ id, ui: new viewClasses[id](exam) }))
  // Back to the order of the ids: watch, listen, light would be made as listen, watch, light and
  // listed as watch, listen, light.
  exam.templates = ids.flatMap(id => made.filter(entry => entry.id === id))
  for (const { ui } of exam.templates) {
    ui.width = stage.width
    ui.hide()
    // A view is either a sprite itself or holds its nodes under a root.
    exam.viewNode.addChild(ui instanceof Sprite ? ui : ui.root)
  }
}
