import type { GameCacheKey } from '#common/storage'
import type { BeadFrame } from '#shared/abacus/BeadFrame'
import type { Animation, Image, Label, Sprite } from '#stage'
import type { Sound } from '#stage/sound'
import type { RankedPlayer, TeamRankRow } from './ranking.ts'
import type { AnswerEntry, ContestQuestion, ContestTemplateSetting, TeamPlayer, Verdict } from './records.ts'
import type { ExamSpeech } from './speech.ts'
import type { TemplateId } from './templates.ts'

/** What the exam asks of a view. It is made once, with the exam, and serves every question of its template. */
export interface TemplateView {
  /** What kind of view it is; a change of kind between two questions brings the intro. */
  readonly templateId: TemplateId
  /** Gears and keys that reach into the exam's header, also those that aren't shown yet. */
  readonly headNodes?: readonly Sprite[]
  /** Whether the header may take a second row. */
  readonly hasSecondRow?: boolean
  width: number
  /** Shows the question at `index`, by default the exam's `current`; a game takes those after it too. */
  start(setting: ContestTemplateSetting, index?: number): void
  /** Ends its timers, movements and sounds, and unlocks replies. Games that stay on screen may have none. */
  stop?(): void
  show(): void
  /** Goes behind the others, unseen, and stops. Also called on a view that is hidden already, or never started. */
  hide(): void
  lockReply(): void
  unlockReply(): void
  /** The part's time has run out: the last chance to book answers. */
  lastOver?(): void
  /** The same for the link game. */
  finished?(): void
  /** The link game, after its pairs were booked. */
  next?(): void
  promoteLevelNext?(): void
  /** A team's view waits for the service's next question. */
  waiting?(index?: number): void
}

/** The view of the template "watchPK" also shows where the teams stand. */
export interface TeamView extends TemplateView {
  updateRank(players: readonly RankedPlayer[], teams: readonly TeamRankRow[]): void
}

/** A view is a node, or names the node that stands for it on the screen. */
export type ShownView = TemplateView & (Sprite | { readonly root: Sprite })

export interface TemplateEntry {
  id: TemplateId
  ui: ShownView
}

/** An item of a game's board or of a screen full of questions. */
export interface AnsweredItem {
  /** The index of its question. */
  idx: number
  ua: AnswerEntry['u']
  r: Verdict
}

/** What was entered in the cells of a table, by their keys; judged when it is handed in. */
export type TableResults = Record<string, { ua: string; r?: Verdict }>

export interface FishPairReport {
  a: string
  m: number
  /** The ids of the two questions. */
  i1: ContestQuestion['id']
  i2: ContestQuestion['id']
}

export interface LinkReport {
  resultArr: readonly (Pick<AnswerEntry, 'u' | 'r' | 'm'> & Pick<ContestQuestion, 'id'>)[]
  /** Given when the pairs have earned the next level. */
  type?: string
}

export interface Replayable {
  doAgainTime: number
  canDoAgain: boolean
  readonly canShowAgainTime: number
}

export interface KeypadView {
  readonly keyboardNode: Sprite
  /** The width that the view keeps free for its keypad. */
  paddingRight: number
}

/** The games that keep a cache, and "" for none. */
export type CacheOwner = 'beadDigitConnect' | 'gameSchulte' | 'game24Point' | 'sudoku' | ''
export type GameCache = Readonly<Partial<Record<GameCacheKey, string>>>

