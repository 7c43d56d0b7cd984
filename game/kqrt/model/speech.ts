import type { SpeechClip, SpeechEntry } from '#shared/speech/clipList'

/** One spoken operand. */
export type QuestionAudioClip = SpeechClip

/** The clips of a question that is heard. */
export interface QuestionAudio extends SpeechEntry {
  qId: number
}

/** Under which the service logs what has gone wrong with speech. */
export const speechLogKey = 'kqrt-audio'

/** The speech of an exam as those know it who play it. */
export interface ExamSpeech {
  readonly questionAudios: readonly QuestionAudio[]
  readonly listenPreloadNum: number
  /** Has all questions spoken and loaded anew. */
  questionAudioInit(): void
  /** Fetches the addresses of this question's clips, and then of so many after it. */
  loadAllQuestionAudio(index?: number, ahead?: number): void
  /** Done when every clip can be played; fails with a text for the status line. */
  loadQuestionSpeech(index: number): Promise<void>
}
