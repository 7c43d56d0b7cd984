import type { ExamQuestion, TemplateSetting } from '#common/wire/questions'
import type { SpeechEntry } from '#shared/speech/clipList'
import { kindOf } from './kinds.ts'

/** Its questions are heard rather than read. */
export const isHeard = (setting?: TemplateSetting): boolean =>
  kindOf(setting?.group)?.question.comes === 'spoken'

/** The recorded voice knows eleven rods, and says nothing of an empty one. */
export const canSpeakBeads = ({ q = '' }: ExamQuestion): boolean => /^0*[1-9]\d{0,10}$/.test(q)

/** The speech of an exam as those know it who play it. */
export interface ExamSpeech {
  /** Index of the question on screen. */
  readonly current: number
  /** Clips are audio elements of the page. */
  readonly audioHTML5: boolean
  readonly questionAudios: readonly SpeechEntry[]
  /** Of the current question, unless another is named. */
  findAudios(index?: number): SpeechEntry | undefined
  /** Done when every clip can be played; fails with a text for the status line. */
  loadQuestionSpeech(index: number): Promise<void>
  /** Has all questions spoken and loaded anew. */
  questionAudioInit(): void
  /** Loads the current question's clips anew, from the next host. */
  reloadCurrentSpeech(): void
  /** The student has chosen another gear, which holds from the next question on. */
  speedChange(): void
  /** Says "write the answer", and stops saying it. */
  promptAnswer(): void
  stopPrompt(): void
  /** The status line; it translates the text. */
  showTips(text: string): void
  hideTips(): void
  submitErrLog(failure: unknown, note?: string): void
}
