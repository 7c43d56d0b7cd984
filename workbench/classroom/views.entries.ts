/*
 * Lists one workbench entry for each way a question can be put to a student: shown, flashed, drawn
 * or spoken. Small question lists are written once and shared by many entries, and a setting then
 * picks the speed, time or distraction. Both view and geared wrap a list with blocks; view hands
 * the result to the exam host, while geared plays it through withGears in a scene. A loop adds the
 * combinations of views and distractions. Answers are written by hand, so a changed question needs
 * its answer changed too.
 */
import type { ExamQuestion, TemplateSetting } from '../../game/vorpexExam/model/contract.ts'
import { after, type Entry, group } from '../entry.ts'
import { classroomExam, classroomScene } from '../hosts/classroom.ts'

/**
 * An entry names just the settings that differ. They are spread after the defaults in blocks, so a
 * speed of 0 replaces the -1, and a setting left out keeps its default.
 */
type Setting = Partial<TemplateSetting>

/** Each question comes twice: the last answer of a practice ends it before its verdict can be seen. */
const blocks = (id: string, questions: ExamQuestion[], setting: Setting = {}) => [
  {
    questions: [...questions, ...questions],
    templates: { group: id, id, speed: -1, showAgainTime: 1, ...setting },
  },
]
/**
 * The parameters are taken from blocks, so a change to its signature reaches view and geared
 * without an edit here.
 */
const view = (title: string, ...rest: Parameters<typeof blocks>) => classroomExam(title, blocks(...rest))

/** The same in a room whose students choose their speed. */
const geared = (title: string, ...rest: Parameters<typeof blocks>) =>
  classroomScene(title, async () => (await import('./views.scenes.ts')).withGears(blocks(...rest)), {
    query: { mode: 'test' },
  })

/**
 * The signed numbers are added from left to right: 23 + 45 - 12 + 8 = 64, and 7 + 8 + 9 = 24.
 */
const sums = [
  { t: 'plus,minus', q: '23,45,-12,8', a: '64' },
  { t: 'plus', q: '7,8,9', a: '24' },
]
/**
 * These carry no answer; only the table entry uses them.
 */
const columns = ['12,30,-7,1250', '45,-8,19,60', '3,77,204,-15'].map(q => ({ t: 'plus,minus', q }))
const products = [
  { t: 'multiply', q: '47,*6', a: '282' },
  { t: 'multiply', q: '1234,*5', a: '6170' },
]
/**
 * Each number is its own answer, so the same list serves views that read, set, remember or hear a
 * number.
 */
const numbers = ['4705', '68'].map(q => ({ t: 'plus', q, a: q }))
/**
 * The answer is the first digit of the quotient, not the quotient: 4872 / 56 = 87, hence 8.
 */
const estimates = [{ t: 'divide3', q: '4872,/56', a: '8' }]
/**
 * 45 goes into 68, which gives E, but not into 32, which gives N.
 */
const goesIn = [
  { t: 'divide4_e', q: '68,/45', a: 'E' },
  { t: 'divide4_n', q: '32,/45', a: 'N' },
]
/**
 * Quotient and remainder are joined by six dots: 47 = 6 * 7 + 5 becomes 7......5.
 */
const remainders = [{ t: 'remainder_divide', q: '47,/6', a: '7......5' }]
/**
 * ext is the degree. The first asks for a root, as 12 to the power of 3 is 1728; the second asks
 * for a power, as 25 squared is 625.
 */
const roots = [
  { t: 'kf_plus', q: '1728', a: '12', ext: 3 },
  { t: 'pf_plus', q: '25', a: '625', ext: 2 },
]
/**
 * Turns the whole list into JSON first and escapes the result, so a plus sign travels as %2B.
 */
const encoded = (list: string[]) => encodeURIComponent(JSON.stringify(list))
/**
 * Starting from 3, adding 2 is done as +5-3, and adding 8 to the 5 is done as +10-2, so those two
 * rules are the answer. Unlike in the answer, each option is escaped by itself before the list
 * becomes JSON.
 */
const whichRule = {
  q: '3,2,8',
  a: encoded(['+2=+5-3', '+8=+10-2']),
  o: JSON.stringify(['+1=+5-4', '+2=+5-3', '+8=+10-2', '+-:6-9'].map(encodeURIComponent)),
}
/**
 * The reverse question: 4 + 1 is the sum that needs +5-4. 3 + 1 needs no rule, and 9 + 1 carries
 * into the tens. The options are plain JSON here, without escapes.
 */
const whichSum = { q: '+1=+5-4', a: encoded(['4,1']), o: JSON.stringify(['3,1', '4,1', '9,1', '12,-3,4']) }
const spoken = { time: 500, speed: 'medium' }

/**
 * Filled by the loops below with 4 views times 5 distractions, 20 entries, under keys such as
 * light-eat.
 */
