/*
 * Plans the demo rooms: who is in them, by which rules they are played and which questions they
 * ask. Small helpers build up each plan: `block` joins a template's setting with the parameters
 * for the generator, `room` adds the teacher and the usual members, and `castleRoom` derives a
 * whole family from a path's number. Lists such as `mixture` are built once and shared by several
 * rooms, so nobody may change a block in place. The tests rely on rooms 1020 and 1021.
 */
import type { TemplateSetting } from '#common/wire/questions'
import type { Question, QuestionParams } from '../questions/types.ts'
import { boats, castle, levels, relay, timed, twoTeams, untimed } from '../rooms/kinds.ts'
import type { BlockPlan, RoomPlan } from '../rooms/types.ts'
import { schoolClass, teacherId } from './people.ts'
import { template } from './templates.ts'

/**
 * A map keeps the order of insertion, so 2001 and 2002 come first and the 22 simulated members
 * follow from 3001.
 */
const everybody = [...schoolClass.credits.keys()]
/**
 * These are 2001, 2002, 3001 and 3002; a slice from the start keeps `demo` in every smaller room.
 */
const fourOfThem = everybody.slice(0, 4)

/**
 * `params` is spread last, so a block may replace `from`; `changes` touches only the template's
 * setting, never the questions.
 */
function block(group: string, params: QuestionParams, changes?: Partial<TemplateSetting>): BlockPlan {
  return { templates: template(group, changes), params: { from: 'custom', ...params } }
}

/**
 * `sums(5, 3, 2)` means five questions with `place1` 3 and `place2` 2; without a third argument
 * `place2` is 0.
 */
const sums = (qcount: number, place1: number, place2 = 0): QuestionParams => ({
  type: 'plus,minus',
  qcount,
  place1,
  place2,
})

/** Still and scrolling sums, spoken and flashed ones, numbers to remember. */
const mixture = [
  block('watch', sums(10, 4)),
  block('watch', sums(5, 3, 2), { speed: 0, time: 8000 }),
  block('listen', sums(8, 3)),
  block('light', sums(8, 4)),
  block('memory', { type: 'memory', qcount: 8, op1: 4 }, { score: 5 }),
]

const flashes = [block('memory', { type: 'memory', qcount: 10, op1: 4 }), block('light', sums(20, 4))]

/** "Which abacus rule does this sum use?", with four rules to choose from. */
const ruleQuestion = (sum: string, right: string, choice: string[]): Question => ({
  t: 'formula',
  q: sum,
  a: encodeURIComponent(JSON.stringify([right])),
  o: JSON.stringify(choice.map(encodeURIComponent)),
})

/**
 * These questions are written out instead of generated, so the block has `questions` and no
 * `params`. For 3+2 the right rule is +5-3, and for 8+4 it is +10-6. The right text must also
 * stand among the four choices, letter for letter.
 */
const rules: BlockPlan = {
  templates: template('formulaOpt'),
  questions: [
    ruleQuestion('3,2', '+2=+5-3', ['+1=+5-4', '+2=+5-3', '+3=+5-2', '+2=+10-8']),
    ruleQuestion('8,4', '+4=+10-6', ['+4=+5-1', '+6=+10-4', '-4=-5+1', '+4=+10-6']),
  ],
}

/**
 * Six templates share these parameters; `block` copies them into a new object each time.
 */
const oneNumber: QuestionParams = { type: 'plus', qcount: 2, place2: 1 }

/** Every template; the tables come first, because the first question fixes their rows. */
const everyTemplate = [
  block('table', { type: 'plus', qcount: 3, place2: 4 }),
  block('watch', sums(2, 4)),
  block('watchBead', sums(2, 3, 2)),
  block('verticalMultiply', { type: 'multiply', qcount: 2, op1: 2, op2: 1 }),
  block('listen', sums(2, 3)),
  block('listenBead', sums(2, 3)),
  block('light', sums(2, 4)),
  block('memory', { type: 'memory', qcount: 2, op1: 4 }),
  block('doubleCal', { type: 'plus', qcount: 2, place1: 3 }),
  block('beadAddDigit', { type: 'plus', qcount: 2, place1: 3 }),
  block('formsDrawBead', { type: 'plus', qcount: 2, place1: 3 }),
  rules,
  ...[
    'beadToDigit',
    'digitChoiceBead',
    'digitDrawBead',
    'listenDrawBead',
    'listenPluckBead',
    'listenBeadToDigit',
  ].map(group => block(group, oneNumber)),
]

