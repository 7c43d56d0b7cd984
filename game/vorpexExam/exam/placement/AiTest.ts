/*
 * Runs the placement test as a loop: a question is fetched near the present score and queued,
 * taken from the queue onto the screen, answered and booked, and the booking moves the score from
 * which the next one is fetched. Score, mode, rule and counts live in a cache shared by the
 * module, and the kind of test decides how to plan, book, end and report. initAiTest must come
 * first, as it resets that cache and fills it from the address.
 */
import { log } from '#common/log'
import { persistentData } from '#common/storage'
import type { ExamQuestion } from '#common/wire/questions'
import { readResults } from '#common/wire/room'
import { timers } from '#stage'
import { GApi } from '../../GApi/GApi.ts'
import { getLang } from '../../lang.ts'
import type { AnswerEntry } from '../../model/contract.ts'
import { SApi } from '../../SApi/SApi.ts'
import { $_GET } from '../../state/address.ts'
import { isOf } from '../../state/ranking.ts'
import { $_RANK, $_USER } from '../../state/round.ts'
import { $_color } from '../../state/theme.ts'
import type { Exam } from '../Exam.ts'
import { $_questing_cache, type PreparedQuestion, resetTest, $_mathod_cache as test } from './cache.ts'
import { method__get_ques, settingOf } from './engine.ts'
import { entriesOf, formulas } from './formulas.ts'
import { kindOfTest, scoreNear, streakShift } from './kinds.ts'
import { scored } from './scored.ts'
import { division, multiplication } from './stages.ts'

const retryDelay = 2000

async function fetchCatalog(): Promise<void> {
  const { catalogs } = await SApi.get_catalog({ from: test.formulaId })
  // An empty catalogue counts as a failure, so that it gets the same retry and the same alert as a
  // lost request.
  if (catalogs.length === 0) throw new Error('The reply has no catalogue')
  test.formulaTypesMapping = entriesOf(catalogs)
}

/** The exam's side of the placement test: it asks for each question, books the answers, and tells the host. */
export class AiTest {
  readonly aitestmode = $_GET.aitestmode || 'watch'
  readonly aitestrule = $_GET.aitestrule || 'fast'
  /** The question on screen. */
  activeQuestionMsg: PreparedQuestion = { questions: {}, n: 2, tn: 1, t: 2, score: 1000 }

  initAiTest(this: Exam): void {
    // Comes before everything that writes to the cache, or the values from the address would be
    // lost again.
    resetTest()
    const { formulaId = 'formula_16', score } = $_GET
    // Both '16' and 'formula_16' end as 'formula_16'.
    test.formulaId = formulaId.startsWith('formula_') ? formulaId : `formula_${formulaId}`
    // Without a score in the address the reset value stays; one that is no number becomes 0.
    if (score !== undefined) test.userScore = Number(score) || 0
    // Puts mode and rule into the cache, so it must run before kindOfTest is asked below.
    this.initAiTestRuleIntro()
    this.modeNameNode.left = 140

    this.waitWithTip(this.checkHasQue, () => {
      this.takeQuestion()
      this.initAiTest2()
    })
    const begin = () => {
      // Booking the old answers may move the score, so it is read only afterwards for the first
      // request.
      if (this.retraceTest()) this.getQueAndTem(test.userScore)
      else this.showEndedTest()
    }
    const giveUp = () => GApi.post('alert', getLang('口诀内容获取失败，请退出重试'))
    // One retry, then the alert. As giveUp is the second argument of then, it answers only for the
    // catalogue and not for an error thrown in begin.
    if (kindOfTest() === formulas) fetchCatalog().catch(fetchCatalog).then(begin, giveUp)
    else begin()
  }

  /**
   * After a reload the test goes on behind the answers that the room has: they are booked anew, on questions as
   * the rules would have asked them. False when they were all.
   */
  private retraceTest(this: Exam): boolean {
    const own = this.rankInfo.pkRoundPlayerVOList?.find(isOf($_USER.id))
    const answers = readResults(own?.results ?? '')
    this.recallDone(own?.results)
    const kind = kindOfTest()
    // An answer's time is the gap to the one before it, and for the first the gap to the round's
    // start: with a start at 5000, answers at 8000 and 9500 took 3000 and 1500 ms. A negative gap
    // counts as 0.
    let last = $_RANK.starttime
    for (const { i, a, u, t } of answers) {
      // Taken before book, which changes the score and the streak; a question has to be judged by
      // the score at which it was asked.
      const score = scoreNear(test.userScore, streakShift())
      const time = Math.max(0, t - last)
      last = t
      kind.plan(score)
      kind.book({ isRight: a === 'T', time, score })
      this.replies[i] = { h: [{ u, r: a, m: time }], u, r: a, m: time }
    }
    // Index of the last answer plus one, so it relies on the answers being in order; none at all
    // gives 0.
    const count = (answers.at(-1)?.i ?? -1) + 1
    const templates = settingOf({ questions: {}, score: 0 })
    // Empty questions hold the places of the answered ones, so that the next question gets the
    // index after them and the replies still match.
    this.appendQuestions([{ questions: Array.from({ length: count }, () => ({})), templates }])
    test.onlineTtsLoadTime = count
    // A fresh test always goes on; otherwise a stored end mark or the kind's own rule ends it.
    return count === 0 || !(answers.some(({ isEnd }) => isEnd) || kind.isOver(count))
  }

