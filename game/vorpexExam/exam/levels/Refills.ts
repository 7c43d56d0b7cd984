import { log } from '#common/log'
import { type QuestionBlock, screenSize } from '#common/wire/questions'
import { timers } from '#stage'
import { SApi } from '../../SApi/SApi.ts'
import { $_RANK, type PracticePart } from '../../state/round.ts'
import type { Exam } from '../Exam.ts'
import { refillParts, templateRange } from './levelRules.ts'

async function freshBlock(
  { qparams, templates }: PracticePart,
  levelIndex: number,
  isQuiet: boolean,
): Promise<QuestionBlock> {
  const { questions } = await SApi.get_questions(qparams, { isQuiet }).catch(() => ({ questions: [] }))
  return { questions, templates: { ...templates, showAgainTime: 0, levelIndex } }
}

/** A level of a practice gets fresh questions as long as its time runs. */
export class Refills {
  /** With no more questions left than these, the next are asked for. */
  testLoopRefillThreshold = 5
  /** By level: its refill is on the way. */
  testLoopReplenishingLevels: Record<number, boolean> = {}

  isTestLoopTypeEnabled(): boolean {
    const { rule1, loopType } = $_RANK.gameSettings.levelSettings ?? {}
    return $_RANK.mode === 'test' && rule1 === 1 && (loopType === 'all' || loopType === 'last')
  }

  isCurrentLevelCountdownActive(this: Exam): boolean {
    return (
      this.isTestLoopTypeEnabled() &&
      this.shouldUseTimeNodeCountdown() &&
      this.templateBlockEndTime > timers.now()
    )
  }

  /** Whether a question lies beyond the level whose time still runs; a refill is asked for then. */
  isHeldInLevel(this: Exam, index: number): boolean {
    const level = this.getTemplateIndex()
    if (!this.isCurrentLevelCountdownActive() || level <= 0) return false
    // The second half of a pair can't begin a screen.
    const end =
      this.getLevelEndExclusiveIndex(level) - (this.templateSettings[index]?.group === 'doubleCal' ? 1 : 0)
    const isOther = index > this.current && ![level, -1].includes(this.getTemplateIndex(index))
    if (index < end && !isOther) return false
    this.triggerSupplementQuestionsForCurrentLevel(true)
    return true
  }

  getLevelTemIndexRange(level: number): { start: number; end: number } | undefined {
    return templateRange($_RANK.gameSettings.levelSettings, level)
  }

  /** The current question included. */
  getCurrentLevelRemainQuestionCount(this: Exam): number {
    const level = this.getTemplateIndex()
    if (level <= 0) return 0
    let end = this.current
    while (this.getTemplateIndex(end) === level) end++
    return end - this.current
  }

  getRefillPartsByLoopType(level: number): PracticePart[] {
    return refillParts($_RANK.gameSettings.levelSettings, level, $_RANK.parts)
  }

  /** Forced, it asks however many questions are left. */
  triggerSupplementQuestionsForCurrentLevel(this: Exam, isForced = false): void {
    const level = this.getTemplateIndex()
    const running = this.testLoopReplenishingLevels
    if (!this.isTestLoopTypeEnabled() || level <= 0 || running[level]) return
    const left = this.getCurrentLevelRemainQuestionCount()
    if (!isForced && left > this.testLoopRefillThreshold) return
    const parts = this.getRefillPartsByLoopType(level)
    if (parts.length === 0) return
    running[level] = true
    // Disturbs nobody unless the student waits for the questions.
    const isQuiet = left > screenSize(this.templateSettings[this.current])
    Promise.all(parts.map(part => freshBlock(part, level, isQuiet)))
      .then(blocks => {
        // Questions for a level that is over would shift the one on screen.
        if (this.destroyed || this.getTemplateIndex() !== level) return
        this.insertQuestions(this.getLevelEndExclusiveIndex(level), blocks)
      })
      .catch(error => log.error('[Exam supplement questions error]', error))
      .finally(() => {
        running[level] = false
      })
  }
}
