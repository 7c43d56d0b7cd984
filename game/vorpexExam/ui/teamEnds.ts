/*
 * Describes the result screens that close a contest: one for two teams, and ranking lists for the
 * boat race and the castle game, each with a layout for its rows. Small builders turn a name and a
 * place into a node, and shared props are spread first so that later keys override them. Each row
 * layout is registered under a string, which the list's panel then names as the runtime of its one
 * hidden row. Columns are placed by hand, so a row, its headings and its neighbours have to be
 * changed together.
 */
import { layout, View } from '#stage'

/**
 * The base of most texts here; it sets no size or place, which the nodes add after spreading it.
 */
const text = { font: 'SimHei', bold: true, color: '#ffffff', valign: 'middle' } as const
const centred = { ...text, align: 'center' } as const
/**
 * Centres a text in a row of 77: 8 above, 60 for the text and 9 below.
 */
const inRow = { ...text, y: 8, height: 60, fontSize: 40 } as const

/**
 * Builds both closing buttons at the same centred place, with the result button hidden. Shown
 * together without being moved, they would cover each other. The `var` names are fixed, so a
 * layout can take one pair.
 */
function buttons(screenWidth: number, width: number, y: number) {
  const look = {
    x: (screenWidth - width) / 2,
    y,
    width,
    height: 80,
    skin: 'img/btn-primary.png',
    sizeGrid: '30,30,30,30',
    stateNum: 2,
    labelFont: 'SimHei',
    labelSize: 42,
    labelBold: true,
    labelColors: '#823838,#823838,#ffffff',
  }
  // `as const` keeps the types and `var` names as literals instead of widening them to string.
  return {
    result: { type: 'Button', props: { ...look, var: 'resultBtn', label: '答题详情', visible: false } },
    sure: { type: 'Button', props: { ...look, var: 'sureBtn', label: '确定' } },
  } as const
}

// Two teams

export const teamLooks = [
  { bgColor: '#2196F3', borderColor: '#031f7a' },
  { bgColor: '#F44336', borderColor: '#690700' },
] as const

/** The top of each row of honours. */
const rows = [490, 625, 760] as const

/** An honour with its holder; on the right everything is mirrored. */
function glory<Name extends string>(name: Name, title: string, y: number) {
  // The name is also the switch for the side: "gloryL1" goes left in the first team's colours, and
  // whatever lacks that beginning goes right. Renaming an honour can therefore move it.
  const isLeft = name.startsWith('gloryL')
  // Mirrors a span within the box of 290. The title's at(90, 180) covers 90 to 270 on the left; on
  // the right x is 290 - 90 - 180 = 20, so it covers 20 to 200.
  const at = (x: number, width: number) => ({ x: isLeft ? x : 290 - x - width, width })
  const align = isLeft ? 'left' : 'right'
  // Corner pairs of the mask that cuts the background. The slanted side faces the middle of the
  // screen: its lower corner draws in from 290 to 265 on the left, and from 0 to 25 on the right.
  const points = isLeft ? '0,0,290,0,265,104,0,104' : '0,0,290,0,290,104,25,104'
  // Both sides keep a margin of 50, as 1074 - 734 - 290 = 50. The inner nodes repeat in all six
  // honours, so they carry a `name` and are looked up within their box, while the box alone has a
  // `var`. The texts and pictures are siblings of the background, not its children, so the mask
  // leaves them whole.
  return {
    type: 'Box',
    props: { var: name, x: isLeft ? 50 : 734, y, width: 290, height: 104 },
    child: [
      {
        type: 'Label',
        props: { name: 'bg', width: 290, height: 104, bgColor: teamLooks[isLeft ? 0 : 1].bgColor },
        child: [
          {
            type: 'Sprite',
            props: { renderType: 'mask' },
            child: [{ type: 'Poly', props: { points, fillColor: '#ffffff' } }],
          },
        ],
      },
      {
        type: 'Label',
        props: {
          ...text,
          ...at(90, 180),
          y: 10,
          height: 42,
          fontSize: 32,
          color: '#ffe58a',
          align,
          text: title,
        },
      },
      { type: 'Image', props: { ...at(86, 40), y: 55, height: 40, skin: 'img/classpk/trophy.png' } },
      { type: 'Image', props: { name: 'headImg', ...at(16, 60), y: 22, height: 60 } },
      {
        type: 'Label',
        props: {
          name: 'nameLabel',
          ...text,
          ...at(130, 130),
          y: 57,
          height: 36,
          fontSize: 20,
          stroke: 2,
          strokeColor: '#9f8888',
          align,
        },
      },
    ],
  } as const
}

