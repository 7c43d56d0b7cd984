/** The six-event practice: a contest plan that the shell carries itself. */

interface Group {
  name: string
  /**
   * `q` is later split at its commas into `qa`; a question without a comma gives a single entry.
   */
  questions: { t: string; q: string; a: string }[]
  /** For the view that `group` names. */
  setting: { group: string } & Record<string, unknown>
  /** How such questions are made; the page carries it along. */
  qparam: Record<string, unknown>
}

/**
 * Blanks part the questions, commas the items within one: '19,5 16,8' gives two questions. Without
 * `answer`, a question is its own answer, as in the Schulte and bead groups.
 */
const asked = (t: string, items: string, answer = (q: string) => q) =>
  items.split(' ').map(q => ({ t, q, a: answer(q) }))

/**
 * Shared by the settings of the Schulte, 24-point and bead groups.
 */
const errorSanctionTime = '0.5'

/**
 * The group has one question with an empty answer. The measures go out twice, plain in `setting`
 * for the view and under `kqrt` names in `qparam`, so a new one has to be added to both.
 */
function lollipop(xNum: number, yNum: number, level: 1 | 2, steps: number, mills: number): Group {
  const lines = 4
  return {
    name: `寻找棒棒糖：${yNum}*${xNum}，难度-${level === 1 ? '简单' : '中等'}`,
    questions: [{ t: 'findLollipop', q: `类型：${yNum}*3`, a: '' }],
    setting: { group: 'findLollipop', lollipopLevel: level, xNum, yNum, steps, lines, mills },
    qparam: {
      qcount: '1',
      type: 'findLollipop',
      btParam: String(yNum),
      kqrtXNum: xNum,
      kqrtYNum: yNum,
      kqrtLevel: level,
      kqrtSteps: steps,
      kqrtMills: mills,
      kqrtLines: lines,
    },
  }
}

/**
 * `numbers` must hold 2 * `xNum` entries, because `totalNum` and `qcount` are computed from the
 * width and not counted: width 6 needs 12 numbers, width 8 needs 16. Each has two to four digits,
 * as the name, `startNumber` and `endNumber` say.
 */
function beads(xNum: number, level: number, numbers: string): Group {
  // `group` is the question type, the view's name and the `type` of `qparam` at once.
  const [group, yNum, totalNum] = ['beadDigitConnect', 4, 2 * xNum]
  return {
    name: `数珠连连看：最小位2,最大位4,${xNum}*${yNum}`,
    questions: asked(group, numbers),
    setting: { group, xNum, yNum, beadDigitConnectLevel: level, totalNum, errorSanctionTime },
    qparam: {
      qcount: totalNum,
      type: group,
      btParam: String(level),
      startNumber: 2,
      endNumber: 4,
      kqrtXNum: xNum,
      kqrtYNum: yNum,
    },
  }
}

/**
 * The answer is the row without its commas: 'w,h,b,u' is answered by 'whbu'. `count` reaches only
 * the name and `btParam`, so the rows themselves must have that many letters, and there must be
 * five of them to agree with `qcount`.
 */
const letters = (count: number, rows: string): Group => ({
  name: `字母秒记：每题${count}个字母`,
  questions: asked('alphabetMemory', rows, q => q.replaceAll(',', '')),
  setting: { group: 'alphabetMemory', showTime: 2000 },
  qparam: { qcount: 5, type: 'alphabetMemory', btParam: String(count) },
})