/** The exam as its views and games see it. Times are in milliseconds, moments as `timers.now()` gives them. */
export interface ExamHost extends ExamSpeech {
  readonly questions: readonly ContestQuestion[]
  readonly templateSettings: readonly ContestTemplateSetting[]
  /** The index of the question on screen. */
  current: number
  /** When the question, or the game's present item, began; the view sets it. */
  quesStartTime: number
  /** The index of the part. */
  readonly modeIndex: number
  /** The index of that part's last question. */
  readonly partLast: number
  readonly isPractice: boolean
  readonly groupName: string
  /** Always empty: equal to `groupName` when there is no group. */
  readonly groupTitle: string
  readonly matchTitle: string
  readonly examTag: string
  readonly bsType: string
  readonly score: number
  readonly disturbMode: number
  speedIdx: number
  speedNum: number
  readonly questionTimeList: readonly number[]
  readonly partIndex: number
  readonly playerList: readonly TeamPlayer[]
  readonly lockInput: boolean
  readonly canDoAgain: boolean

  readonly loveBox: Sprite
  readonly modeNameNode: Label
  readonly timeNodeBG: Image
  readonly timeNode: Label
  readonly quesTips: Label
  readonly totalScore: Label

  readonly rightAudio: Sound
  readonly rightAudios: readonly Sound[]
  readonly wrongAudio: Sound
  readonly wrongAudios: readonly Sound[]
  readonly nextAudio: Sound
  readonly switchAudio: Sound
  readonly writeAnswerAudio: Sound
  readonly fairyHappy: Animation
  readonly fairySad: Animation

  /** Locks the view, judges the answer and books it; the view calls `confirmDone` after its feedback. */
  confirm(answer: string, exact?: boolean, index?: number): AnswerEntry
  /** The same with the view's own measure of the time. */
  confirmNext(ms: number, answer: string, exact?: boolean, index?: number): AnswerEntry
  /** The same where the service has the last word: then it gives nothing, and the exam goes on by itself. */
  confirmPromise(answer: string, exact?: boolean, index?: number): Promise<AnswerEntry | undefined>
  /** Books a team's answer, and sends it. */
  confirmResult(answer: string, ms: number, index: number, part: number, save?: boolean): void
  /** Books one solved item of a board of `total`; the game ends with `nextQuestion`. */
  confirmResultOne(ms: number, item: AnsweredItem, total: number): void
  /** Books a game's round, and goes on. */
  confirmResultTwo(ms: number, r: Verdict, answer?: string): void
  /** Books a screen of questions, and goes on unless it is the "last" before the time-out. */
  confirmClearScreen(items: readonly AnsweredItem[], last?: 'last'): void
  /** Books a table's three questions, and goes on unless the time is "over". */
  confirmToTable(cells: TableResults, over?: 'over'): void
  confirmToFindFriend(report: FishPairReport): void
  confirmToLink(report: LinkReport): void
  pkExamConfirm(answer: string, ms: number): AnswerEntry
  /** A game has covered this many questions, from `current` on. The next view starts in a later turn. */
  nextQuestion(count: number): void
  /** The feedback is over; the next view starts in a later turn. */
  confirmDone(): void
  /** The same for a team's view in a practice. */
  teamPKCheckNext(): void
  /** Takes a heart, where the part has some. */
  changeQwrong(): void
  /** Stores the answers and the score so far. */
  setCacheCurrent(): void
  /** Ends the exam, once. */
  finish(): void
  countPartUseTime(part: number, ms: number): void
  /** Drops the other games' caches and writes these keys; does nothing in a practice. */
  setTemplateCacheData(owner: CacheOwner, cache: GameCache): void
  /** Counts a replay of the view's question. */
  doAgain(view: Replayable): void

  /** Places the timer badge and the hearts for a view, beside its keypad or its gears. */
  resetBaseNodePoint(id: string, anchor?: Sprite): void
  /** Each of these gives the factor that it has applied. */
  scaleKeyboard(view: KeypadView): number
  scaleBead(view: Pick<Sprite, 'displayWidth'> & Pick<KeypadView, 'paddingRight'>, abacus: BeadFrame): number
  scaleBeadFromHitmole(box: Pick<Sprite, 'height'>, abacus: BeadFrame): number
  showTips(text: string, color?: string): void
  hideTips(): void
  submitErrLog(key: string, error: unknown, tag?: string): void
}
