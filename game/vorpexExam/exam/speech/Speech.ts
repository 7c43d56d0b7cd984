/** The moments at which the exam looks after the speech of its listening questions. */
export class Speech {
  /** In a language other than Chinese the names of the kinds are spoken by the service. */
  fetchLanguageAudio(): void {}
  /** The first questions are there. */
  startSpeech(): void {}
  /** A notice or its prompt is over, however it went. */
  speakAfterNotice(): void {}
  /** The list has grown; also before `startSpeech`. */
  speakNewQuestions(): void {}
  /** So many questions were put before the one at this index. */
  shiftSpeech(_index: number, _count: number): void {}
  /** The question before this one is being shown. */
  preloadSpeech(_index: number): void {}
  /** The current question is answered. */
  releaseSpeech(): void {}
  /** The round is over, or the exam is left. */
  stopSpeech(): void {}
}