const distracted: Record<string, Entry> = {}
for (const id of ['beadToDigit', 'digitDrawBead', 'light', 'memory']) {
  for (const disturb of ['digit', 'twinking', 'internal', 'external', 'eat']) {
    const entry = view(`${id}, distraction "${disturb}"`, id, numbers, { time: 6000, disturb })
    distracted[`${id}-${disturb}`] = after(3000, entry)
  }
}

/**
 * The distractions are spread in last. Their keys contain a hyphen and the named ones don't, so
 * they can't replace an entry listed above them.
 */
export default group('Classroom: question views', {
  watch: view('A sum that stands still', 'watch', sums),
  watchScrolling: view('A sum that scrolls', 'watch', sums, { speed: 0, time: 8000 }),
  watchProduct: after(
    3000,
    geared('A product that scrolls', 'watchBead', products, { speed: 0, time: 8000 }),
  ),
  watchEstimate: view('The first digit of a quotient', 'watch', estimates),
  watchRoot: view('A root, and a power', 'watch', roots, { isHorizontal: true }),
  verticalMultiply: view('A written multiplication', 'verticalMultiply', products),

  beadGears: geared('Beads to read, at a chosen speed', 'beadToDigit', numbers),
  beadToDigit: view('Beads to read', 'beadToDigit', numbers, { time: 3000 }),
  beadSlices: view('Beads to read, digit by digit', 'beadToDigit', numbers, {
    time: 3000,
    interval: 0.3,
    trainMode: 'slic-bead',
    slicSort: '3',
    beadColor: 'red-yellow',
  }),
  beadAddDigit: view('Beads and numbers', 'beadAddDigit', sums, { time: 8000, beadNumber: 1 }),
  beadAddScrolling: after(
    3500,
    view('Beads and numbers that scroll', 'beadAddDigit', sums, { speed: 20, beadNumber: 3 }),
  ),
  digitChoiceBead: view('Beads to choose', 'digitChoiceBead', numbers.toReversed(), { type: 'choice' }),
  digitDrawBead: view('A number to set', 'digitDrawBead', numbers, { time: 5000 }),
  formsDrawBead: view('Running totals to set', 'formsDrawBead', [{ q: '12,-5,30' }, { q: '1.5,2.25' }]),
  formsDrawLong: view('More totals than fit the screen', 'formsDrawBead', [{ q: '1234,8766,-50,7,120' }]),

  light: view('A flashed sum', 'light', sums, { time: 1500, interval: 0.2 }),
  lightRoot: view('A flashed root, and a power', 'light', roots, { time: 5000, disturb: 'digit' }),
  lightKeys: after(3000, geared('The keypad after a flash', 'light', estimates, { time: 300 })),
  lightGoesIn: view('Whether a divisor goes in', 'light', goesIn, { time: 300 }),
  lightRemainder: view('A division with a remainder', 'light', remainders, { time: 300, answerMode: 'last' }),
  memory: view('A number to remember', 'memory', [{ q: '12345678', a: '12345678' }], { time: 4000 }),
  lightStays: view('A product without a time', 'light', products, { time: -1 }),
  memoryStays: view('A number without a time', 'memory', [{ q: '12345678', a: '12345678' }], { time: -1 }),
  doubleCalStays: view('Two products without a time', 'doubleCal', products, { time: -1 }),
  doubleCal: view('Two sums at once', 'doubleCal', sums, { time: 2000 }),
  doubleCalAnswers: view('Two answers at once', 'doubleCal', products, { time: 300 }),
  doubleCalGoesIn: view('Two divisors at once', 'doubleCal', goesIn, { time: 300 }),
  table: view('A table to add up', 'table', columns),
  formulaOpt: view('Which rules a sum uses', 'formulaOpt', [whichRule], { modeType: 'formula' }),
  formulaOptSums: view('Which sums use a rule', 'formulaOpt', [whichSum]),

  listen: geared('A spoken sum', 'listen', sums, spoken),
  listenBead: after(4000, view('A spoken sum, also shown', 'listenBead', sums, { ...spoken, showNumber: 1 })),
  listenBeadToDigit: view('Spoken beads', 'listenBeadToDigit', numbers, spoken),
  listenDrawBead: after(6000, geared('A spoken number to set', 'listenDrawBead', numbers, spoken)),
  listenPluckBead: after(
    6000,
    view('A spoken number for the real abacus', 'listenPluckBead', numbers, spoken),
  ),
  listenLoading: after(
    5000,
    view('Speech that doesn’t come', 'listen', [{ t: 'plus', q: '', a: '0' }], spoken),
  ),

  match: view('A kind without a view', 'match', numbers),
  watchBead2: classroomScene(
    'The older view of a sum',
    async () => (await import('./views.scenes.ts')).olderWatch(),
    {
      query: { mode: 'test' },
    },
  ),
  keyboardMind: classroomScene('The keypad without a sign', async () =>
    (await import('./views.scenes.ts')).mindKeypad(),
  ),
  ...distracted,
})
