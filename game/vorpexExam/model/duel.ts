import type { Rect, Sprite, TextInput } from '#stage'
import type { ViewStartOptions } from './contract.ts'

/** The panel that presents the questions of a duel game, in place of the views. */
export interface DuelPanel extends Sprite {
  /** Set by the board when play begins; until then the exam only notes which question is due. */
  canStart: boolean
  readonly qLabelBox: Sprite
  readonly qAbacusBox: Sprite
  readonly keyboardNode: Sprite & { readonly keyboardReplyNode: TextInput }
  /** What the student has typed. */
  readonly replyVal: string

  /** What it covers of the screen now. */
  taken(): readonly Rect[]
  start(options: ViewStartOptions): void
  /** Nothing of the question sounds or moves any more. */
  stop?(): void
  lockReply(): void
  unlockReply(): void
  confirm(value: string): void
  /** The time to read is over, and that to answer has begun. */
  hideQuestion(): void
  /** The time to read is over, and the student may take any time to answer. */
  questionRenderingComplete(): void

  lockKeyboardAndAbacusForTeacher(): void
  restoreStudentKeyboardAnswer(answer: string): void
  restoreStudentAbacusAnswer(answer: string, done?: () => void, isRight?: boolean): void
}

/** The board that a duel game is played on. */
export interface DuelBoard extends Sprite {
  /** The own student's skills, in front of the panel. */
  readonly skillBox?: Sprite
  /** The room's events for the game, without their "Game_", and "handleMusicSetting". */
  webSocketHandle?(name: string, ...data: unknown[]): void
  /** After each of the own student's answers. */
  handleStudentAnswer?(isRight: boolean, userId: number): void
  /** A developer's command. */
  testOrder?(command: string): void
  updateAllUsersHearts?(): void
  stopAllMonsterWalk?(): void
  stopBackgroundMusic?(): void
}
