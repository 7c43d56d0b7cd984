/*
 * Puts single widgets on the stage for the widget entries, without a full exam around most of
 * them. It also passes on everything from roomsStage.ts and roundsStage.ts, so an entry gets
 * rooms, rounds and widgets from one import.
 */
import { type Sprite, stage, timers } from '#stage'
import type { Exam } from '../../game/vorpexExam/exam/Exam.ts'
import { RankItem } from '../../game/vorpexExam/exam/ranking/RankItem.ts'
import { AnswerPanel } from '../../game/vorpexExam/exam/widgets/AnswerPanel.ts'
import { Clock } from '../../game/vorpexExam/exam/widgets/Clock.ts'
import { Hearts } from '../../game/vorpexExam/exam/widgets/Hearts.ts'
import { rankItemGroupUI } from '../../game/vorpexExam/ui/ranking.ts'
import { HwProgress } from '../../game/vorpexExam/widgets/HwProgress.ts'

export * from './roomsStage.ts'
export * from './roundsStage.ts'

/** One below the other, twice as large. */
function lineUp(nodes: readonly Sprite[], x: number): void {
  // Rows are 220 apart from a top of 100, so four clocks stand at 100, 320, 540 and 760.
  for (const [k, node] of nodes.entries())
    stage.addChild(node.set({ x, y: 100 + 220 * k, scaleX: 2, scaleY: 2 }))
}

/** Clocks run, and lives go and come back. */
export function showHud(): void {
  // The lengths cover different widths of time: 8 seconds, 9:59, 1:40:00 and 16:40:00.
  const clocks = [8, 599, 6000, 60_000].map(seconds => new Clock(seconds))
  const lives = [3, 8, 12].map(count => new Hearts(count))
  lineUp(clocks, 150)
  lineUp(lives, 500)
  for (const clock of clocks) clock.start()
  timers.loop(700, stage, () => {
    // Every 700 ms a row that still has hearts is given -1, and an empty row is given its
    // hearts.heart value at once.
    for (const hearts of lives) hearts.vBlood(hearts.isEmpty() ? hearts.heart : -1)
  })
}

export const showAnswer = (type: 'digit' | 'bead', answer: string): void =>
  stage.addChild(new AnswerPanel({ beadColor: '' })).init(type, answer)

/** What the page has and no screen shows, on an exam that has had three answers. */
export function showSpares(exam: Exam): void {
  for (const [index, r] of (['T', 'F', 'T'] as const).entries())
    exam.replyPush({ index, reply: { u: '', r, m: 0 } })
  // The replies filled indexes 0 to 2, so 3 is the next question.
  exam.go(3)
  for (const strip of [exam.progressBg, exam.progressBar]) exam.addChild(strip)
  exam.initProgress()
  timers.loop(1000, exam, exam.updateProgress)
  exam.addFlashEffect(exam.pkProgressBox)
  exam.addChild(new HwProgress(exam)).set({ x: 40, bottom: 20 })
  exam.addChild(new RankItem({ name: '小雨', rank: 7 }, { isFixed: true })).set({ y: 860 })
  exam.addChild(new rankItemGroupUI()).set({ y: 920 }).nameLabel.text = '乐乐'
}
