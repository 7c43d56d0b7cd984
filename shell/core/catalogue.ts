import { defaultSpeeds, fixedPause, type SpeedTables } from '#common/speeds'

export interface SpeedPreset extends Omit<SpeedTables, 'listenSpeedArr'> {
  /** The tabs of the speed dialog: name, kind, shown first. */
  btnArr: { n: string; t: 'listen' | 'light' | 'memory'; a: boolean }[]
}

/** A contest that the shell knows by itself. */
export interface Contest {
  title: string
  /** Marks the contest's rooms in the list of rooms. */
  shortTitle: string
  /** The school whose practice sets belong to the contest. */
  schoolId: number
  matchId: number
  startTime: string
  /** The start as an instant: midnight of `startTime` in China. */
  time: number
  rooms: { id: number; examIds: number[] }[]
  /** Whether a student is offered it: never in this table, only in the home screen's copies. */
  show: boolean
  /** The practice channel offers every set of the school, not only those of the rooms. */
  showAll?: boolean
  speedConfig?: SpeedPreset
}

const contests: Omit<Contest, 'time' | 'show'>[] = [
  {
    title: '第八届“Pellak杯”全国珠心算邀请赛',
    shortTitle: 'Pellak杯',
    schoolId: 133,
    matchId: 297,
    startTime: '2026/06/06',
    rooms: [
      { id: 610, examIds: [22, 85, 90] },
      { id: 611, examIds: [80, 86, 91] },
      { id: 612, examIds: [81, 87, 92] },
      { id: 613, examIds: [82, 88, 93] },
      { id: 614, examIds: [83, 89, 94] },
    ],
  },
  {
    title: '2026年“Drell少年杯”珠心算团体挑战赛',
    shortTitle: 'Drell少年杯',
    schoolId: 150,
    matchId: 300,
    startTime: '2026/07/26',
    rooms: [
      { id: 638, examIds: [138] },
      { id: 639, examIds: [139] },
      { id: 640, examIds: [140] },
      { id: 641, examIds: [141] },
      { id: 642, examIds: [142] },
      { id: 651, examIds: [143] },
      { id: 653, examIds: [144] },
      { id: 650, examIds: [] },
      { id: 652, examIds: [] },
    ],
    showAll: true,
    speedConfig: {
      btnArr: [
        { n: '个人挑战赛/接力赛', t: 'light', a: true },
        { n: '珠译数/数码秒记', t: 'memory', a: false },
      ],
      memorySpeedArr: defaultSpeeds().memorySpeedArr,
      lightSpeedArr: defaultSpeeds().lightSpeedArr.map(gear => ({ ...gear, value2: fixedPause })),
    },
  },
  {
    title: '第三届“Sundra超级算力杯”国际心算公开赛',
    shortTitle: 'Sundra超级算力杯',
    schoolId: 152,
    matchId: 301,
    startTime: '2026/08/15',
    rooms: [
      { id: 654, examIds: [124, 129] },
      { id: 655, examIds: [125, 130] },
      { id: 656, examIds: [126, 131] },
      { id: 657, examIds: [127, 132] },
      { id: 658, examIds: [128, 133] },
      { id: 665, examIds: [134] },
      { id: 666, examIds: [134] },
      { id: 667, examIds: [134] },
      { id: 668, examIds: [134] },
    ],
    showAll: true,
  },
]

export const vorpexBsInfo: readonly Contest[] = contests.map(contest => ({
  ...contest,
  show: false,
  time: Date.parse(`${contest.startTime.replaceAll('/', '-')}T00:00+08:00`),
}))

/** Membership of this room, which is never listed itself, opens a contest to a student. */
export const entryRoom = { roomId: 711, matchId: 300 }

/** Students of this school alone don't choose their own speed. */
export const fixedSpeedSchoolId = 144
