/** A value as JSON text. */
type Json = string

/** Where the numbers scroll that the shell draws over the game, in pixels of the page. */
export interface ScrollArea {
  x: number
  y: number
  width: number
  height: number
}

export interface Scroll {
  /** One number a line. */
  text: string
  /** Milliseconds from the first line to the last. */
  time: number
  fontSize?: number
  bold?: boolean
  color?: string
  init?: boolean
}

/** How a game of the catalogue has ended. */
export interface GameResult {
  usetime?: number
  qcount?: number
  qright?: number
  qwrong?: number
  /** "F" for a lost game. */
  isSuccess?: string
  isSupportRedo?: boolean
  resultJson?: Json
  mode?: string
  fun?: string
  subFun?: string
}

/** What a game page may ask of the shell: each method with its param and its reply. */
export interface ShellMethods {
  loaded(): void
  goFinish(): void
  back(): void
  levelBack(): void
  share(): void
  cmData(): void
  saveResult(result: unknown): void
  saveRepliesResult(): void
  gameResult(result: GameResult): void
  pkRoundStatusChange(status: string): void
  changeGame(next: string | { param?: unknown; to?: string }): void
  getParam(): unknown

  showCloseBtn(): void
  hideCloseBtn(): void
  setBtnBackStyle(style: Json): void
  /** Answered when the student has confirmed it. */
  alert(text: unknown): void
  /** Takes the alert with this text away: its time has passed. */
  closeAlert(text: string): void
  message(toast: Json): void
  htmlInitScrollArea(area: ScrollArea): void
  htmlStartScroll(scroll: Scroll): void
  htmlHideScroll(): void

  getToken(): string
  getUUID(): string
  /** From "gamePage" it is answered when the student has signed in again, over the game. */
  login(request: { from: string; iframeRedirect: string }): void
  checkUpdate(): void
  keepAwake(): void
  allowSleepAgain(): void
  antiAddictionStop(): void
  antiAddictionStart(): void

  /** Answered with the sound's id when it is ready. */
  cordovaAudioCreate(sound: { url: string }): string
  /** Answered when the playback has ended or was paused. */
  cordovaAudioPlay(sound: { id: string }): void
  cordovaAudioRelease(sound: { id: string }): void

  setQuestions(questions: readonly unknown[]): void
  setReplies(replies: readonly unknown[]): void
  setBrisolQuestions(questions: unknown): void
  setBrisolReplies(replies: unknown): void
  setAiTestReplies(replies: readonly unknown[]): void
  setAiTestQuestions(questions: readonly unknown[]): void
  setAiTestScoreMsg(scores: { score: unknown; vScore: unknown }): void
  setAiTestFormulaMsg(formulas: object): void
  setAiTestMsg(test: object): void

  // The param names a method of the game that the shell then asks whether the game takes the event.
  backAddEventListener(method: string): void
  backRemoveEventListener(method: string): void
  pauseAddEventListener(method: string): void
  pauseRemoveEventListener(method: string): void
  resumeAddEventListener(method: string): void
  resumeRemoveEventListener(method: string): void
}

/** What a game page tells whoever shows it. The shell answers none of these; other hosts may. */
export interface HostMethods extends ShellMethods {
  cordovaAudioStop(sound: { id: string }): void
  btnPrevNext(buttons: { visible: boolean; disabled: boolean }): void
  getPkRoomDetail(room: object): void
  showConfigPanel(): void
  showPkResult(round: { roomId: number | string; roundId: number | string; round: number }): void
  /** A page that a developer opens by itself starts itself with it. */
  init(): void
}

/** Nothing waits for an answer to these, and the shell gives none. */
export const notices: readonly string[] = [
  'btnPrevNext',
  'getPkRoomDetail',
  'showConfigPanel',
  'showPkResult',
] satisfies readonly (keyof HostMethods)[]

/** What both game pages do for their host. */
export interface PageMethods {
  setQuestions(questions: Json): void
  setTemplates(templates: Json): void
  setReplies(replies: Json): void
  setBrisolQuestions(questions: Json): void
  setBrisolChapterSetting(setting: Json): void
  setTeacherExamQuestions(questions: Json): void
  setTeacherExamTemplates(templates: Json): void
  /** Answered when the first screen is up. Each page has a start record of its own. */
  init(start: object): void
}

/** What the shell, or a teacher's console in its place, may ask of the classroom page. */
export interface ClassroomMethods extends PageMethods {
  setQparams(params: Json): void
  setGameParam(param: Json): void
  // These three are answered with the room's own reply.
  terminateRound(): object
  startRound(): object
  musicSettings(settings: Json): object
  createRound(): void
  getRankInfo(): { pkRoundStatus: string; data: readonly object[]; groupCount: number }
  /** Never answered. */
  onBtnPrevNextClick(direction: 'prev' | 'next'): void
}

/** What may be asked of a game page; the result panel's two are for games of the catalogue. */
export interface GameMethods extends ClassroomMethods {
  doAgain(): void
  redoErrorQuestions(): void
}

export type ParamOf<Method> = Method extends (...param: infer Param) => unknown ? Param : never
export type ReplyOf<Method> = Method extends (...param: never) => infer Reply ? Reply : never

/** Does what is asked, and replies when that is due. The param comes from outside: it is read, not trusted. */
export type Handler<Reply = void> = (param: unknown, reply: (result: Reply) => void) => unknown

/** One handler for each method of a table. */
export type Handlers<Methods> = { readonly [Name in keyof Methods]: Handler<ReplyOf<Methods[Name]>> }