/**
 * The side comes from the end of the name here, not from its beginning as in `glory`: "scoreLeft"
 * takes the first team's look, and a name without "Left" at its end takes the second's.
 */
function value<Name extends string>(name: Name, y: number, fontSize: number, text: string) {
  const isLeft = name.endsWith('Left')
  // Leaves 22 above and below in a row of 104, and a gap of 8 to the honour: 340 + 8 = 348 on the
  // left, 602 + 124 + 8 = 734 on the right.
  const place = { x: isLeft ? 348 : 602, y: y + 22, width: 124, height: 60 }
  // The font size is a parameter because the times are long: nine half-width characters need about
  // 153 at size 34 but 90 at size 20, and the field is 124 wide.
  return {
    type: 'Label',
    props: { ...centred, ...place, ...teamLooks[isLeft ? 0 : 1], var: name, fontSize, text },
  } as const
}

/**
 * Fills the gap between the two values exactly: 348 + 124 = 472, and 472 + 130 = 602.
 */
const heading = { ...centred, x: 472, width: 130, height: 104, fontSize: 34, color: '#ffcf4a' } as const
/**
 * The two scores stand 25 to either side of the panel's centre at 537: one ends at 512, the other
 * starts at 562.
 */
const teamScore = { ...centred, width: 300, height: 120, fontSize: 50, text: '0' } as const
/**
 * The score in the first speech is a label laid over the tabs in its text, so these numbers belong
 * together. A width of 180 fits eleven characters of 16, which puts the tabs on the second line;
 * with a leading of 12 that line's middle is at 28 + 8 = 36, the middle of the score label too.
 */
const speech = {
  font: 'SimHei',
  fontSize: 16,
  color: '#333333',
  x: 10,
  y: 24,
  width: 180,
  wordWrap: true,
  leading: 12,
} as const
const twoTeamButtons = buttons(1074, 206, 920)

/** The outcome of a round of two teams, with three honours for each. */
export const rankEnd2UI = layout({
  type: 'Dialog',
  props: { width: 1074, height: 1030, mouseThrough: true },
  child: [
    { type: 'Image', props: { var: 'victoryImg', skin: 'img/pk/victory.png', width: 1074, height: 420 } },
    {
      type: 'Image',
      props: { var: 'defeatedImg', skin: 'img/pk/defeated.png', width: 1074, height: 420, visible: false },
    },
    {
      type: 'Image',
      props: {
        var: 'scorePanel',
        skin: 'img/scorePanel.png',
        x: 537,
        y: 340,
        width: 700,
        height: 120,
        anchorX: 0.5,
      },
    },
    { type: 'Label', props: { ...teamScore, var: 'teamScoreLeft', x: 212, y: 340 } },
    { type: 'Label', props: { ...teamScore, var: 'teamScoreRight', x: 562, y: 340 } },
    { type: 'Label', props: { ...heading, y: rows[0], text: '得分' } },
    { type: 'Label', props: { ...heading, y: rows[1], text: '正确率' } },
    { type: 'Label', props: { ...heading, y: rows[2], text: '用时', var: 'totalTimeLabel' } },
    glory('gloryL1', '金牌小擂主', rows[0]),
    glory('gloryL2', '精准小专家', rows[1]),
    glory('gloryL3', '极速小先锋', rows[2]),
    glory('gloryR1', '金牌小擂主', rows[0]),
    glory('gloryR2', '精准小专家', rows[1]),
    glory('gloryR3', '极速小先锋', rows[2]),
    value('scoreLeft', rows[0], 34, '0'),
    value('scoreRight', rows[0], 34, '0'),
    value('accuracyLeft', rows[1], 34, '100%'),
    value('accuracyRight', rows[1], 34, '100%'),
    value('totalTimeLeft', rows[2], 20, '00:00.000'),
    value('totalTimeRight', rows[2], 20, '00:00.000'),
    {
      type: 'Box',
      // As far out as a screen of 4:3 has room for.
      props: { var: 'dialogBox', x: -226, y: 560, scaleX: 1.35, scaleY: 1.35 },
      child: [
        {
          type: 'Sprite',
          props: { x: 72, y: 316, scaleY: 0.2, alpha: 0.4 },
          child: [{ type: 'Circle', props: { radius: 55, fillColor: '#000000' } }],
        },
        { type: 'Image', props: { skin: 'img/defult-avator2.png', y: 124, width: 154, height: 196 } },
        {
          type: 'Box',
          props: { var: 'dialogs', x: 40, y: 124, width: 200, height: 124, anchorX: 0.2, anchorY: 1 },
          child: [
            {
              type: 'Image',
              props: { skin: 'img/bg_dialog.png', x: 200, width: 200, height: 124, scaleX: -1 },
            },
            {
              type: 'Label',
              props: {
                ...speech,
                var: 'dialog1',
                align: 'right',
                text: '小朋友，你为团队贡献了\t\t\t\t分哦，再接再厉！',
              },
              child: [
                {
                  type: 'Label',
                  props: {
                    ...centred,
                    name: 'score',
                    y: 22,
                    width: 52,
                    height: 28,
                    fontSize: 22,
                    color: '#2196F3',
                  },
                },
              ],
            },
            {
              type: 'Label',
              props: {
                ...speech,
                var: 'dialog2',
                visible: false,
                text: '这次没发挥好？没关系，下次一定行！加油！',
              },
            },
            {
              type: 'Label',
              props: {
                ...speech,
                var: 'dialog3',
                y: 36,
                fontSize: 24,
                align: 'center',
                visible: false,
                text: '胜利属于我们！',
              },
            },
          ],
        },
      ],
    },
    twoTeamButtons.result,
    twoTeamButtons.sure,
  ],
})

