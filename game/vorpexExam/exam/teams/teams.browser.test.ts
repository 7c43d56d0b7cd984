/*
 * Plays team rounds on a real stage and checks where things stand and what the end screens say.
 * `race` fills the shared round state and opens an exam; `score` and `close` then feed it through
 * `webSocketHandle`, as pushes from a server would. Time is held, so animations and delays move on
 * only through `pass`, and the milliseconds given to it decide what can be seen.
 */
import { expect, test } from 'vitest'
import type { GameSettings } from '#common/wire/settings'
import { type Label, stage } from '#stage'
import type { TemplateSetting } from '../../model/contract.ts'
import { boxOf, meet } from '../../model/freePlaces.ts'
import { $_RANK, $_USER, StudentList } from '../../state/round.ts'
import type { Exam } from '../Exam.ts'
import type { RankEnd2 } from '../endScreens/RankEnd2.ts'
import type { RankEndCastle, RankEndCastleItem } from '../endScreens/RankEndCastle.ts'
import { open, part, pass } from '../testing.ts'

/** The student is in team 1, the classmate in team 2. */
function race(
  gameType: GameSettings['gameType'],
  groupCount: number,
  setting: Partial<TemplateSetting> = {},
): Promise<Exam> {
  // The round must be in place before `open` creates the exam. Fields not named here, such as
  // `heart`, keep what the test has set before.
  Object.assign($_RANK, { gameSettings: { gameType }, groupCount, questions: [part('watch', 2, setting)] })
  $_USER.group = 1
  // The shared set-up puts both students into group 1 before each test, so the classmate has to be
  // moved every time.
  StudentList[1].group = 2
  return open()
}

/**
 * The ids 7 and 8 are those of the student and the classmate, so the first score is the student's
 * own.
 */
const standings = (...scores: number[]) =>
  scores.map((score, k) => ({ userId: 7 + k, qright: 1, qwrong: 0, lastU: '1', score }))

async function score(exam: Exam, ...scores: number[]): Promise<void> {
  exam.webSocketHandle(
    'handleRankPush',
    standings(...scores).map(entry => ({ ...entry, i: 0 })),
  )
  // Callers read positions and labels after this wait, not in the middle of a move.
  await pass(1300)
}

/**
 * Doesn't wait, unlike `score`, since the tests look at different moments after the finish. The
 * 75,250 ms are shown as 01:15.250.
 */
const close = (exam: Exam, ...scores: number[]) =>
  exam.webSocketHandle(
    'handleRankFinish',
    standings(...scores).map(entry => ({ ...entry, usetime: 75_250 })),
  )

test.each([
  ['again', 2],
  ['boat', 3],
] as const)(
  'in "%s" the countdown stands below the bar, between lives and badge',
  async (gameType, teams) => {
    Object.assign($_RANK, { heart: 10 })
    const exam = await race(gameType, teams, { readTimes: 12_000 })
    const { timeNode2: countdown, hearts, teamBar } = exam
    expect([countdown.visible, countdown.text]).toEqual([true, '读题时间还剩12.0秒'])
    const { x, width } = countdown
    expect(countdown.y).toBeGreaterThanOrEqual(teamBar?.height ?? 0)
    expect(x).toBeGreaterThan(40 + (hearts?.displayWidth ?? 0))
    expect(x + width).toBeLessThan(stage.width / 2 - 100)
  },
)

test('that only the first digit is asked for stands clear of the time of a level', async () => {
  const exam = await race('boat', 3)
  exam.questions[0].t = 'divide3'
  // Three times the text makes the label far wider than usual, which is the hard case for keeping
  // clear of it.
  exam.timeNode.set({ visible: true, text: '倒计时：0:10'.repeat(3) })
  exam.labelTextAction()
  // Without a label the expression is undefined, not false, so the test also fails if none is
  // shown.
  expect(exam.labelText && meet(boxOf(exam.labelText), boxOf(exam.timeNode))).toBe(false)
})

