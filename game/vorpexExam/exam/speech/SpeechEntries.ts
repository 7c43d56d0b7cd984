import { randomArray } from '#common/numbers'
import { newEntry, resetEntry, type SpeechEntry, setAddresses, unloadEntry } from '#shared/speech/clipList'
import { isHeard } from '../../model/speech.ts'
import { SApi } from '../../SApi/SApi.ts'
import { AudioReqCache, choosesSpeed } from '../../state/round.ts'
import { getDateTimeCurrent } from '../../state/serverTime.ts'
import { getSpeedConfig } from '../../state/speedConfig.ts'
import { type Speaking, speechLoader } from './speaking.ts'
import { beadClips, columnNames, type SpeechRequest, speechRequest } from './wording.ts'

type Whole = Speaking & SpeechEntries

/** The clips of each question that is heard, and their addresses, which are fetched in the background. */
export class SpeechEntries {
  /** In the order of their making; each knows its question's index. */
  questionAudios: SpeechEntry[] = []
  questionAudioInited = false
  readonly columnNames = columnNames
  readonly randomArray = randomArray
  /** Requests without a reply yet: chains that meet wait together. */
  private readonly askedSpeech = new Map<string, Promise<string>>()

  questionAudioInit(this: Whole, questions = this.questions): void {
    this.questionAudioInited = true
    this.dropEntries()
    if (this.addEntries(questions).length > 0) this.loadAllQuestionAudio()
  }

  handleNewQuestionsAudioPreload(this: Whole): void {
    for (const index of this.addEntries(this.questions)) this.loadAllQuestionAudio(index)
  }

  getQuestionAudiosByIdx(index: number): SpeechEntry | undefined {
    return this.questionAudios.find(entry => entry.index === index)
  }

  findAudios(this: Whole, index = this.current): SpeechEntry | undefined {
    return this.getQuestionAudiosByIdx(index)
  }

  /** One request at a time, from this question to the last. */
  async loadAllQuestionAudio(this: Whole, from = 0): Promise<void> {
    for (let index = from; index < this.questions.length; index++) {
      const entry = this.findAudios(index)
      if (!entry || this.templateSettings[index].group === 'listenBeadToDigit') continue
      const request = this.requestFor(index)
      const key = JSON.stringify(request)
      const reply = AudioReqCache.get(key) ?? (await this.askSpeech(key, request))
      // Meanwhile questions may have come in before it, or the student has chosen another pace for it.
      index = entry.index
      if (index > this.current && key !== JSON.stringify(this.requestFor(index))) continue
      this.hideTips()
      setAddresses(entry, reply, getDateTimeCurrent())
      if (index === 0 && entry === this.findAudios(0)) this.loadQuestionSpeech(0).catch(() => {})
    }
  }

  loadAllQuestionAudioFromListenBeadToDigit(this: Whole, index = 0): void {
    const setting = this.templateSettings[index]
    const entry = this.findAudios(index)
    if (setting?.group !== 'listenBeadToDigit' || !entry) return
    const pace = (choosesSpeed() && getSpeedConfig('other')) || setting.speed
    unloadEntry(entry)
    entry.list = beadClips(this.questions[index].q ?? '', pace, setting.readOrder, this.randomArray)
    entry.generated = true
  }

  /** The student has chosen another gear, which holds from the next question on. */
  speedChange(this: Whole): void {
    // The placement test's next question has its speech before it is in the list, and nobody would fetch it again.
    const isToCome = ({ index }: SpeechEntry) => index > this.current && index < this.questions.length
    for (const entry of this.questionAudios.filter(isToCome)) {
      resetEntry(entry)
      this.loadAllQuestionAudioFromListenBeadToDigit(entry.index)
    }
    this.loadAllQuestionAudio(this.current + 1)
  }

  dropEntries(): void {
    for (const entry of this.questionAudios) unloadEntry(entry)
    this.questionAudios = []
  }

  /** For the heard questions that have none; gives their indexes. */
  private addEntries(this: Whole, questions: Whole['questions']): number[] {
    const added = [...questions.keys()].filter(
      index => isHeard(this.templateSettings[index]) && !this.findAudios(index),
    )
    for (const index of added) {
      this.questionAudios.push(newEntry(index, questions[index].qa))
      this.loadAllQuestionAudioFromListenBeadToDigit(index)
    }
    return added
  }

  private requestFor(this: Whole, index: number): SpeechRequest {
    const setting = this.templateSettings[index]
    const gear =
      setting.group === 'listenDrawBead' ? getSpeedConfig('other') : getSpeedConfig('listen', 'value2')
    return speechRequest(this.questions[index], setting, choosesSpeed() ? gear : undefined)
  }

  private askSpeech(this: Whole, key: string, request: SpeechRequest): Promise<string> {
    const ask = async () => {
      // Disturbs nobody unless the question on screen waits to be heard.
      const reply = await speechLoader(this).addresses(() =>
        SApi.onlineTts(request, { isQuiet: this.findAudios()?.generated !== false }),
      )
      AudioReqCache.set(key, reply)
      this.askedSpeech.delete(key)
      return reply
    }
    const reply = this.askedSpeech.get(key) ?? ask()
    this.askedSpeech.set(key, reply)
    return reply
  }
}
