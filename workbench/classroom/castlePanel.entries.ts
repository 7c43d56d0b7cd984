/*
 * Puts the question panel of the castle game on show, once for each way a question can be laid out
 * or spoken. Each scene names a template id, one question and the settings that differ; panel()
 * turns them into options for playCastle, which opens a game already under way for forty seconds.
 * The stage is imported only when a scene opens.
 */
import type { ExamQuestion, TemplateSetting } from '#common/wire/questions'
import { after, group } from '../entry.ts'
import { classroomScene } from '../hosts/classroom.ts'

function panel(title: string, id: string, question: ExamQuestion, setting: Partial<TemplateSetting> = {}) {
  // The scene's own settings come last and win, so the spoken scenes replace the speed -1 by
  // 'medium'.
  const templates = { group: id, id, speed: -1, showAgainTime: 2, ...setting }
  // Five copies of the one question, each an object of its own, so that a change to one leaves the
  // others as they are.
  const blocks = [{ templates, questions: Array.from({ length: 5 }, () => ({ ...question })) }]
  const options = { blocks, isRunning: true, lasted: 40, hasGears: id.startsWith('listen') }
  return after(
    1500,
    classroomScene(title, async () => (await import('./duelStage.ts')).playCastle(options)),
  )
}

const sum = { t: 'plus,minus', q: '23,45,-12,8', a: '64' }
/**
 * The running total is 6912, 6000, 9456, 8667, 9678 and at last 11900.
 */
const longSum = { t: 'plus,minus', q: '1234,5678,-912,3456,-789,1011,2222', a: '11900' }
const number = { t: 'plus', q: '274', a: '274' }
const spoken = { speed: 'medium', time: 300 }

export default group('Classroom: question panel of the duel games', {
  bar: panel('A sum in the bar', 'watch', sum, { isHorizontal: true }),
  scrolling: after(4000, panel('A sum that is wider than the bar', 'watch', longSum, { isHorizontal: true })),
  column: panel('A column', 'watch', sum, { isHorizontal: false }),
  readingTime: panel('A column for three seconds', 'watchBead', longSum, { readTimes: 3000 }),
  answeringTime: panel('Five seconds to answer', 'watch', sum, { readTimes: 500, writeTimes: 5000 }),
  rounded: panel('Two decimals', 'watch', { t: 'divide', q: '22,/7', a: '3.14' }),
  remainder: panel('With a remainder', 'watch', { t: 'remainder_divide', q: '52,/3', a: '17......1' }),
  divisible: panel('Can it be divided?', 'watch', { t: 'divide4_e', q: '84,/7', a: 'E' }),
  flash: panel('Flashed', 'light', sum, { time: 1000, interval: 0.3 }),
  memory: panel('To remember', 'memory', { t: 'memory', q: '58203', a: '58203' }, { time: 2500 }),
  listen: panel('Spoken', 'listen', sum, spoken),
  listenBeads: panel('Beads, spoken', 'listenBeadToDigit', number, spoken),
  beads: panel('Beads to read', 'beadToDigit', number, { time: 4000 }),
  board: panel('Beads to set', 'digitDrawBead', number, { time: 4000 }),
  listenBoard: after(4000, panel('Beads to set, spoken', 'listenDrawBead', number, spoken)),
})
