import type { ExamQuestion, TemplateSetting } from '#common/wire/questions'
import type { Verdict } from '#common/wire/room'
import type { BeadFrame } from '#shared/abacus/BeadFrame'
import type { DigitKey, KeyboardKey } from '#shared/keypad/keys'
import type { Animation, Button, Label, Rect, Sprite, TextInput } from '#stage'
import type { Sound } from '#stage/sound'
import type { DuelPanel } from './duel.ts'
import type { ExamSpeech } from './speech.ts'

export type { ExamQuestion, TemplateSetting, Verdict }

/** One answer: its text, its verdict, and the milliseconds since the question was shown. */
export interface AnswerEntry {
  u: string
  r: Verdict
  m: number
  /** One half of a double calculation: whether this half is right; `r` tells it of both together. */
  d?: Verdict
  tb?: 'table'
}

/** All answers to one question; `u`, `r` and `m` are those of the last. */
export interface ExamReply extends Partial<Pick<AnswerEntry, 'u' | 'm'>> {
  /** "Y" comes only from a host's stored answers: neither right nor wrong. */
  r?: Verdict | 'Y'
  h: AnswerEntry[]
}

/** How the exam asks a view to show a question; what is left out stays as it was in the question before. */
export interface ViewStartOptions
  extends Pick<
    TemplateSetting,
    | 'time'
    | 'speed'
    | 'beadNumber'
    | 'showNumber'
    | 'answerMode'
    | 'showAgainTime'
    | 'timeLimit'
    | 'beadSize'
    | 'expMode'
    | 'isHorizontal'
    | 'ansDecimal'
    | 'disturb'
    | 'disturbMode'
    | 'trainMode'
    | 'slicSort'
  > {
  /** Milliseconds. */
  interval?: number
  /** "估首商", for the view to show beside a division. */
  labelText?: Label
  group?: 'verticalMultiply'
}

export type { DigitKey, KeyboardKey }

/**
 * What shows the questions of one kind. The exam makes each view once, as wide as the stage, hides it at once, and
 * starts it for each question of its kind. After an answer the view gives the feedback and then calls `confirmDone`.
 */
export interface QuestionView extends Sprite {
  /** Shows itself and a question, the exam's current one unless another is named. A mere placeholder can't. */
  start?(options: ViewStartOptions, index?: number): void
  /** Disappears, and ends whatever it plays. */
  hide(): void
  /** Silences the view at the end of the round. */
  stop?(): void
  /** A locked view ignores keys and answers. */
  lockReply(): void
  unlockReply(): void
  readonly isReplyLocked?: boolean
  readonly disabled?: boolean
  /** The reading time is over and there is no limit for the answer. */
  questionRenderingComplete?(): void
  /** The answering time is over: the text of the reply field, or "timeout". */
  confirm?(text: string): void
  onKeyboardBtnClick?(key: KeyboardKey): void

  /** How often the question may be shown again, and how often it was. */
  canShowAgainTime?: number
  doAgainTime?: number
  canDoAgain?: boolean

  /** What draws the question; it is hidden when the reading time is over. */
  sprite?: Sprite
  keyboardNode?: Sprite
  keyboardReplyNode?: TextInput
  keyboardBtnOkNode?: Button
  btnConfirmNode?: Sprite
  btnAgainNode?: Sprite
  /** The boards that the answer is set on. */
  readonly abacuses?: readonly BeadFrame[]
}

export type QuestionViewClass = new (exam: ExamHost) => QuestionView

/** The sounds of one exam. */
export interface ExamSounds {
  /** One of the last four is for a right answer, either of the others for a wrong one. */
  readonly rightAudios: readonly Sound[]
  readonly wrongAudios: readonly Sound[]
  /** The same for pages that are not in Chinese. */
  readonly anyRightAudio: Sound
  readonly anyWrongAudio: Sound
  /** After an answer without a verdict. */
  readonly nextAudio: Sound
  readonly switchAudio: Sound
  readonly clickBtn2Audio: Sound
  readonly writeAnswerAudio: Sound
}

/** The exam as its views and widgets know it. Look, language and fitting to the screen are functions of `theming.ts`. */
export interface ExamHost extends ExamSpeech {
  readonly questions: readonly ExamQuestion[]
  /** One for each question. */
  readonly templateSettings: readonly TemplateSetting[]
  /** Index of the question on screen; -1 before the first. */
  current: number
  /** Whether questions may be shown again at all. */
  readonly canDoAgain: boolean
  /** What the questions were made by; it tells whether answers are rounded. */
  readonly qparams: Readonly<Record<string, unknown>>
  readonly beadColor: string
  /** The app that the page runs in; "norvel" and "mind" have dark grounds. */
  readonly appFrom: string
  /** The time is over or no life is left: answers are refused. */
  readonly isAnswerDisabled: boolean
  /** A teacher looks on: the keypad is there to show a student's answers. */
  readonly isFollowing: boolean
  /** The panel of a duel game takes the questions; while it exists the views stay hidden. */
  readonly gameAction?: DuelPanel
  /** The live ranking at the left edge, which views keep clear of. */
  readonly rank?: Sprite
  /** What stands around the question; a view puts its own things where this leaves room. */
  taken(): readonly Rect[]
  readonly sounds: ExamSounds
  /** For the view to place and play after a right and a wrong answer. */
  readonly fairyHappy: Animation
  readonly fairySad: Animation

  /** Judges an answer, character by character if `exact`, and locks the view; nothing when answers are refused. */
  confirm(value: string, exact?: boolean, index?: number): AnswerEntry | undefined
  /** The feedback is over: the next question, please. */
  confirmDone(): void
  /** The same question once more. */
  again(): void
  /** Counts that the view shows its question again. */
  doAgain(view: QuestionView): void
  /** The time to read and then to answer, in milliseconds; -1: no limit for the answer. */
  onstartTimer(read: number, answer: number): void
  onendTimer(): void
  /** Leaves the round for a fresh waiting room. */
  backToReadyRoom(reason?: 'createRound'): void
  /** Tells the service's log of a failure. */
  submitErrLog(failure: unknown, note?: string): void
}
