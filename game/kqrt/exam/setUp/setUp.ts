import * as v from 'valibot'
import { numberOf } from '#common/read'
import { persistentData, sessionData } from '#common/storage'
import { numeric, readList } from '#common/wire/lenient'
import { query } from '#shared/address'
import { Sprite, stage } from '#stage'
import { buildPlan, onlyPart } from '../../model/plan.ts'
import {
  type ContestInitParam,
  contestReply,
  liveResult,
  partTally,
  teamPlayer,
} from '../../model/records.ts'
import { liveTemplateIds } from '../../model/templates.ts'
import { handOver } from '../../state/handOver.ts'
import { login } from '../../state/login.ts'
import { Notice } from '../../widgets/Notice.ts'
import type { Exam } from '../Exam.ts'
import { stripColors } from '../frame/ExamFrame.ts'
import { viewClasses } from '../views.ts'

/** Whatever can fail comes first: a broken hand-over leaves no view behind, and an earlier run's data as they are. */
export function init(this: Exam, given: unknown): void {
  persistentData.remove('cacheMode')
  const param = handOver.param(given)
  takeParam(this, param)
  takePlan(this)
  this.store.claim(param)
  const first = restore(this)

  this.placeFrame()
  this.timeNodeBG.visible = this.gameGroup !== 'pkExam'
  if (this.isTeam) this.progressColor = stripColors.team
  this.notice = this.addChild(new Notice(this))
  makeViews(this)
  this.initInfo()
  this.initTopProgressBar()
  this.updateTopProgressBar()
  this.updateBackdrop()

  this.modeNameNode.visible = !this.isTeam
  // A run that was over before the reload stays so.
  if (!this.hasPart) this.finish()
  else if (this.isTeam) this.initPK(first)
  else this.go(first)
}

function takeParam(exam: Exam, { token, lifes, examTag, partWaitTime, ...contest }: ContestInitParam): void {
  Object.assign(exam, contest satisfies Partial<Exam>)
  login.token = token
  exam.lifes = lifes
  exam.examTag = exam.examTagData.some(({ v: tag }) => tag === examTag) ? examTag : ''
  exam.partWaitTime = partWaitTime ? partWaitTime.split(',').map(Number) : []
  exam.playerList = readList(teamPlayer, persistentData.read('schoolTeamPlayerList'))
  exam.choiceDiff = numberOf(sessionData.get('setDiff'))
  if (exam.mode !== 'exam') return
  const gameGroup = persistentData.get('gameGroup')
  if (gameGroup === 'teamExam' || gameGroup === 'pkExam') exam.gameGroup = gameGroup
  persistentData.remove('gameGroup')
}

function takePlan(exam: Exam): void {
  const [delivered, settings] = exam.mode === 'exam' ? [handOver.questions(), handOver.templates()] : [[], []]
  exam.templateSettings = settings
  const questions = query('again')
    ? exam.generatorQuestionFormsDrawBeadProcess(delivered)
    : exam.generatorQuestion(delivered)
  const bsQuery = handOver.bsQuery()
  const whole = buildPlan(questions, settings, bsQuery, exam.groupName.includes('1团队挑战'))
  const part = exam.isPractice ? handOver.practisedPart() : undefined
  const { partNum, ...plan } = part === undefined ? whole : onlyPart(whole, part)
  if (part !== undefined) {
    exam.modePart = part
    exam.lifes = exam.lifes.slice(part, part + 1)
  }
  Object.assign(exam, { ...plan, bsQuery, viewSet: bsQuery.viewSet } satisfies Partial<Exam>)
  exam.pkExam.partNum = partNum
  if (exam.isTeam) {
    exam.questionTimeList = plan.questionsArr.flatMap((each, k) => each.map(() => Number(plan.timeLimits[k])))
  }
  exam.templateInfoInit()
  sessionData.set('questions', JSON.stringify(exam.questions))
  sessionData.set('modeIndex', '0')
}

const count = v.pipe(v.number(), v.integer(), v.minValue(0))

/** Takes up what was stored before a reload, and gives the question to go on with. A practice finds nothing. */
function restore(exam: Exam): number {
  const { store } = exam
  exam.remainingLifes = store.read('remainingLifes', v.array(numeric)) ?? [...exam.lifes]
  exam.modeIndex = store.read('modeIndex', count) ?? 0
  exam.score = store.read('bsScore', numeric) ?? 0
  exam.partUseTime = store.read('partUseTime', v.record(v.string(), numeric)) ?? {}
  exam.scoreArr = store.read('partScore', v.array(v.nullable(numeric, 0))) ?? []
  exam.replyList = store.read('replyList', v.array(contestReply)) ?? []
  exam.replies = store.read('replies', v.array(contestReply)) ?? []
  exam.result = store.read('rankLiveDataResult', v.array(liveResult)) ?? []
  exam.disuse = store.read('drellDisuse', v.array(v.nullable(partTally))) ?? []
  exam.qwrong = store.read('queswrong', count) ?? 0
  exam.correctAnswerCount = store.read('correctAnswerCount', count) ?? 0
  exam.level = store.read('modelevel', count) ?? 0
  for (const part of exam.bsModeArr.keys()) {
    exam.partUseTime[part] ??= 0
    exam.scoreArr[part] ??= 0
  }
  return store.read('modelevelCurrent', count) ?? exam.partFirst
}

function makeViews(exam: Exam): void {
  const { listen: Listen } = viewClasses
  const listen = Listen && new Listen(exam)
  exam.templates = liveTemplateIds.flatMap(id => {
    const View = viewClasses[id]
    const ui = id === 'listen' ? listen : View && new View(exam)
    return ui ? { id, ui } : []
  })
  for (const { ui } of exam.templates) {
    ui.width = stage.width
    ui.hide()
    exam.viewNode.addChild(ui instanceof Sprite ? ui : ui.root)
  }
}
