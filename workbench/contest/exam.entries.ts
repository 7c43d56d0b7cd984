/*
 * Lists the workbench entries for the contest exam itself and for two widgets shown alone. Most of
 * them are built from letters, which turns a string of words into a block of memory questions.
 * Pages run the six events, while scenes import the stage when they play and call the exam or
 * widget directly. Settings that the exam reads from storage are written before play and removed
 * after it.
 */
import { persistentData } from '#common/storage'
import { type Block, contestOf } from '../../game/kqrt/model/testing.ts'
import { sixEvents } from '../../shell/screens/exam/sixEvents.ts'
import { after, group } from '../entry.ts'
import { contestExam, contestPage, contestScene } from '../hosts/contest.ts'

/**
 * Each word, split at single spaces, becomes one question: cat gives the question c,a,t and the
 * answer cat. The extra settings are spread last and can replace the group.
 */
const letters = (answers: string, setting = {}): Block => ({
  questions: answers.split(' ').map(a => ({ t: 'alphabetMemory', q: [...a].join(), a })),
  setting: { group: 'alphabetMemory', ...setting },
})

const threeParts = [letters('cat dog sun bee'), letters('frog milk'), letters('apple zebra')]

export default group('Contest: the exam', {
  sixEvents: contestPage('The six-event practice', sixEvents),
  sixEventsContest: after(
    4000,
    contestPage('The six events as a contest: reload at any time', sixEvents, { practice: false }),
  ),
  letters: contestScene('Letter memory: the letters, in a slow gear', async () => {
    // Five gears with the third one active, so the value in use is 8.
    const gears = [4, 6, 8, 10, 12].map((value, k) => ({ value, active: k === 2 }))
    persistentData.set('alphabetMemorySpeedArr', JSON.stringify(gears))
    const { play } = await import('../hosts/contestStage.ts')
    await play(contestOf([letters('kokcw abcdefghijklmnop', { forceAnswer: 'Y' })]))
    // Removed only after play has resolved, so this exam can read the gears and later ones don't
    // find them.
    persistentData.remove('alphabetMemorySpeedArr')
  }),
  lettersKeyboard: after(
    1500,
    contestExam('Letter memory: the keyboard, with hearts', threeParts, { lifes: [3, 3, 3] }),
  ),
  noGroup: after(
    1500,
    contestExam('No group and no time limit', [letters('abcdefghijklmnop cat')], {
      timeLimits: 0,
      init: { groupName: '' },
    }),
  ),
  rest: after(
    2500,
    contestScene('The rest between two parts', async () => {
      const { play } = await import('../hosts/contestStage.ts')
      // Three parts have two gaps between them, and the waiting times list one value for each.
      const exam = await play(contestOf(threeParts, { init: { partWaitTime: '10,10' } }))
      exam.intermission()
    }),
  ),
  intro: contestScene('The intro of a mode', async () => {
    const [{ stage }, { Notice }] = await Promise.all([
      import('#stage'),
      import('../../game/kqrt/widgets/Notice.ts'),
    ])
    const notice = stage.addChild(new Notice())
    // The countdown starts only once the promise from show has resolved.
    notice.show('findLollipop').then(() => notice.countDown(3))
  }),
  abacus: contestScene('The abacus: a number, a negative one, and a board to set', async () => {
    const [{ stage }, { Abacus }] = await Promise.all([
      import('#stage'),
      import('../../game/kqrt/widgets/Abacus.ts'),
    ])
    const at = (x: number, y: number) => stage.addChild(new Abacus()).set({ x, y, scaleX: 0.6, scaleY: 0.6 })
    at(150, 100).init('1236.5')
    at(270, 650).init('-36', true, false)
    at(930, 350).drawingBoard(3, ['4.5'])
  }),
})
