import { layout, View } from '#stage'
import { named } from './named.ts'
import {
  LeftOverflowUI,
  LeftRowUI,
  type OverflowRowUI,
  PlayerCardUI,
  RightOverflowUI,
  RightRowUI,
} from './players.ts'

const bandGrid = '16,53,22,40'
const groupName = {
  ...named('groupName'),
  height: 62,
  width: 485,
  font: 'SimHei',
  fontSize: 55,
  color: '#ffffff',
  stroke: 4,
  valign: 'middle',
} as const

const redName = { ...groupName, x: 233, align: 'left', text: '红队', strokeColor: '#F44336' } as const

const cardsAt = (places: number[], lastName: string) =>
  places.map((x, i) => ({ type: PlayerCardUI, props: { x, name: i === places.length - 1 ? lastName : '' } }))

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
      props: { ...named('bg'), skin: 'img/bg-btn.png', sizeGrid: bandGrid, y: 70, width: 2932, height: 258 },
    },
    {
      type: 'Box',
      props: { ...named('mainBox'), x: 15, y: 94 },
      child: cardsAt([0, 241, 482, 722, 963, 1204], 'box1w6'),
    },
    {
      type: 'Box',
      props: { ...named('extraBox'), x: 1459, y: 82, cacheAs: 'bitmap' },
      child: rowsAt(LeftRowUI, LeftOverflowUI, 0, 61, 122, 183, 183),
    },
    { type: 'Label', props: { ...groupName, x: 1034, align: 'right', text: '蓝队', strokeColor: '#2196F3' } },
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
        ...named('bg'),
        skin: 'img/bg2-btn.png',
        sizeGrid: bandGrid,
        x: -969,
        y: 70,
        width: 2728,
        height: 258,
      },
    },
    {
      type: 'Box',
      props: { ...named('mainBox'), x: 306, y: 94 },
      child: cardsAt([1204, 963, 722, 482, 241, 0], 'box2w6'),
    },
    {
      type: 'Box',
      props: { ...named('extraBox'), y: 80, cacheAs: 'bitmap' },
      child: rowsAt(RightRowUI, RightOverflowUI, 2, 63, 125, 184, 186),
    },
    { type: 'Label', props: redName },
  ],
})

const TwoTeamsUI = layout({
  type: 'View',
  props: { width: 1920, height: 1080, mouseThrough: true },
  child: [
    { type: UpperTeamUI, props: { ...named('group1'), x: 265, y: 94 } },
    { type: LowerTeamUI, props: { ...named('group2'), x: -105, y: 611 } },
    { type: 'Image', props: { skin: 'img/classpk/classpk-icon.png', centerX: 0, centerY: 5 } },
  ],
})

/** A room of two teams. */
export class UserList2UI extends TwoTeamsUI {
  readonly groupName1 = this.group1.groupName
  readonly groupName2 = this.group2.groupName
  /** The last cards, and the counts of those who have no place of their own. */
  readonly box1w6 = this.group1.mainBox.children[5]
  readonly box2w6 = this.group2.mainBox.children[5]
  readonly readyLabel = (this.group1.extraBox.children[4] as OverflowRowUI).readyLabel
  readonly readyLabel2 = (this.group2.extraBox.children[4] as OverflowRowUI).readyLabel
}

/** A team card's rows end short of its cards. */
class ShortRowUI extends RightRowUI {
  constructor() {
    super()
    this.bg.width = 292
  }
}

class ShortOverflowUI extends RightOverflowUI {
  constructor() {
    super()
    this.bg.width = 292
  }
}

/** The last one has no ready badge. */
class LastShortRowUI extends ShortRowUI {
  constructor() {
    super()
    this.readyLabel.removeSelf()
  }

  override destroy(): void {
    this.readyLabel.destroy()
    super.destroy()
  }
}

/** One team of a room with three or more. */
export const GroupItemUI = layout({
  type: 'Dialog',
  props: { width: 1035, height: 328 },
  child: [
    {
      type: 'Box',
      props: { ...named('groups'), width: 1035, height: 328 },
      child: [
        {
          type: 'Image',
          props: {
            ...named('bg'),
            skin: 'img/bg2-btn.png',
            sizeGrid: bandGrid,
            y: 70,
            width: 1033,
            height: 258,
          },
        },
        {
          type: 'Box',
          props: { ...named('mainBox'), x: 306, y: 94 },
          child: cardsAt([482, 241, 0], 'box2w6'),
        },
        {
          type: 'Box',
          props: { ...named('extraBox'), y: 80 },
          child: [
            ...[5, 63, 125].map(y => ({ type: ShortRowUI, props: { y } })),
            { type: LastShortRowUI, props: { y: 184 } },
            { type: ShortOverflowUI, props: { y: 184 } },
          ],
        },
        { type: 'Label', props: redName },
      ],
    },
  ],
})

View.regComponent('ui.components.GroupItemUI', GroupItemUI)

/** A room of three or more teams; their cards stand in the panel. */
export const UserList3UI = layout({
  type: 'View',
  props: { width: 1035, height: 800, mouseThrough: true, mouseEnabled: true },
  child: [
    {
      type: 'Panel',
      props: { var: 'vPanel', width: 1036, height: 467, vScrollBarSkin: 'comp/vscroll.png' },
      child: [{ type: 'GroupItem', props: { runtime: 'ui.components.GroupItemUI', visible: false } }],
    },
  ],
})

/** The parts that all of a room's teams have. */
export type TeamUI = Pick<InstanceType<typeof GroupItemUI>, 'bg' | 'mainBox' | 'extraBox' | 'groupName'>