  /** The round goes on for the others. */
  private showEndedTest(this: Exam): void {
    this.hideAiLoading()
    this.setUp()
    this.showDone()
  }

  initAiTestRuleIntro(this: Exam): void {
    this.timeNode.visible = this.timeNode2.visible = false
    this.timeNode2.top = 50
    Object.assign(test, { mode: this.aitestmode, rule: this.aitestrule })
    const kind = kindOfTest()
    if (kind === multiplication || kind === division) test.qcount = 80
    if (test.rule === 'order' && kind !== formulas) this.progressBar.visible = this.progressBg.visible = false
  }

  /** The first question is there. */
  initAiTest2(this: Exam): void {
    this.fairyHappy.set({ source: 'anis/fairyHappy2.ani', scaleX: 1, scaleY: 1 })
    this.fairySad.set({ source: 'anis/fairySad.ani', scaleX: 1, scaleY: 1 })
    this.setUp()
    const { answerStatusBox, clock } = this
    this.setLabelColor(answerStatusBox, $_color.baseLabelColor)
    // The corner is the clock's.
    if (clock) answerStatusBox.right = this.width - clock.measuredBounds().x
    // The question just taken is the last in the list. After a reload with three answers it stands
    // behind three empty ones, at index 3.
    this.go(this.questions.length - 1)
  }

  /** Asks for one question near a score, again and again until it is in the queue. */
  getQueAndTem(this: Exam, base: number, shift = streakShift()): void {
    // Retries come by timer, and the exam may be gone by then.
    if (this.destroyed) return
    // When nothing usable comes, the retry starts from a score moved near the old one, with the
    // streak's shift worked out again. After an error it keeps the same base.
    method__get_ques(scoreNear(base, shift), this).then(
      prepared => prepared || timers.once(retryDelay, this, this.getQueAndTem, [scoreNear(base)]),
      error => {
        log.warn('[Exam getQueAndTem]', error)
        // The 0 is passed explicitly, because a missing shift would be filled in by streakShift.
        timers.once(retryDelay, this, this.getQueAndTem, [base, 0])
      },
    )
  }

  checkHasQue(): boolean {
    return $_questing_cache.length > 0
  }

  /** The test's questions come whole. */
  generatorQuestionAiTest(list: ExamQuestion[]): ExamQuestion[] {
    return list
  }

  bookAiTest(this: Exam, { r, m }: AnswerEntry): void {
    const kind = kindOfTest()
    const isRight = r === 'T'
    // Booked before the rest, as the shown change, the check for the end and the next request all
    // read what this updates. The score is the one the question was asked at, not the present one.
    kind.book({ isRight, time: m, score: this.activeQuestionMsg.score })
    if (kind === scored)
      this.aniTip(`${isRight ? '+' : '-'}${Math.abs(test.vScore)}`, isRight ? '#00FF00' : 'red')
    // Fetching starts while the verdict is still shown, which shortens the wait in
    // confirmDoneAiTest.
    if (!this.isAiTestOver()) this.getQueAndTem(test.userScore)
  }

  isAiTestOver(this: Exam): boolean {
    // current counts from 0: with a limit of 80, the question at index 79 is the eightieth.
    return kindOfTest().isOver(this.current + 1)
  }

  confirmDoneAiTest(this: Exam): void {
    if (!this.isAiTestOver()) this.waitWithTip(this.checkHasQue, () => this.autoNext())
    else if (kindOfTest() === formulas) this.hideProgress(500, () => this.finishAiTest())
    else this.finishAiTest()
  }

  autoNextAiTest(this: Exam): void {
    if (this.isAnswerDisabled) return
    // Must come before next, which can only move on to a question that is already in the list.
    this.takeQuestion()
    if (kindOfTest() !== scored) this.next()
    else if (!this.isAiTestOver() && this.next()) this.saveAiTest()
    else this.finishAiTest()
  }

  /** A test that is left early has a score all the same. */
  saveAiTest(this: Exam): void {
    if (kindOfTest() === scored) this.tellResults()
  }

  finishAiTest(this: Exam): void {
    this.updateProgressBar()
    this.updateAnswerStatusBox()
    this.onendTimer()
    this.showDone()
    // The host gets replies, questions and result before finish is called.
    this.tellResults().then(() => {
      persistentData.set('homeworkTatolTime', String(timers.now() - this.startTime2))
      this.finish()
    })
  }

  updateTemplateInfoAiTest(this: Exam): void {
    this.showTitle(kindOfTest().title(this.activeQuestionMsg.score))
  }

  private takeQuestion(this: Exam): void {
    const prepared = $_questing_cache.shift()
    // With an empty queue, the active question and the list stay as they are.
    if (!prepared) return
    this.activeQuestionMsg = prepared
    const questions = this.generatorQuestion([prepared.questions])
    this.appendQuestions([{ questions, templates: settingOf(prepared) }])
  }

  private tellResults(this: Exam): Promise<unknown> {
    // The kind names its own message and payload, sent after the replies and questions.
    const [method, param] = kindOfTest().result()
    return Promise.all([
      GApi.post('setAiTestReplies', this.replies),
      GApi.post('setAiTestQuestions', this.questions),
      GApi.post(method, param),
    ])
  }
}
