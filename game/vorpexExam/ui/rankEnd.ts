/*
 * Lays out the final ranking as a scrolling panel, with a heading for the points and two buttons
 * to the right of the list. The row is a layout of its own, registered under a name by which the
 * panel's hidden sample row refers to it. In a row the order of the children matters: the plate
 * comes first, then the frame for the own row, so that texts and pictures stand on top of both.
 */
import { layout, View } from '#stage'

/**
 * Gives no size or place; the title and the points heading add theirs directly, the row labels
 * through inRow.
 */
const text = { font: 'SimHei', bold: true, color: '#ffffff', valign: 'middle' } as const
/**
 * With y 8 and height 60 the text's middle is at 38, about half of the row's 77. Columns must also
 * fit the heading outside the panel: the points' middle is 32 + 878 + 65 = 975, and the heading's
 * is 904 + 70 = 974.
 */
const inRow = { ...text, y: 8, height: 60, fontSize: 40 } as const
/**
 * Shared by both buttons, which differ in name, place, label and visibility. The sizeGrid keeps
 * borders of 30 from being stretched. At a height of 108 the upper button ends at 998, which
 * leaves 22 before the lower one at 1020.
 */
const button = {
  width: 360,
  height: 108,
  skin: 'img/btn-primary.png',
  sizeGrid: '30,30,30,30',
  stateNum: 2,
  labelFont: 'SimHei',
  labelSize: 50,
  labelBold: true,
  labelColors: '#823838,#823838,#ffffff',
} as const

/**
 * Used in a row and above the list. Its middle, 20 + 18 = 38, matches that of inRow's labels, so
 * icon and time stand on one line; the time starts at 42, 6 after the icon's edge.
 */
const clockIcon = {
  type: 'Image',
  props: { skin: 'img/clock-icon.png', y: 20, width: 36, height: 36 },
} as const

/** One player in the ranking at the end. */
export const RankEndItemUI = layout({
  type: 'Dialog',
  props: { width: 1029, height: 77, cacheAs: 'bitmap' },
  child: [
    { type: 'Image', props: { skin: 'img/pk/bg-line.png', width: 1029, height: 77 } },
    {
      type: 'Sprite',
      props: { var: 'ownFrame', visible: false },
      child: [
        {
          type: 'Poly',
          props: {
            points: '24,3,1020,3,1025,9,1009,69,1003,74,6,74,4,69,17,8',
            fillColor: '#3a86e0',
            lineColor: '#ffcf4a',
            lineWidth: 6,
          },
        },
      ],
    },
    { type: 'Label', props: { ...inRow, var: 'rank', x: 24, width: 90, fontSize: 50, align: 'center' } },
    { type: 'Image', props: { var: 'rankImg', x: 34, y: 3, width: 70, height: 70 } },
    {
      type: 'Image',
      props: { var: 'headImg', x: 124, y: 8, width: 60, height: 60 },
      child: [{ type: 'Circle', props: { x: 30, y: 30, radius: 29, lineColor: '#ffffff', lineWidth: 2 } }],
    },
    { type: 'Label', props: { ...inRow, var: 'nameLabel', x: 200, width: 260 } },
    { type: 'Image', props: { skin: 'img/true.png', x: 470, y: 23, width: 36, height: 31 } },
    { type: 'Label', props: { ...inRow, var: 'rightLabel', x: 514, width: 70, fontSize: 36 } },
    { type: 'Image', props: { skin: 'img/false.png', x: 590, y: 24, width: 30, height: 28 } },
    { type: 'Label', props: { ...inRow, var: 'wrongLabel', x: 628, width: 60, fontSize: 36 } },
    {
      type: 'Box',
      props: { var: 'timeBox', x: 690 },
      child: [
        clockIcon,
        { type: 'Label', props: { ...inRow, var: 'timeLabel', x: 42, width: 136, fontSize: 30 } },
      ],
    },
    { type: 'Label', props: { var: 'line', x: 872, y: 16, width: 3, height: 45, bgColor: '#ffffff66' } },
    {
      type: 'Label',
      props: { ...inRow, var: 'score', x: 878, width: 130, align: 'center', color: '#ffcf4a' },
    },
  ],
})

// The name has to equal the runtime of the sample row in rankEndUI, letter for letter. Registering
// at load, ahead of that layout, means the name is known before a ranking can be created. The
// row's width of 1029 is also the panel's, so change both together.
View.regComponent('ui.components.RankEndItemUI', RankEndItemUI)

/** The ranking at the end of a round. */
export const rankEndUI = layout({
  type: 'Dialog',
  props: { width: 1700, height: 1150, mouseThrough: true },
  child: [
    {
      type: 'Image',
      props: { skin: 'img/pk/bg-rank.png', sizeGrid: '150,60,60,60', width: 1092, height: 1150 },
      child: [
        {
          type: 'Label',
          props: {
            ...text,
            text: '排行榜',
            x: 206,
            y: 14,
            width: 680,
            height: 104,
            fontSize: 64,
            align: 'center',
          },
        },
      ],
    },
    {
      type: 'Label',
      props: {
        ...text,
        text: '总分',
        x: 904,
        y: 86,
        width: 140,
        height: 36,
        fontSize: 30,
        color: '#ffcf4a',
        var: 'scoreLabel',
        align: 'center',
      },
    },
    {
      type: 'Panel',
      props: { var: 'pList', x: 32, y: 126, width: 1029, height: 1005, vScrollBarSkin: 'comp/vscroll.png' },
      child: [{ type: 'RankEndItem', props: { runtime: 'ui.components.RankEndItemUI', visible: false } }],
    },
    {
      type: 'Box',
      props: { var: 'timeBox', x: 60, y: 76, visible: false },
      child: [
        clockIcon,
        { type: 'Label', props: { ...inRow, var: 'timeLabel', x: 42, width: 200, fontSize: 30 } },
      ],
    },
    {
      type: 'Button',
      props: { ...button, var: 'resultBtn', x: 1225, y: 890, label: '答题详情', visible: false },
    },
    { type: 'Button', props: { ...button, var: 'sureBtn', x: 1225, y: 1020, label: '确定' } },
  ],
})
