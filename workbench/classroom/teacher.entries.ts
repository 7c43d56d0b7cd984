/*
 * Builds the workbench entries that show the classroom from the teacher's side. Page entries give
 * the host buttons and data to post into the page, while scene entries open a round themselves and
 * feed it answers or events. roundsStage.ts is imported inside the scene callbacks, so nothing
 * asks for it until a scene plays. The preview gets its questions through session storage, which
 * is why they are written before its round opens.
 */
import { sessionData } from '#common/storage'
import type { QuestionBlock } from '#common/wire/questions'
import { timed } from '../../service/rooms/kinds.ts'
import { after, group } from '../entry.ts'
import { classroomPage, classroomScene } from '../hosts/classroom.ts'
import { asLists, block, products, sums } from './roundsFixtures.ts'
import { teacherButtons } from './teacherButtons.ts'

const teacher = { role: 'teacher' }
const lesson = [sums(3), products(2), block('digitDrawBead', { type: 'plus', qcount: 2, place2: 1 })]
/**
 * Splits the three blocks into separate lists of questions and templates, because the
 * demonstration posts them as two messages and the preview stores them under two keys.
 */
const [questions, templates] = asLists(lesson)

const following = (title: string, settle: number, blocks: readonly QuestionBlock[], lifeCount = 0) => {
  const play = async () => {
    const { openRound, letAnswer } = await import('./roundsStage.ts')
    letAnswer(openRound(timed(3, { lifeCount }).game, { blocks }), 2200)
  }
  return after(settle, classroomScene(title, play, { query: teacher }))
}

export default group('Classroom: the teacher', {
  room: after(
    2500,
    classroomPage('The teacher runs a room', {
      user: 'teacher',
      query: { ...teacher, roomId: 1021 },
      buttons: teacherButtons,
    }),
  ),
  following: following('Following a student', 5000, [sums(12)], 3),
  drawing: following('Following a student who draws beads', 5000, [
    block('digitDrawBead', { type: 'plus', qcount: 9, place2: 1 }, { time: 60_000 }),
  ]),
  flashing: following('Following a student through flashed sums', 1500, [
    block('light', { type: 'plus', qcount: 9, place1: 3, place2: 2 }, { time: 3000 }),
  ]),
  done: after(
    1500,
    classroomScene(
      'The student is done',
      async () => {
        const exam = (await import('./roundsStage.ts')).openRound(timed(3).game, { blocks: [sums(12)] })
        // The counts agree with the twelve questions of the round: 10 right and 2 wrong make 12,
        // and i is 11, the last index when counting from 0.
        const standing = { userId: 3002, qright: 10, qwrong: 2, lastU: '7', i: 11, score: 100 }
        exam.webSocketHandle('handleRankPush', [standing])
        // Comes after the push, so the ranking has already been given the student with this id.
        exam.selectStudent(standing.userId)
      },
      { query: teacher },
    ),
  ),
  teach: after(
    4000,
    classroomPage('A demonstration, with a keyboard', {
      user: 'teacher',
      query: { ...teacher, mode: 'teach', other: 'teacher' },
      // Settles when both posts have resolved, and rejects as soon as one of them fails.
      handOver: host =>
        Promise.all([host.post('setQuestions', questions), host.post('setTemplates', templates)]),
      buttons: {
        上一题: host => host.post('onBtnPrevNextClick', 'prev'),
        下一题: host => host.post('onBtnPrevNextClick', 'next'),
      },
    }),
  ),
  preview: classroomScene(
    'A preview of the questions',
    async () => {
      sessionData.set('teacherExamQuestions', questions)
      sessionData.set('teacherExamTemplates', templates)
      ;(await import('./roundsStage.ts')).openRound({}, { classmates: 0 })
    },
    { query: { ...teacher, mode: 'preview' } },
  ),
})
