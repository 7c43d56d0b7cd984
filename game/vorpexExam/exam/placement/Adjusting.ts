import { log } from '#common/log'
import { timers } from '#stage'
import type { AnswerEntry } from '../../model/contract.ts'
import { kindOf } from '../../model/kinds.ts'
import { isHeard } from '../../model/speech.ts'
import type { Exam } from '../Exam.ts'
import { generatorQuestion } from '../questions/generate.ts'
import { $_AI_method } from './adjuster.ts'
import { $_AI_cache as cache } from './adjusterCache.ts'

const period = 500

/** With `isAIEnabled`, each answer has the next question of the list fetched anew. No host switches it on so far. */
export class Adjusting {
  isAIEnabled = false

  adjustAfter(this: Exam, { r }: AnswerEntry): void {
    if (!this.isAIEnabled) return
    if (kindOf(this.template?.id)?.question.answered !== 'parts') {
      cache[r === 'T' ? 'rightCount' : 'wrongCount']++
      cache[r === 'T' ? 'continuityRightCount' : 'continuityWrongCount']++
      cache[r === 'T' ? 'continuityWrongCount' : 'continuityRightCount'] = 0
    }
    cache.reloadTime = 0
    cache.loading = this.current + 1 < this.questions.length
    if (cache.loading) void this.refetch(this.current + 1)
  }

  /** Goes on as soon as the next question is there. */
  confirmDoneAdjusted(this: Exam): void {
    this.btnNextNodeWrong.disabled = this.btnNextNodeRight.disabled = true
    this.showAiLoading()
    timers.loop(period, this, this.lookForAdjusted)
    this.lookForAdjusted()
  }

  private lookForAdjusted(this: Exam): void {
    if (cache.loading) return
    timers.clear(this, this.lookForAdjusted)
    this.btnNextNodeWrong.disabled = this.btnNextNodeRight.disabled = false
    this.hideAiLoading()
    if (this.mode === 'preview') this.next()
    else this.autoNext()
  }

  /** The list keeps its own question when every attempt fails. */
  private async refetch(this: Exam, index: number): Promise<void> {
    for (; cache.reloadTime < cache.maxReloadTime && !this.destroyed; cache.reloadTime++) {
      try {
        const question = await $_AI_method.getQues(index, this)
        const setting = this.templateSettings[index]
        this.questions[index] = generatorQuestion(question, setting, { numbers: false, options: true })
        this.loadAllQuestionAudioFromListenBeadToDigit(index)
        if (isHeard(setting)) this.quesAudioPreload(index).catch(reason => log.warn('[Exam refetch]', reason))
        break
      } catch (error) {
        log.error('AI出题有误：', error)
        log.info('AI出题重载，重载次数：', cache.reloadTime)
      }
    }
    cache.loading = false
  }
}