// Lists

const board = (width: number) =>
  ({
    type: 'Image',
    props: { skin: 'img/pk/bg-rank.png', sizeGrid: '150,60,60,60', width, height: 1150 },
    child: [
      { type: 'Label', props: { ...centred, text: '排行榜', y: 14, width, height: 104, fontSize: 64 } },
    ],
  }) as const

/**
 * Both rankings give their panel the same `var`; the place and size differ and are added by each.
 */
const list = { var: 'pList', vScrollBarSkin: 'comp/vscroll.png' } as const
/**
 * The whole row is cached as one picture, so scrolling need not draw each of its nodes again.
 */
const row = { width: 1200, height: 77, cacheAs: 'bitmap' } as const
const strip = { type: 'Image', props: { skin: 'img/pk/bg-line.png', width: 1200, height: 77 } } as const
/**
 * Shares its middle, x 69, with the medal (24 + 45 and 34 + 35), so the number and the medal
 * occupy the same spot and would overlap if both were shown.
 */
const rank = {
  type: 'Label',
  props: { ...inRow, var: 'rank', x: 24, width: 90, fontSize: 50, align: 'center' },
} as const
const medal = { type: 'Image', props: { var: 'rankImg', x: 34, y: 3, width: 70, height: 70 } } as const
/**
 * The y centres the mark on the row: 23 + 15.5 is half of 77. The cross has another height and so
 * another y.
 */
const tick = (x: number) =>
  ({ type: 'Image', props: { skin: 'img/true.png', x, y: 23, width: 36, height: 31 } }) as const
const cross = (x: number) =>
  ({ type: 'Image', props: { skin: 'img/false.png', x, y: 24, width: 30, height: 28 } }) as const
/**
 * The castle row narrows its wrong count to 70, so that it ends at 1030, before the dividing line
 * at 1036.
 */
const counted = { ...inRow, width: 85, fontSize: 36 } as const
/**
 * Used in the boat race's rows and once more on the board itself. It has no x or y, so it lies at
 * its parent's origin until it is placed.
 */
const timeBox = {
  type: 'Box',
  props: { var: 'timeBox', visible: false },
  child: [
    { type: 'Image', props: { skin: 'img/clock-icon.png', y: 20, width: 36, height: 36 } },
    { type: 'Label', props: { ...inRow, var: 'timeLabel', x: 42, width: 136, fontSize: 30 } },
  ],
} as const

/** One team in the ranking at the end of a boat race. */
export const RankEnd3ItemUI = layout({
  type: 'Dialog',
  props: row,
  child: [
    strip,
    rank,
    medal,
    {
      type: 'Label',
      props: { ...inRow, var: 'nameLabel', x: 140, width: 260, fontSize: 45, align: 'center' },
    },
    { type: 'Label', props: { ...inRow, var: 'scoreLabel', x: 460, text: '分数：' } },
    { type: 'Label', props: { ...inRow, var: 'score', x: 580, width: 190, color: '#ffcf4a' } },
    tick(820),
    { type: 'Label', props: { ...counted, var: 'rightLabel', x: 866 } },
    cross(1010),
    { type: 'Label', props: { ...counted, var: 'wrongLabel', x: 1050 } },
    timeBox,
  ],
})
// The string must equal the `runtime` in the panel of the list below.
View.regComponent('ui.components.RankEnd3ItemUI', RankEnd3ItemUI)