/**
 * The plan is spread last, so its `members` replace everybody. Leave the key out to get the
 * default: an explicit undefined would overwrite it.
 */
const room = (plan: Omit<RoomPlan, 'teacherId' | 'members'> & { members?: number[] }): RoomPlan => ({
  teacherId,
  members: everybody,
  ...plan,
})

/** In the bar at the top, where they hide nothing of the game. */
const inTheBar = (qcount: number) => block('watch', sums(qcount, 3), { isHorizontal: true })

/**
 * Paths 1 to 5 become rooms 1011 to 1015; a path 10 would collide with room 1020. Passing
 * undefined for `blocks`, as path 5 does, picks the default of 60 sums while still setting
 * `lifeCount`.
 */
const castleRoom = (pathId: number, title: string, blocks = [inTheBar(60)], lifeCount = 0) =>
  room({
    id: 1010 + pathId,
    title: `保卫城堡 · ${title}`,
    members: everybody.slice(0, 6),
    kind: castle(pathId, { lifeCount }),
    blocks,
  })

export const rooms: RoomPlan[] = [
  // The shell knows these three by their ids: a room of each of two contests, and the unlisted one that opens a third.
  room({ id: 610, title: 'Pellak杯 低年级组', kind: timed(3), blocks: mixture }),
  room({ id: 654, title: 'Sundra超级算力杯 幼儿组', kind: timed(3), blocks: flashes }),
  room({ id: 711, title: 'Drell少年杯 练功通道', kind: timed(3), blocks: mixture, byHand: true }),
  room({
    id: 1001,
    title: '三分钟挑战赛',
    kind: timed(3, { studentCanControlSpeed: true }),
    blocks: mixture,
  }),
  room({
    id: 1002,
    title: '五颗心闯关',
    members: fourOfThem,
    kind: untimed(5),
    blocks: [block('watch', sums(12, 4), { wQueRedoTime: 1 })],
  }),
  room({
    id: 1003,
    title: '两关连闯',
    kind: levels(60, 10, ['看心算', '乘法小能手']),
    blocks: [
      block('watch', sums(60, 4), { levelIndex: 1 }),
      block('verticalMultiply', { type: 'multiply', qcount: 60, op1: 2, op2: 1 }, { levelIndex: 2 }),
    ],
  }),
  room({ id: 1004, title: '红蓝对抗赛', kind: twoTeams(3), blocks: [block('watch', sums(40, 4))] }),
  room({ id: 1005, title: '四队赛龙舟', kind: boats(4, 3), blocks: [block('watch', sums(40, 4))] }),
  room({
    id: 1006,
    title: '接力赛跑',
    members: everybody.slice(0, 5),
    kind: relay(),
    blocks: [inTheBar(20)],
  }),
  castleRoom(1, '草原小路'),
  castleRoom(2, '弯弯曲曲'),
  castleRoom(3, '闪电阶梯', [inTheBar(15), block('light', sums(10, 3))]),
  castleRoom(4, '侧耳倾听', [inTheBar(15), block('listen', sums(10, 3))]),
  castleRoom(5, '十颗心', undefined, 10),
  room({ id: 1020, title: '全部题型', members: fourOfThem, kind: untimed(), blocks: everyTemplate }),
  room({ id: 1021, title: '', kind: timed(3), blocks: mixture, byHand: true }),
  room({ id: 1022, title: '新版本体验', kind: timed(3), blocks: mixture, listVersion: '1.0.8' }),
  room({ id: 1023, title: '新版本房间', kind: timed(3), blocks: mixture, roomVersion: '1.0.8' }),
]
