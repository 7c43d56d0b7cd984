/*
 * Joins the parts of the exam into one page and governs its beginning and end. The constructor
 * builds the nodes, registers the page and hands over to the course; setUp follows once questions
 * are there. Room messages pass through webSocketHandle to the running game and to the table of
 * events, while answers leave through the reports. destroy undoes what reaches beyond the page
 * itself, and leaving for the waiting room begins with it.
 */
import { log } from '#common/log'
import { withParts } from '#shared/classes'
import { stage, timers } from '#stage'
import { GApi } from '../GApi/GApi.ts'
import { FONT_TYPE } from '../lang.ts'
import type { ExamHost } from '../model/contract.ts'
import { SApi } from '../SApi/SApi.ts'
import { type ExamOptions, screens } from '../screens.ts'
import type { RoomEventName, RoomEvents } from '../socket/roomEvents.ts'
import { wsManager } from '../socket/wsManager.ts'
import { $_GAME, $_GET } from '../state/address.ts'
import {
  $_RANK,
  type ClassroomInitParam,
  examMode,
  isLookingOn,
  isTeaching,
  ReceiveParam,
} from '../state/round.ts'
import { leaveRound } from '../state/roundChanges.ts'
import { $_color } from '../state/theme.ts'
import { type ExamPage, page } from '../Util/page.ts'
import { examUI } from '../ui/exam.ts'
import { typeTests } from '../views/typeTests.ts'
import { Answering } from './answers/Answering.ts'
import { AnswerReports } from './answers/AnswerReports.ts'
import { AnswerStrip } from './flow/AnswerStrip.ts'
import { type Course, listCourse } from './flow/course.ts'
import { QuestionFlow } from './flow/QuestionFlow.ts'
import { QuestionTimer } from './flow/QuestionTimer.ts'
import { Rendering } from './flow/Rendering.ts'
import { Templates } from './flow/Templates.ts'
import { TitleLine } from './flow/TitleLine.ts'
import { Levels } from './levels/Levels.ts'
import { Refills } from './levels/Refills.ts'
import { Notice } from './notice/Notice.ts'
import { Adjusting } from './placement/Adjusting.ts'
import { AiTest } from './placement/AiTest.ts'
import { placementCourse } from './placement/course.ts'
import { WaitingTip } from './placement/WaitingTip.ts'
import { Generating } from './questions/Generating.ts'
import { QuestionList } from './questions/QuestionList.ts'
import { Duel } from './round/Duel.ts'
import { LiveRound } from './round/LiveRound.ts'
import { Practising } from './round/Practising.ts'
import { RoomQuestions } from './round/RoomQuestions.ts'
import { RoundClock } from './round/RoundClock.ts'
import { RoundEnd } from './round/RoundEnd.ts'
import { bookedAnswers } from './round/reconnection.ts'
import { roomEvents } from './round/roomEvents.ts'
import { Standing } from './round/Standing.ts'
import { Surroundings } from './round/Surroundings.ts'
import { TimeBar } from './round/TimeBar.ts'
import { Services } from './Services.ts'
import { Speech } from './speech/Speech.ts'
import { SpeechEntries } from './speech/SpeechEntries.ts'
import { Following } from './teacher/Following.ts'
import { PreviewMode } from './teacher/PreviewMode.ts'
import { Replays } from './teacher/Replays.ts'
import { TeachMode } from './teacher/TeachMode.ts'
import { TeamBars } from './teams/TeamBars.ts'

/**
 * The members of these classes come together on the one exam object and share its this. That is
 * how Exam can call setLabelColor from Services, and how one part reaches the fields of another.
 */
const parts = [
  Services,
  QuestionList,
  Generating,
  RoomQuestions,
  AnswerStrip,
  Templates,
  QuestionFlow,
  Rendering,
  QuestionTimer,
  TitleLine,
  Answering,
  Speech,
  SpeechEntries,
  Levels,
  Refills,
  Standing,
  RoundClock,
  LiveRound,
  Practising,
  Surroundings,
  TimeBar,
  TeamBars,
  Duel,
  RoundEnd,
  Following,
  Replays,
  TeachMode,
  PreviewMode,
  AiTest,
  WaitingTip,
  Adjusting,
] as const

/**
 * The page on which a round is played. Each of its parts is a class of its own beside it; here they are started and
 * ended. All timers of a round are owned by the exam or by a node on it, and end with it.
 */
export class Exam extends Object.assign(withParts(examUI, parts), typeTests) implements ExamHost, ExamPage {
  /**
   * Has to stand before course, whose initialiser reads it.
   */
  readonly mode = examMode()
  readonly appFrom = $_GET.appfrom ?? ''
  readonly isTeacherView = $_RANK.viewPoint === 'teacher'
  /** Whoever only looks on answers nothing. */
  readonly isOnlooker = isLookingOn()
  /** Speech plays through media elements. */
  readonly audioHTML5: boolean
  /** Goes before each entry of the service's log. */
  readonly tags: string
  /** When the exam was set up. */
  startTime2 = 0

