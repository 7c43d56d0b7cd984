import { isRecord } from '#common/read'
import { sessionData } from '#common/storage'
import { Animation, type Label, type Sprite, stage } from '#stage'
import { GApi } from '../GApi/GApi.ts'
import type {
  AnswerEntry,
  ExamHost,
  ExamQuestion,
  ExamReply,
  QuestionView,
  TemplateSetting,
} from '../model/contract.ts'
import { SApi } from '../SApi/SApi.ts'
import { type ExamOptions, screens } from '../screens.ts'
import type { RoomEventName, RoomEvents } from '../socket/roomEvents.ts'
import { wsManager } from '../socket/wsManager.ts'
import { $_GAME, $_GET } from '../state/address.ts'
import {
  $_RANK,
  type ClassroomInitParam,
  ReceiveParam,
  StudentGameResultInfo,
  StudentRankList,
} from '../state/round.ts'
import { $_color } from '../state/theme.ts'
import { type ExamPage, page } from '../Util/page.ts'
import { examUI } from '../ui/exam.ts'
import { setLabelColor } from '../views/frame/theming.ts'
import { questionViews } from '../views/index.ts'
import { answer } from './answers/answering.ts'
import { AnswerReports } from './answers/reports.ts'
import { labelTextAction } from './flow/hintLabel.ts'
import { QuestionFlow } from './flow/questionFlow.ts'
import { QuestionTimer } from './flow/questionTimer.ts'
import { templateInfos, titleText } from './flow/titles.ts'
import { addQuestions, firstQuestions } from './questions/paper.ts'
import { enterRound } from './round/entry.ts'
import { Hud } from './round/hud.ts'
import { bookedAnswers } from './round/reconnection.ts'
import { roomEvents } from './round/roomEvents.ts'
import { RoundEnd } from './round/roundEnd.ts'
import { Sounds } from './sounds.ts'
import { PreviewMode } from './teacher/previewMode.ts'
import { TeachMode } from './teacher/teachMode.ts'
import { MaskTip, type MaskTipOptions } from './widgets/MaskTip.ts'
import { Notice } from './widgets/Notice.ts'

function robot(source: string): Animation {
  return new Animation().set({ source, scaleX: 0.6, scaleY: 0.6, zOrder: 1020 })
}

/**
 * The page on which a round is played. It holds the questions and what the parts of the exam share; each part is a
 * module beside it. All timers of a round are owned by the exam or by a node on it, and end with it.
 */
export class Exam extends examUI implements ExamHost, ExamPage {
  /** The page's mode: "exam", "test", "teach", "preview", "homework" … */
  readonly mode = $_GET.mode ?? 'exam'
  readonly appFrom = $_GET.appfrom ?? ''
  readonly isTeacherView = $_RANK.viewPoint === 'teacher'
  /** Whoever only looks on answers nothing. */
  readonly isOnlooker = this.isTeacherView || this.mode === 'preview'
  readonly qparams: Readonly<Record<string, unknown>>

  questions: ExamQuestion[] = []
  templateSettings: TemplateSetting[] = []
  replies: (ExamReply | undefined)[] = []
  current = -1
  /** The view of the current question, and when it was shown. */
  view: QuestionView | undefined
  shownAt = 0
  isAnswerDisabled = false
  /** A student who comes back into a round goes on without a notice. */
  skipCountDown: boolean

  /** Not in a teacher's demonstration. */
  readonly hud: Hud | undefined
  readonly labelText: Label | undefined
  readonly notice: Notice
  readonly fairyHappy = robot('anis/robotRight.ani')
  readonly fairySad = robot('anis/robotWrong.ani')
  readonly sounds = new Sounds()

  readonly flow = new QuestionFlow(this)
  readonly timer = new QuestionTimer(this)
  readonly roundEnd = new RoundEnd(this)
  readonly reports = new AnswerReports(wsManager, () => bookedAnswers(this))
  private readonly teachMode: TeachMode | undefined
  private readonly previewMode: PreviewMode | undefined
  private readonly events = roomEvents(this)
  private readonly views = new Map<string, QuestionView | undefined>()
  private maskTip: MaskTip | undefined

  constructor(
    private readonly param: ClassroomInitParam,
    { pkRoundPlayerVOList }: ExamOptions = {},
  ) {
    super()
    this.name = 'Page_Exam'
    page.exam = this
    this.width = this.viewNode.width = stage.width
    this.modeNameNode.top = 0.03 * stage.width
    setLabelColor(this, $_color.baseLabelColor)
    this.skipCountDown = pkRoundPlayerVOList !== undefined
    const qparams = sessionData.read('qparams')
    this.qparams = isRecord(qparams) ? qparams : {}

    addQuestions(this, firstQuestions())
    this.labelText = labelTextAction(this)
    if (this.mode === 'preview') this.previewMode = new PreviewMode(this)
    this.notice = this.addChild(new Notice())
    if ($_RANK.mode === 'teach') this.teachMode = new TeachMode(this)
    else this.hud = new Hud(this, pkRoundPlayerVOList)
    for (const { group } of this.templateSettings) this.findTemplate(group)
    enterRound(this, pkRoundPlayerVOList)
  }

