/*
 * Runs the exam with many kinds of question, as a demonstration, before a teacher and in levels,
 * and checks that it goes on as it should. Demonstrations and levels get their questions through
 * `store`, the teacher's rounds through `$_RANK`. Speech is replaced by clips that end at once and
 * note their text in `heard`, so the order of what was spoken can be compared.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { sessionData } from '#common/storage'
import { screenSize } from '#common/wire/questions'
import { AudioClip } from '#shared/audio/AudioClip'
import { stage } from '#stage'
import { GApiAudioClip } from '../GApi/GApiAudioClip.ts'
import { questionKinds } from '../model/kinds.ts'
import { SApi } from '../SApi/SApi.ts'
import { $_GET } from '../state/address.ts'
import { $_RANK } from '../state/round.ts'
import { Exam } from './Exam.ts'
import { open, part, pass } from './testing.ts'

/** What each clip that was played has said. */
let heard: string[]

vi.spyOn(SApi, 'get_shared_val').mockResolvedValue({})
// The text itself serves as the address of its clip, so a played clip tells what it says.
vi.spyOn(SApi, 'onlineTts').mockImplementation(async ({ text_put }) => text_put.replaceAll(',', '|'))
vi.spyOn(GApiAudioClip, 'create').mockImplementation(async url => {
  const done = async () => {}
  const play = (ended: () => void) => {
    // Whatever follows a question mark in the address is cut off, so that only the text is
    // compared.
    heard.push(url.split('?')[0])
    // A clip takes no time, so what waits for its end goes on at once.
    ended()
  }
  return new AudioClip('library', url, { load: done, stop: done, release: done, play })
})
beforeEach(() => {
  heard = []
  Object.assign($_RANK, { musicSettings: { student: { mute: true }, teacher: { resultSound: false } } })
})

/**
 * Has to be called within a test, since the shared set-up resets both modes before each one.
 * Questions and settings are stored as text, so the exam reads copies.
 */
function store(mode: string, questions: unknown[], settings: unknown[]): void {
  sessionData.set('questions', JSON.stringify(questions))
  sessionData.set('templates', JSON.stringify(settings))
  Object.assign($_GET, { mode })
  Object.assign($_RANK, { mode })
}

/** The others have no `confirm` for a wrong text, or go on after it. */
const repeated = Object.keys(questionKinds).filter(
  id => !['match', 'formulaOpt', 'digitChoiceBead'].includes(id),
)

test.each(repeated)('a demonstration of %s begins anew after a wrong answer', async group => {
  const questions = [12, 13, 14].map(number => ({ t: 'plus', q: `${number}`, a: `${number}` }))
  // One setting for each question. The three entries are the same object, but become separate ones
  // when they are stored as text.
  store('teach', questions, Array(3).fill({ group, id: group, speed: -1, time: 100 }))
  const exam = stage.addChild(new Exam())
  await pass(3500)
  // `heard` goes on growing, so what was spoken before the wrong answer has to be copied here.
  const [{ view }, spoken] = [exam, [...heard]]
  // This kind is typed into twice, with a click on the second box in between, before the reply is
  // confirmed.
  if (group === 'doubleCal') {
    view?.onKeyboardBtnClick?.('9')
    view?.child('rightAnswerBox')?.event('click')
    view?.onKeyboardBtnClick?.('9')
  }
  view?.confirm?.('9')
  // The wrong reply is recorded, and the view takes no other until the question begins anew.
  expect([exam.replies[0]?.r, view?.isReplyLocked]).toEqual(['F', true])
  await pass(2400)
  // Still the first question, shown again and open for a reply.
  expect([exam.current, view?.visible, view?.isReplyLocked]).toEqual([0, true, false])
  // Only the kinds whose name starts with "listen" speak, and they must say the same clips a
  // second time. For the others both lists are empty.
  expect([spoken.length > 0, heard]).toEqual([group.startsWith('listen'), [...spoken, ...spoken]])
})

