import { releaseClips, type SpeechEntry, stopClip } from '#shared/speech/clipList'
import { loader } from '#stage'
import { Sound } from '#stage/sound'
import { Game, game } from '../../Game.ts'
import { FONT_TYPE } from '../../lang.ts'
import { $_langAudio } from '../../state/round.ts'
import { fetchLanguageAudio, writeAnswer } from './prompts.ts'
import type { SpeechEntries } from './SpeechEntries.ts'
import { type Speaking, speechLoader } from './speaking.ts'

type Whole = Speaking & SpeechEntries & Speech

/** Whoever needs the clips asks again, and is told then. */
const ignore = () => {}

/** Keeps the clips of heard questions ready, one question ahead, and frees them again. */
export class Speech {
  /** "Write the answer" on pages that are not in Chinese; made when it is first needed. */
  writeAnswerAudioAny: Sound | undefined
  private isPrompting = false

  /** In a language other than Chinese the names of the kinds are spoken by the service. */
  fetchLanguageAudio(this: Whole): void {
    fetchLanguageAudio(this.mode)
  }

  /** The first questions are there. The phone's own players would cut into the first notice, so they wait for it. */
  startSpeech(this: Whole): void {
    if (game.examUseAudio !== 'shell') this.questionAudioInit()
  }

  /** A notice or its prompt is over, however it went. The placement test brings its own speech. */
  speakAfterNotice(this: Whole): void {
    if (!this.questionAudioInited && this.mode !== 'aitest') this.questionAudioInit()
  }

  /** The list has grown. */
  speakNewQuestions(this: Whole): void {
    if (this.questionAudioInited) this.handleNewQuestionsAudioPreload()
  }

  /** So many questions were put before the one at this index. */
  shiftSpeech(this: Whole, index: number, count: number): void {
    for (const entry of this.questionAudios) if (entry.index >= index) entry.index += count
  }

  /** The question before this one is being shown; those that were left without an answer give their players back. */
  preloadSpeech(this: Whole, index: number): void {
    for (const entry of this.questionAudios)
      if (entry.index < index - 1 || entry.index > index) releaseClips(entry)
    this.loadQuestionSpeech(index).catch(ignore)
  }

  /** The current question is answered. */
  releaseSpeech(this: Whole): void {
    const entry = this.findAudios()
    if (entry) releaseClips(entry)
  }

  /** The round is over. */
  stopSpeech(this: Whole): void {
    this.stopPrompt()
    for (const { list } of this.questionAudios) list.forEach(stopClip)
  }

  /** The exam is left. */
  destroySpeech(this: Whole): void {
    this.stopSpeech()
    this.dropEntries()
    this.writeAnswerAudioAny?.unload()
  }

  quesAudioPreload(this: Whole, index: number): Promise<void> {
    return speechLoader(this).load(this.findAudios(index), { asElements: this.audioHTML5 })
  }

  loadQuestionSpeech(this: Whole, index: number): Promise<void> {
    return this.quesAudioPreload(index)
  }

  loopLoadAudio(
    this: Whole,
    resolve: () => void,
    reject: (reason: string) => void,
    entry: SpeechEntry,
    from = 0,
  ): void {
    speechLoader(this).loadElements(entry, from).then(resolve, reject)
  }

  /** From this place in the list of entries on. */
  replaceAudioUrl(this: Whole, position: number): void {
    speechLoader(this).replaceAudioUrl(position)
  }

  reloadCurrentSpeech(this: Whole): void {
    const entry = this.findAudios()
    if (!entry?.generated) return
    if (this.audioHTML5) {
      entry.loaded = false
      this.loopLoadAudio(ignore, ignore, entry)
    } else {
      this.replaceAudioUrl(this.questionAudios.indexOf(entry))
      this.quesAudioPreload(entry.index).catch(ignore)
    }
  }

  promptAnswer(this: Whole): void {
    const url = $_langAudio.find(({ key }) => key === writeAnswer)?.url[0]
    if (url) this.writeAnswerAudioAny ??= new Sound({ src: [loader.mapped(url)] })
    this.isPrompting = true
    Game.audioResume(() => this.isPrompting && this.promptSound()?.play())
  }

  stopPrompt(this: Whole): void {
    this.isPrompting = false
    this.promptSound()?.stop()
  }

  private promptSound(this: Whole): Sound | undefined {
    return FONT_TYPE === 'CN' ? this.sounds.writeAnswerAudio : this.writeAnswerAudioAny
  }
}