  readonly course: Course = this.mode === 'aitest' ? placementCourse : listCourse
  readonly notice: Notice = this.addChild(new Notice(this))
  /**
   * The callback is run at each look after a reconnection, so it reads the state of the exam at
   * that time and not at construction.
   */
  readonly reports: AnswerReports = new AnswerReports(wsManager, () => bookedAnswers(this))
  private readonly events = roomEvents(this)

  constructor(
    param: Partial<ClassroomInitParam> = {},
    readonly rankInfo: ExamOptions = {},
  ) {
    // Its nodes are placed once.
    stage.keepsShape = true
    // The nodes and parts are built in here, and the field initialisers of this class run only
    // afterwards. A part cannot use mode, course, notice or reports in its own initialisers.
    super()
    this.name = 'Page_Exam'
    page.exam = this
    this.width = this.viewNode.width = stage.width
    // A list of players, even an empty one, means that the round is already known, so no countdown
    // is shown.
    this.skipCountDown = rankInfo.pkRoundPlayerVOList !== undefined
    this.audioHTML5 = param.html5Audio === 1
    // With userId 7 the prefix ends in "7 --> ". If the id is missing or 0, the word userId is
    // written instead.
    this.tags = `[brisol.homework] ${param.userId || 'userId'} --> `
    this.initLanguage()
    this.fetchLanguageAudio()
    this.init(param)
  }

  init({ chapterName = '' }: Partial<ClassroomInitParam>): void {
    const { modeNameNode, timeNode, timeNode2, loadingTip01 } = this
    for (const label of [modeNameNode, timeNode, timeNode2, loadingTip01])
      this.setLabelColor(label, $_color.baseLabelColor)
    this.norvelbg.bgColor = $_color.bgColor
    this.chapterName = chapterName
    // Comes last, when colours and chapter name are in place for whatever the course shows.
    this.course.init(this)
  }

  initLanguage(): void {
    // The texts in the code are Chinese already, so they are replaced for other languages alone.
    if (FONT_TYPE !== 'CN') this.replaceTextAll(this)
  }

  /** The first questions are there: what stands around them, and their views. */
  setUp(): void {
    this.initRound()
    this.registerTemplates()
    // Only now it is known which questions can be shown, and so where the student is.
    this.followFirstStudent()
    // Both places follow from the width of the stage: at 1000 the mode name is at 30 and the
    // status box at 26.
    this.modeNameNode.top = 0.03 * stage.width
    this.answerStatusBox.top = this.modeNameNode.top - 4
    // The first template speaks for the whole round here; a later one with hideTime does not hide
    // the clock.
    if (isTeaching() || this.templateSettings[0]?.hideTime) this.timeNode.visible = false
    this.startTime2 = timers.now()
  }

  /**
   * Messages with the prefix Game_ reach the running game without it, and handleMusicSetting goes
   * there unchanged. Either kind is then also looked up among the exam's own events; a name
   * without a handler is ignored.
   */
  webSocketHandle<Name extends RoomEventName>(name: Name, ...data: RoomEvents[Name]): void {
    if (name.startsWith('Game_') || name === 'handleMusicSetting')
      this.gameTemplate?.webSocketHandle?.(name.replace('Game_', ''), ...data)
    this.events[name]?.(...data)
  }

  /**
   * An Error is logged by its stack, or by its message if it has none; anything else goes through
   * JSON. With the note load, the text x becomes load---> "x" behind the tags.
   */
  submitErrLog(failure: unknown, note = ''): void {
    const text = failure instanceof Error ? (failure.stack ?? failure.message) : JSON.stringify(failure)
    SApi.submitErrLog({ content: `${this.tags}${note && `${note}---> `}${text}` })
  }

  htmlHideScroll(): void {
    if ($_GAME.useHtml) GApi.post('htmlHideScroll')
  }

  /** The host takes over again. */
  finish(): void {
    GApi.post('goFinish')
  }

  /**
   * The order matters: destroy still works with the state of the round, which leaveRound then
   * gives up, and the new screen is built on a stage that has been released.
   */
  backToReadyRoom(reason?: 'createRound'): void {
    this.destroy()
    leaveRound()
    stage.addChild(screens.readyRoom(ReceiveParam, reason))
  }

  override destroy(): void {
    // A second call must do nothing, because the shared stage may belong to the next screen by
    // then.
    if (this.destroyed) return
    log.info('Exam destroy - 开始清理资源')
    // The stage outlives the exam and would go on calling this handler.
    stage.off('keydown', this, this.onTeachKeyboardInput)
    this.endWatch()
    this.htmlHideScroll()
    // The retry runs on a plain setTimeout, which no node owns. Stopping also makes a look that is
    // still under way count for nothing.
    this.reports.stop()
    this.destroySpeech()
    this.sounds.destroy()
    // They stand on the stage, on a view, or nowhere.
    for (const node of [this.rankEnd, this.fairyHappy, this.fairySad, this.progressBg, this.progressBar])
      node?.destroy()
    this.isAnswerDisabled = false
    log.info('Exam destroy - 资源清理完成')
    // Another exam may have registered itself meanwhile, and its entry must stay.
    if (page.exam === this) page.exam = undefined
    // The nodes go last, since the steps above still reach for members of the exam. The stage is
    // released after that, so a following exam has to be constructed later than this point to keep
    // its own setting.
    super.destroy()
    stage.keepsShape = false
  }
}