/**
 * Starts at 1040, just under the panel, which ends at 140 + 896 = 1036.
 */
const boatButtons = buttons(1274, 258, 1040)

/** The ranking of the teams at the end of a boat race. */
export const rankEnd3UI = layout({
  type: 'Dialog',
  props: { width: 1274, height: 1150, mouseThrough: true },
  child: [
    board(1274),
    {
      type: 'Panel',
      props: { ...list, x: 37, y: 140, width: 1200, height: 896 },
      child: [{ type: 'RankEnd3Item', props: { runtime: 'ui.components.RankEnd3ItemUI', visible: false } }],
    },
    timeBox,
    boatButtons.result,
    boatButtons.sure,
  ],
})

/**
 * The order of children is the order of drawing: dark track, coloured bar, then the figure on top.
 * The bar has no width here and has to be given one; 151 covers the track. The figure ends 8 short
 * of the right edge.
 */
const share = <Name extends string>(name: Name, x: number, bgColor: string) =>
  ({
    type: 'Box',
    props: { var: name, x, y: 19, width: 151, height: 38 },
    child: [
      { type: 'Label', props: { width: 151, height: 38, bgColor: '#03193a' } },
      { type: 'Label', props: { name: 'progress', height: 38, bgColor } },
      {
        type: 'Label',
        props: { ...text, name: 'value', width: 143, height: 38, fontSize: 22, align: 'right' },
      },
    ],
  }) as const

/** One defender in the ranking at the end of a castle game. */
export const RankEndCastleItemUI = layout({
  type: 'Dialog',
  props: row,
  child: [
    strip,
    rank,
    medal,
    {
      type: 'Box',
      props: { var: 'headBox', x: 128, y: 8, width: 60, height: 60 },
      child: [{ type: 'Image', props: { var: 'headImg', centerX: 0, centerY: 0, width: 60, height: 60 } }],
    },
    { type: 'Label', props: { ...inRow, var: 'nameLabel', x: 208, width: 220 } },
    share('damageBox', 436, '#f33d19'),
    share('controlBox', 606, '#3279de'),
    tick(786),
    { type: 'Label', props: { ...counted, var: 'rightLabel', x: 830 } },
    cross(922),
    { type: 'Label', props: { ...counted, var: 'wrongLabel', x: 960, width: 70 } },
    { type: 'Label', props: { var: 'line', x: 1036, y: 16, width: 3, height: 45, bgColor: '#ffffff66' } },
    {
      type: 'Label',
      props: { ...inRow, var: 'score', x: 1044, width: 130, align: 'center', color: '#ffcf4a' },
    },
  ],
})
View.regComponent('ui.components.RankEndCastleItemUI', RankEndCastleItemUI)

/**
 * `middle` counts in the row's own coordinates, because the headings' box and the panel both start
 * at x 112. The damage bar runs from 436 for 151, so its heading is centred at 511; the score runs
 * from 1044 for 130, hence 1109. A column moved in the row must be moved here too.
 */
const column = (text: string, middle: number) =>
  ({
    type: 'Label',
    props: { ...centred, text, x: middle - 70, width: 140, height: 44, fontSize: 32, color: '#ffcf4a' },
  }) as const

const castleButtons = buttons(1424, 247, 1040)
/**
 * Borrows the look and size of the sure button, including its `var` and label, which each tab must
 * override. The tabs mirror each other: 60 from the left, and 1424 - 1117 - 247 = 60 from the
 * right.
 */
const tab = { ...castleButtons.sure.props, y: 60, visible: false } as const

/** The ranking at the end of a castle game, with each defender's share of the fight. */
export const rankEndCastleUI = layout({
  type: 'Dialog',
  props: { width: 1424, height: 1150, mouseThrough: true },
  child: [
    board(1424),
    { type: 'Button', props: { ...tab, var: 'btn_contribution', x: 60, label: '贡献榜' } },
    { type: 'Button', props: { ...tab, var: 'btn_answer', x: 1117, label: '答题榜' } },
    {
      type: 'Box',
      props: { var: 'contributionLabel', x: 112, y: 146 },
      child: [
        column('姓名', 250),
        column('输出', 511),
        column('控制', 681),
        column('对题数', 830),
        column('错题数', 960),
        column('总分', 1109),
      ],
    },
    {
      type: 'Panel',
      props: { ...list, x: 112, y: 198, width: 1253, height: 833 },
      child: [
        {
          type: 'RankEndCastleItem',
          props: { runtime: 'ui.components.RankEndCastleItemUI', visible: false },
        },
      ],
    },
    castleButtons.result,
    castleButtons.sure,
  ],
})