test('the buttons of a demonstration lead through its questions', async () => {
  const questions = [12, 13].map(number => ({ t: 'plus', q: `${number}`, a: `${number}` }))
  store('teach', questions, Array(2).fill({ group: 'watch', id: 'watch', speed: -1 }))
  const exam = stage.addChild(new Exam())
  await pass(3500)
  // `map` runs in order, so the second button starts from question 1 and leads back to 0.
  const seen = [exam.btnNextNode, exam.btnPrevNode].map(button => {
    button.event('mousedown', { type: 'mousedown' })
    return exam.current
  })
  expect(seen).toEqual([1, 0])
})

test('the keypad that a teacher is shown doesn’t hide what is flashed, until an answer comes', async () => {
  Object.assign($_RANK, { viewPoint: 'teacher', questions: [part('light', 2, { time: 500 })] })
  const exam = await open()
  const keys = exam.view?.keyboardNode
  // The keypad is there but faint, at 0.15, so that flashes can be seen through it.
  expect([keys?.visible, keys?.alpha]).toEqual([true, 0.15])
  exam.showAnswerAnimation('7')
  expect(keys?.alpha).toBe(1)
})

test.each(repeated)('a teacher is shown an answer to %s, and is led on', async group => {
  const questions = Array.from({ length: 6 }, () => ({ t: 'plus', q: '12', a: '12' }))
  const templates = { group, id: group, time: 100, op1: [2] }
  Object.assign($_RANK, { viewPoint: 'teacher', questions: [{ questions, templates }] })
  const exam = await open()
  // Heard questions have tried again for their clips by then.
  await pass(2050)
  // The student's right answer "12" to question 0 arrives as a push, which is what the teacher's
  // view has to show.
  exam.webSocketHandle('handleRankPush', [{ userId: 7, qright: 1, qwrong: 0, lastU: '12', i: 0, score: 0 }])
  const { keyboardNode: keys } = exam.view ?? {}
  // Some kinds have no keypad, and for them only the step to the next screen is checked.
  if (keys) expect([keys.visible, keys.alpha]).toEqual([true, 1])
  await pass(2000)
  // The exam moves on by a whole screen, which can hold more than one question.
  expect(exam.current).toBe(screenSize(exam.templateSettings[0]))
})

test('a level’s fresh questions are spoken, and the next level keeps its own clips', async () => {
  // Two levels of 12 seconds each, which is what the waits below are measured against.
  const set = ['第一关', '第二关'].map(levelName => ({ levelName, minute: 0, second: 12, temCount: 1 }))
  const levelSettings = { levelCount: 2, grassTime: 1, minute: 0, second: 0, rule1: 1, loopType: 'all', set }
  const spoken = (q: string) => ({ t: 'plus', q, a: q })
  const settings = [1, 2].map(levelIndex => ({
    group: 'listen',
    id: `level${levelIndex}`,
    time: 0,
    levelIndex,
  }))
  const parts = settings.map((templates, temIndex) => ({ templates, temIndex, qparams: {} }))
  // Each level starts with a single question, "11" or "21"; further ones come from
  // `get_questions`.
  store('test', ['11', '21'].map(spoken), settings)
  Object.assign($_RANK, { gameSettings: { mode: 'level', levelSettings }, parts })
  vi.spyOn(SApi, 'get_questions').mockResolvedValue({ questions: ['12', '13'].map(spoken) })
  const exam = await open()
  await pass(2500)
  // The right answer uses up the only question of the level, so fresh ones are needed.
  exam.view?.confirm?.('11')
  await pass(6000)
  // After 8.5 seconds the first level still runs, and "12" from the fresh questions has been
  // spoken.
  expect(heard).toEqual(['11', '12'])
  await pass(9000)
  // After 17.5 seconds the second level has begun with its own "21", not with the fresh "13" that
  // was left over.
  expect(heard).toEqual(['11', '12', '21'])
})