  // What the views ask for

  /** The last setting that names one counts for the whole round. */
  get beadColor(): string {
    return (
      this.templateSettings
        .map(({ beadColor }) => beadColor)
        .filter(Boolean)
        .at(-1) ?? ''
    )
  }

  get rank(): Sprite | undefined {
    return this.hud?.rank
  }

  confirm(value: string, exact?: boolean): AnswerEntry | undefined {
    return answer(this, value, exact)
  }

  confirmDone(): void {
    this.flow.autoNext()
  }

  again(): void {
    this.flow.go(this.current)
  }

  doAgain(view: QuestionView): void {
    view.doAgainTime = (view.doAgainTime ?? 0) + 1
    if (view.doAgainTime >= (view.canShowAgainTime ?? 0)) view.canDoAgain = false
  }

  onstartTimer(read: number, answerTime: number): void {
    this.timer.start(read, answerTime)
  }

  onendTimer(): void {
    this.timer.stop()
  }

  submitErrLog(failure: unknown, note = ''): void {
    const text = failure instanceof Error ? (failure.stack ?? failure.message) : JSON.stringify(failure)
    const tag = `[brisol.homework] ${this.param.userId || 'userId'} --> `
    SApi.submitErrLog({ content: `${tag}${note && `${note}---> `}${text}` })
  }

  // What the parts of the exam share

  /** The view of a kind of question, made when it is first asked for; nothing when the page has none. */
  findTemplate(group: string): QuestionView | undefined {
    if (!this.views.has(group)) {
      const View = Object.entries(questionViews).find(([id]) => id === group)?.[1]
      const view = View && this.viewNode.addChild(new View(this))
      if (view) view.width = stage.width
      view?.hide()
      this.views.set(group, view)
    }
    return this.views.get(group)
  }

  updateTemplateInfo(): void {
    this.modeNameNode.text = titleText(
      templateInfos(this.templateSettings)[this.current],
      this.param.chapterName,
    )
  }

  /** Announces a run of questions; done when they may begin. */
  async announce(kind: string): Promise<void> {
    this.teachMode?.setBusy(true)
    await this.notice.show(kind, this.skipCountDown)
    if (this.destroyed) return
    this.skipCountDown = false
    this.teachMode?.setBusy(false)
    this.notice.hide()
  }

  showMaskTip(title: string, subtitle: string, options?: MaskTipOptions): void {
    this.hideMaskTip()
    this.maskTip = this.addChild(new MaskTip(title, subtitle, options))
  }

  /** The student has answered everything there is. */
  showDone(): void {
    if (!this.maskTip) this.showMaskTip('已完成作答', '等待其他学员作答结束')
  }

  hideMaskTip(): void {
    this.maskTip?.destroy()
    this.maskTip = undefined
  }

  /** No life is left: nothing can be answered any more. */
  handleLifeDepleted(): void {
    this.isAnswerDisabled = true
    this.showMaskTip('生命值耗尽', '您已无法继续答题，请等待其他用户作答结束', {
      icon: 'img/heart/grey_heart.png',
      titleColor: '#FF4444',
    })
    const { keyboardNode, btnAgainNode, btnConfirmNode } = this.view ?? {}
    for (const node of [keyboardNode, btnAgainNode, btnConfirmNode]) if (node) node.visible = false
  }

  htmlHideScroll(): void {
    if ($_GAME.useHtml) GApi.post('htmlHideScroll')
  }

  // What comes from outside

  webSocketHandle<Name extends RoomEventName>(name: Name, ...data: RoomEvents[Name]): void {
    this.events[name]?.(...data)
  }

  onBtnPrevNodeClick(): void {
    this.teachMode?.step('prev')
    this.previewMode?.step('prev')
  }

  onBtnNextNodeClick(): void {
    this.teachMode?.step('next')
    this.previewMode?.step('next')
  }

  backToReadyRoom(reason?: 'createRound'): void {
    this.destroy()
    Object.assign($_RANK, {
      starttime: 0,
      endtime: 0,
      userEndtime: 0,
      lastModifyTime: 0,
      roleSelectStartTime: 0,
    })
    StudentRankList.length = StudentGameResultInfo.length = 0
    stage.addChild(screens.readyRoom(ReceiveParam, reason))
  }

  override destroy(): void {
    if (this.destroyed) return
    this.htmlHideScroll()
    this.reports.stop()
    this.roundEnd.destroy()
    this.sounds.destroy()
    // They stand on a view, or nowhere.
    this.fairyHappy.destroy()
    this.fairySad.destroy()
    if (page.exam === this) page.exam = undefined
    super.destroy()
  }
}