test.each(['light', 'doubleCal', 'beadToDigit'])(
  'what belongs to a question of the kind "%s" stands clear of sea, lives, clock, reading time and badge',
  async group => {
    const gameSettings = { gameType: 'boat', studentCanControlSpeed: true } as const
    const question = { t: 'divide3', q: '4872,/56', a: '8' }
    const templates = { group, id: group, time: 100, readTimes: 60_000, showAgainTime: 3 }
    // Each question is a copy of its own, so a change to one can't reach the other.
    const questions = [{ templates, questions: [{ ...question }, { ...question }] }]
    Object.assign($_RANK, { gameSettings, groupCount: 3, heart: 10, time: 600, questions })
    const exam = await open()
    await pass(4000)
    const { btnAgainNode, keyboardNode, keyboardReplyNode: field } = exam.view ?? {}
    expect([btnAgainNode?.visible, keyboardNode?.visible]).toEqual([true, true])
    const { x, y } = field?.toStage({ x: 0, y: 0 }) ?? { x: 0, y: 0 }
    // The reply field is tested with a fixed box of 300 by 50 at its place on the stage, whatever
    // has been typed into it.
    const reply = { x, y, width: 300, height: 50 }
    const own = [btnAgainNode, exam.labelText].flatMap(node => (node?.visible ? boxOf(node) : []))
    // The label's own box is among those tested, so the list mustn't hold the label, or it would
    // meet itself.
    const taken = exam.taken(...(exam.labelText ? [exam.labelText] : []))
    // Comparing the boxes that were met with an empty list lets a failure show which ones they
    // are.
    for (const box of [reply, ...own]) expect(taken.filter(other => meet(box, other))).toEqual([])
  },
)

test('the own team pulls from the right, a right answer lights the bar, and the end shows it on the left', async () => {
  const exam = await race('again', 2)
  const bar = exam.battleProgress
  await score(exam, 300, 150)
  // `shareOf(300, 150)` is 0.75, so the own team holds the right three quarters and the border
  // stands at a quarter of the stage.
  expect([bar?.battleBox.x, bar?.scoreLabel1.text, bar?.scoreLabel2.text]).toEqual([
    stage.width / 4,
    '150',
    '300',
  ])
  // The lead of 12,150 leaves the other team about 0.6% of the bar, yet its score, aligned to the
  // right of its label, must still begin on the stage.
  await score(exam, 12_300, 150)
  const left = bar?.scoreLabel1.toStage({ x: bar.scoreLabel1.width - bar.scoreLabel1.textWidth, y: 0 })
  expect(left?.x).toBeGreaterThan(0)
  // The answers of `part` count up from 0, so "0" is right for the first question.
  exam.confirm('0')
  expect(bar?.getAnimationState().isLightAnimating).toBe(true)
  await pass(2300)
  expect([bar?._lightEffect.children.length, bar?.battleBox.children.length]).toEqual([0, 3])

  // The own team now has 0 against 150, so the student loses and the classmate's points stand on
  // the right.
  close(exam, 0, 150)
  await pass(500)
  const end = stage.child<RankEnd2>('Page_RankEnd2')
  expect([end?.rankResult, end?.dialog2.visible, end?.teamScoreRight.text, end?.totalTimeLeft.text]).toEqual([
    'lose',
    true,
    '150',
    '01:15.250',
  ])
})

test('the view follows the leading boat, and the end screen waits for the finish', async () => {
  const exam = await race('boat', 3)
  const { boatElements = [], mainBox, width = 0 } = exam.seawaveProgress ?? {}
  await score(exam, 20, 60)
  // With two players in three teams, 20 points make 20 × 0.01 / (2 / 3) = 0.3 of the width and 60
  // make 0.9. The third boat has no points, and the box that holds the view has moved left by 0.3.
  expect([...boatElements, mainBox].map(node => ((node?.x ?? 0) / width).toFixed(1))).toEqual([
    '0.3',
    '0.9',
    '0.0',
    '-0.3',
  ])
  close(exam, 20, 60)
  const [{ x }] = boatElements
  // The boats still rest 1900 ms after the finish, have sailed on by 3900 ms, and the end screen
  // stands at 4000 ms.
  await pass(1900)
  expect(boatElements[0].x).toBe(x)
  await pass(2000)
  expect(boatElements[0].x).toBeGreaterThan(x + width / 2)
  expect(stage.child('Page_RankEnd3')).toBeUndefined()
  await pass(100)
  expect(stage.child('Page_RankEnd3')).toBeDefined()
})

test('results of the castle that come late replace the empty bars', async () => {
  const exam = await race('castle', 0)
  // The finish comes before the castle's own results, so the end screen opens without any damage
  // to show.
  close(exam, 20, 10)
  await pass(500)
  // A function, as the same labels are read before and after the late results.
  const shares = () =>
    stage
      .child<RankEndCastle>('Page_RankEndCastle')
      ?.pList.children.filter((item): item is RankEndCastleItem => item.visible)
      .map(({ damageBox }) => damageBox.child<Label>('value')?.text)
  expect(shares()).toEqual(['0%', '0%'])
  exam.webSocketHandle(
    'handleGameOver',
    [100, 300].map((totalAtk, k) => ({ userId: 7 + k, totalAtk, controlDuration: 0 })),
  )
  expect(shares()).toEqual(['25%', '75%'])
})
