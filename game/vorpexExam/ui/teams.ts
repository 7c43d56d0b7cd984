import { layout } from '#stage'
import { LeftOverflowUI, LeftRowUI, PlayerCardUI, RightOverflowUI, RightRowUI } from './players.ts'

const bandGrid = '16,53,22,40'
const groupName = {
  var: 'groupName',
  height: 62,
  width: 485,
  font: 'SimHei',
  fontSize: 55,
  color: '#ffffff',
  stroke: 4,
  valign: 'middle',
} as const

const cardsAt = (...places: number[]) => places.map(x => ({ type: PlayerCardUI, props: { x } }))

/** Four rows, and the one that takes the last one's place when the team is larger. */
const rowsAt = (Row: typeof LeftRowUI, Overflow: typeof LeftOverflowUI, ...places: number[]) => [
  ...places.slice(0, 4).map(y => ({ type: Row, props: { y } })),
  { type: Overflow, props: { y: places[4] } },
]

/** The upper team of two: cards from left to right, then the rows. */
const UpperTeamUI = layout({
  type: 'View',
  props: { height: 328 },
  child: [
    {
      type: 'Image',
      props: { var: 'bg', skin: 'img/bg-btn.png', sizeGrid: bandGrid, y: 70, width: 2932, height: 258 },
    },
    { type: 'Box', props: { var: 'mainBox', x: 15, y: 94 }, child: cardsAt(0, 241, 482, 722, 963, 1204) },
    {
      type: 'Box',
      props: { var: 'extraBox', x: 1459, y: 82 },
      child: rowsAt(LeftRowUI, LeftOverflowUI, 0, 61, 122, 183, 183),
    },
    { type: 'Label', props: { ...groupName, x: 1034, align: 'right' } },
  ],
})

/** The lower team of two: cards from right to left, then the rows. */
const LowerTeamUI = layout({
  type: 'View',
  props: { height: 328 },
  child: [
    {
      type: 'Image',
      props: {
        var: 'bg',
        ...{ skin: 'img/bg2-btn.png', sizeGrid: bandGrid, x: -969, y: 70, width: 2728, height: 258 },
      },
    },
    { type: 'Box', props: { var: 'mainBox', x: 306, y: 94 }, child: cardsAt(1204, 963, 722, 482, 241, 0) },
    {
      type: 'Box',
      props: { var: 'extraBox', y: 80 },
      child: rowsAt(RightRowUI, RightOverflowUI, 2, 63, 125, 184, 186),
    },
    { type: 'Label', props: { ...groupName, x: 233, align: 'left' } },
  ],
})

/** A room of two teams. */
export const UserList2UI = layout({
  type: 'View',
  props: { width: 1920, height: 1080 },
  child: [
    { type: UpperTeamUI, props: { var: 'group1', x: 265, y: 94 } },
    { type: LowerTeamUI, props: { var: 'group2', x: -105, y: 611 } },
    { type: 'Image', props: { skin: 'img/classpk/classpk-icon.png', centerX: 0, centerY: 5 } },
  ],
})

/** One team of a room with three or more. */
export const GroupItemUI = layout({
  type: 'Dialog',
  props: { width: 1035, height: 328 },
  child: [
    {
      type: 'Image',
      props: { var: 'bg', skin: 'img/bg2-btn.png', sizeGrid: bandGrid, y: 70, width: 1033, height: 258 },
    },
    { type: 'Box', props: { var: 'mainBox', x: 306, y: 94 }, child: cardsAt(482, 241, 0) },
    {
      type: 'Box',
      props: { var: 'extraBox', y: 80 },
      child: rowsAt(RightRowUI, RightOverflowUI, 5, 63, 125, 184, 184),
    },
    { type: 'Label', props: { ...groupName, x: 233, align: 'left' } },
  ],
})

/** A room of three or more teams; their cards stand in the panel. */
export const UserList3UI = layout({
  type: 'View',
  props: { width: 1035, height: 800, mouseThrough: true },
  child: [
    { type: 'Panel', props: { var: 'vPanel', width: 1036, height: 467, vScrollBarSkin: 'comp/vscroll.png' } },
  ],
})

/** The parts that all of a room's teams have. */
export type TeamUI = Pick<InstanceType<typeof GroupItemUI>, 'bg' | 'mainBox' | 'extraBox' | 'groupName'>
