/*
 * Opens views by handing them to `contestGuest` directly, each with blocks made for it, and shows
 * a few stills and team competitions with the help of a host module. `sums` computes the answers
 * from the question texts, while `products` carries its own. Views and hosts are fetched by
 * functions, so nothing of them loads before an entry opens. Where an entry has an `act`, that
 * function receives the view and the exam and passes them on to the host module.
 */
import type { Block } from '../../game/kqrt/model/testing.ts'
import { after, group } from '../entry.ts'
import { contestScene } from '../hosts/contest.ts'
import { contestGuest } from '../hosts/contestGuest.ts'

const views = async () => (await import('../../game/kqrt/views/guests.ts')).guestViews
/**
 * Every call gets the same module instance, so `prepareElimination` and the later `runElimination`
 * work on the same module state, if it keeps any.
 */
const hosts = () => import('./competitionHosts.ts')

/**
 * Adds the items up from 0, so "1234,-56,7" gives "1185" and a lone "12.34" gives itself. An item
 * with "*" would make the total "NaN", so products can't go through here.
 */
const total = (q: string): string => String(q.split(',').reduce((sum, item) => sum + Number(item), 0))
const sums = (group: string, setting: object, ...qs: string[]): Block => ({
  questions: qs.map(q => ({ q, a: total(q) })),
  setting: { group, ...setting },
  part: 1,
})
/**
 * `sums` is called without texts, for its setting and part alone. Its empty question list is then
 * replaced, so `questions` has to stay after the spread.
 */
const products = (group: string, setting: object): Block => ({
  ...sums(group, setting),
  questions: [
    { t: 'multiply', q: '1234,*56', a: '69104' },
    { t: 'multiply', q: '48,*7', a: '336' },
  ],
})

/** Without a limit the last answer gets its verdict too. */
const untimed = { timeLimits: 0 }
const real = { ...untimed, practice: false }

const beadAddDigit = async () => (await views()).BeadAddDigit
const doubleCal = async () => (await views()).DoubleCal
const table = async () => (await views()).Table
const cards = async () => (await views()).WatchPKTemplate
/**
 * Two sums without `isHorizontal`, at speeds -1 and 30, and a horizontal one at 20; their totals
 * are 1185, 90 and 16. Three entries share this array, so a change here shows in all of them.
 */
const cardSums = [
  sums('watchPKTemplate', { speed: -1 }, '1234,-56,7'),
  sums('watchPKTemplate', { speed: 30 }, '25,31,-6,40'),
  sums('watchPKTemplate', { speed: 20, isHorizontal: true }, '12,7,-3'),
]

/**
 * Several texts in one `sums` call become questions of one block, while mapping over texts makes a
 * block of each. The running totals of "12,7,-19,125,6" are 12, 19, 0, 125 and 131, so that block
 * passes through zero and grows to three digits.
 */
export default group('Contest: views that no exam makes', {
  beadAddDigit: contestGuest(
    'Beads and numbers, standing',
    beadAddDigit,
    [sums('beadAddDigit', {}, '258,31,-6', '74,1205')],
    untimed,
  ),
  beadAddDigitRising: after(
    4000,
    contestGuest(
      'Beads and numbers, rising',
      beadAddDigit,
      [sums('beadAddDigit', { speed: 20, beadNumber: 2 }, '358,-27,46,9', '7,8,9')],
      untimed,
    ),
  ),
  digitChoiceBead: contestGuest(
    'Choose the beads',
    async () => (await views()).DigitChoiceBead,
    ['47', '6', '385'].map(q => sums('digitChoiceBead', { type: 'choice' }, q)),
    untimed,
  ),
  digitDrawBead: contestGuest(
    'Set the number',
    async () => (await views()).DigitDrawBead,
    [
      sums('digitDrawBead', {}, '58', '12.34'),
      sums('digitDrawBead', { time: 2000, answerMode: 'last' }, '7'),
    ],
    untimed,
  ),
  formsDrawBead: contestGuest(
    'Set the running totals',
    async () => (await views()).FormsDrawBead,
    ['3,4', '12,7,-19,125,6'].map(q => sums('formsDrawBead', {}, q)),
    untimed,
  ),
  listenDrawBead: after(
    5000,
    contestGuest(
      'Hear a number and set it',
      async () => (await views()).ListenDrawBead,
      [sums('listenDrawBead', {}, '42', '12345')],
      untimed,
    ),
  ),
  listenPluckBead: after(
    5000,
    contestGuest(
      'Hear a number for a real abacus',
      async () => (await views()).ListenPluckBead,
      [sums('listenPluckBead', {}, '42', '7')],
      untimed,
    ),
  ),
  doubleCal: contestGuest(
    'Two sums at once',
    doubleCal,
    [sums('doubleCal', { time: 1500 }, '12,7,-3', '1200,30,4'), products('doubleCal', { time: 3000 })],
    untimed,
  ),
  table: contestGuest(
    'A table of totals: reload at any time',
    table,
    [
      sums(
        'table',
        {},
        '12,5,70',
        '34,8,-20',
        '56,1,900',
        ...Array<string>(3).fill('1,2,3,4,5,6,7,8,9,1000'),
      ),
    ],
    { practice: false },
  ),
  match: contestScene('The empty view', async () => (await hosts()).showStill('Match')),
  gameTemplate: contestScene('The skeleton of a view', async () => (await hosts()).showStill('GameTemplate')),
  looseKeypad: contestScene('The keypad by itself', async () => (await hosts()).showStill('keyboardUI')),

  elimination: after(
    3000,
    contestGuest(
      'Elimination',
      async () => (await hosts()).prepareElimination(),
      [sums('pk', {}, '1234,-56,7', '25,31,-6'), sums('pk', { isHorizontal: true }, '12,7,-3', '8,9')],
      { ...real, act: async (view, exam) => (await hosts()).runElimination(view, exam) },
    ),
  ),
  teamChallenge: contestGuest(
    'Team challenge',
    async () => (await views()).TeamWatch,
    [
      sums('teamWatch', { speed: -1 }, '1234,-56,7'),
      sums('teamWatch', { speed: -1, isHorizontal: true }, '1234,-56,7,890,-12,345,6789'),
      products('teamWatch', { speed: 25, isHorizontal: true }),
    ],
    { ...untimed, act: async (view, exam) => (await hosts()).openChallenge(view, exam) },
  ),
  teamCards: contestGuest('Team cards', cards, cardSums, {
    ...real,
    act: async (view, exam) => (await hosts()).runTeams(view, exam, 3),
  }),
  teamCardsMany: contestGuest("Team cards: eight teams, and each question's results", cards, cardSums, {
    ...real,
    // Cards, sums and the other options are the same as in the entry before; only the arguments
    // after `exam` differ.
    act: async (view, exam) => (await hosts()).runTeams(view, exam, 8, true),
  }),
  teamCardsPractice: contestGuest('Team cards: practice', cards, cardSums, {
    ...untimed,
    act: async (view, exam) => (await hosts()).giveTime(view, exam),
  }),
})