/** Each is a part of the contest. */
const events: readonly { name: string; groups: readonly Group[] }[] = [
  {
    name: '舒尔特',
    groups: [
      {
        name: '舒尔特：6*6，点击顺序-从小到大',
        questions: asked('bts', Array.from({ length: 36 }, (_, k) => k + 1).join(' ')),
        setting: {
          group: 'gameSchulte',
          schulteSort: 'asc',
          schulteLevel: 4,
          totalNum: 36,
          errorSanctionTime,
        },
        qparam: { qcount: 36, type: 'schulte', btParam: '4', order: 0, kqrtClickSort: 'asc' },
      },
    ],
  },
  {
    name: '24点心算',
    groups: [
      {
        name: '24点心算：加',
        questions: asked(
          'plus',
          '19,5 16,8 7,17 7,17 13,11 14,10 5,19 19,5 17,7 12,12 17,7 7,17 14,10 11,13 19,5',
          () => '24',
        ),
        setting: { group: '24point', totalNum: 15, errorSanctionTime },
        qparam: { qcount: 15, type: '24point', btParam: '+', startNumber: 5, endNumber: 19 },
      },
    ],
  },
  {
    name: '寻找棒棒糖',
    groups: [lollipop(4, 1, 1, 10, 500), lollipop(3, 2, 2, 15, 400), lollipop(3, 3, 2, 15, 400)],
  },
  {
    name: '数珠连连看',
    groups: [
      beads(6, 3, '7619 352 4870 926 1534 608 2947 175 8263 491 5086 713'),
      beads(8, 4, '3728 564 9150 287 6405 931 1876 642 4539 16 8094 375 2561 708 6923 849'),
    ],
  },
  {
    name: '字母秒记',
    groups: [
      letters(4, 'w,h,b,u i,q,y,v n,h,l,i u,i,p,p w,e,u,q'),
      letters(5, 'k,o,k,c,w k,c,e,o,m h,z,u,a,b v,c,j,t,h f,c,x,u,k'),
    ],
  },
  {
    name: '数独',
    groups: [
      {
        name: '数独：4*4',
        questions: [
          { t: 'shudu-4', q: '3,#,#,#,1,#,3,#,#,#,#,#,4,#,1,#', a: '3,4,2,1,1,2,3,4,2,1,4,3,4,3,1,2' },
        ],
        setting: { group: 'sudoku', xNum: 4, yNum: 4 },
        qparam: {
          qcount: '1',
          type: 'sudoku',
          btParam: '1',
          fill: '1,2,3,4',
          n: 4,
          place0: 11,
          kqrtXNum: 4,
          kqrtYNum: 4,
        },
      },
    ],
  },
]

export const sixEventNames = events.map(({ name }) => name)
/**
 * The questions, templates, `qcounts` and `parts` below all follow this order, and belong together
 * by position alone.
 */
const groups = events.flatMap(event => event.groups)
/**
 * An array joins with commas by default, so with six events `forEachPart(15)` is
 * '15,15,15,15,15,15'.
 */
const forEachPart = (value: string | number) => events.map(() => value).join()
/**
 * For a whole event, however many groups it has: six events make a `timeLimit` of 1,800,000.
 */
const partLimit = 300_000
const partWaitTime = forEachPart(15)

/**
 * Ids run through all groups, from '1' to '93', and no question names its group. `qcounts` tells
 * where each group ends: '36,15,1,1,1,12,16,5,5,1'. `parts` then gives the event of each group,
 * counted from 1: '1,2,3,3,3,4,4,5,5,6'. Template ids are not unique, since the three lollipop
 * groups share one, as do both bead groups and both letter groups.
 */
export const sixEvents = {
  questions: groups
    .flatMap(({ questions }) => questions)
    .map((question, k) => ({ id: String(k + 1), ...question, qa: question.q.split(',') })),

  templates: groups.map(({ setting }) => ({
    ...setting,
    id: setting.group,
    forceAnswer: 'Y',
    timeoutRule: 'over',
    isHorizontal: false,
    speed: -1,
  })),

  bsQuery: {
    timeLimit: partLimit * events.length,
    timeLimits: forEachPart(partLimit),
    mode: forEachPart('passLevel'),
    qparams: events.map(event =>
      event.groups.map(({ name, qparam }) => ({
        name,
        tag: '',
        qparam: { ...qparam, noRepeat: 'F', from: 'brain_train' },
        score: 10,
      })),
    ),
    qcounts: groups.map(({ questions }) => questions.length).join(),
    viewSet: JSON.stringify({
      parts: events.flatMap((event, k) => event.groups.map(() => k + 1)).join(),
      partAlias: sixEventNames,
      partWaitTime,
    }),
  },

  /** All but the student's token. Nothing of a practice is sent, so the player's ids are made up. */
  init: {
    matchTitle: '2026年第十二届 \n“TavroOrvik杯”国际珠心算线上答题活动',
    bsType: 'formal',
    bsId: 300,
    playerId: -1,
    groupId: 2464,
    partWaitTime,
    groupType: 0,
    round: 0,
    examTag: 'wzf12',
    roomId: 493581,
    userId: 93000,
    groupName: '六项全能',
    lifes: `[${forEachPart(0)}]`,
  },
}
