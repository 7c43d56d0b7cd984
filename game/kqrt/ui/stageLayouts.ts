/** The synchronised stage and what stands on it; they load with the stage. */

import { key, keypadKeys } from '#shared/keypad/nodes'
import { layout, View } from '#stage'
import { restScreen } from './examUI.ts'

const screen = { width: 1920, height: 1080 } as const
const white = { font: 'SimHei', color: '#ffffff' } as const

/**
 * The view holder is a Panel at 0, 0, so it clips what reaches past the screen and is not lifted
 * as in the exam. restScreen follows the title in order to cover it, and brings the same var names
 * as in the exam.
 */
export const SyncExamStageUI = layout({
  type: 'View',
  props: screen,
  child: [
    { type: 'Panel', props: { var: 'viewNode', ...screen } },
    {
      type: 'Label',
      props: { ...white, var: 'modeNameNode', x: 176, y: 40, fontSize: 38, text: '关卡名称' },
    },
    restScreen,
  ],
})

const keyboard = 'component/keyboard/'
/**
 * A complete look that takes nothing from usualKeys, so an entry that keypadKeys needs has to be
 * written here.
 */
const stageKeys = {
  key: `${keyboard}keyboard2-btn-0.png`,
  del: `${keyboard}keyboard2-btn-1.png`,
  ok: `${keyboard}keyboard2-btn-2.png`,
  field: `${keyboard}keyboard-input.png`,
  stateNum: 1,
  labelColor: '#7a3563',
}

/**
 * The keys made by hand get their look directly and not through keypadKeys, so the entries are
 * passed under the names a key uses: skin and labelColors. They stand 180 pixels apart at 222, 402
 * and 582. The slice below relies on keypadKeys returning the point and "ok" as its last two;
 * another order there would drop the wrong keys.
 */
const lastRow = { y: 753, stateNum: 1, skin: stageKeys.key, labelColors: stageKeys.labelColor }

/** The usual keys, but for the point and "ok", which make room for the sign. */
const signedKeys = [
  ...keypadKeys(53, stageKeys, 42).slice(0, -2),
  key('keyboardBtnMinusNode', '-', { ...lastRow, x: 222 }),
  key('keyboardBtnDotNode', '.', { ...lastRow, x: 402 }),
  key('keyboardBtnOkNode', '确定', { ...lastRow, x: 582, skin: stageKeys.ok, labelColors: '#ffffff' }),
]

/**
 * The picture comes first so that the keys lie on it. The box is named keyboardNode as in the
 * other keypads, and this one adds a minus key for negative answers.
 */
export const KeyboardMindUI = layout({
  type: 'View',
  props: { width: 800, height: 972, cacheAs: 'normal' },
  child: [
    {
      type: 'Box',
      props: { var: 'keyboardNode', width: 795, height: 972 },
      child: [{ type: 'Image', props: { skin: `${keyboard}keyboard2-bg.png` } }, ...signedKeys],
    },
  ],
})

/**
 * Centring needs a width and a height on the label, so each node that spreads this gives both.
 */
const centred = { ...white, align: 'center', valign: 'middle' } as const
/**
 * One number serves as width and height, so the picture stays round.
 */
const circle = (side: number, x: number, y: number) =>
  ({ x, y, width: side, height: side, skin: 'component/count-down/round-bg.png' }) as const

/**
 * The side names two nodes: 'leftScore' gives the picture leftScoreItem and the label leftScore
 * inside it. Each panel is hidden by itself as well as through countdownBox, so both have to be
 * shown before a score is seen. textX differs per side because the number is not centred on the
 * whole picture.
 */
const scorePanel = <Side extends 'leftScore' | 'rightScore'>(
  side: Side,
  picture: number,
  x: number,
  textX: number,
) =>
  ({
    type: 'Image',
    props: {
      var: `${side}Item`,
      x,
      y: 77,
      width: 440,
      height: 145,
      visible: false,
      skin: `component/count-down/color-panpel-${picture}.png`,
    },
    child: [
      {
        type: 'Label',
        props: {
          ...centred,
          var: side,
          x: textX,
          width: 337,
          height: 145,
          fontSize: 80,
          text: '0',
        },
      },
    ],
  }) as const

/**
 * The three circles share the centre 550, 150: 400 + 150, 400 + 25 + 125 and 450 + 100 all give
 * 550. The pie runs from 120 to 420 degrees, which is 300 degrees with a gap at the bottom, and
 * the caption at y 245 stands in that gap. The inner circle covers the pie's middle and leaves a
 * ring 25 pixels wide. The circles follow the score panels, since the outer one overlaps each by
 * 40 pixels.
 */
export const CountDownUI = layout({
  type: 'View',
  props: { width: 1100, height: 300 },
  child: [
    {
      type: 'Box',
      props: { var: 'countdownBox', x: 0, y: 0, visible: false, zOrder: 99 },
      child: [
        scorePanel('leftScore', 1, 0, 56),
        scorePanel('rightScore', 2, 660, 40),
        {
          type: 'Image',
          props: { var: 'timePieBox', ...circle(300, 400, 0) },
          child: [
            {
              type: 'Image',
              props: { var: 'timePie', ...circle(250, 25, 25) },
              child: [
                {
                  type: 'Pie',
                  props: {
                    x: 125,
                    y: 125,
                    radius: 125,
                    startAngle: 120,
                    endAngle: 420,
                    fillColor: '#fece50',
                  },
                },
              ],
            },
          ],
        },
        {
          type: 'Image',
          props: { var: 'timeText', ...circle(200, 450, 50) },
          child: [
            {
              type: 'Label',
              props: { ...centred, var: 'timeNum', width: 200, height: 200, fontSize: 100, text: '10' },
            },
            { type: 'Label', props: { ...white, x: 57, y: 195, fontSize: 30, text: '倒计时' } },
          ],
        },
      ],
    },
  ],
})

const rankPictures = 'component/rank-panel/'
/**
 * Leaves var and width to the caller, because captions without a var use it too.
 */
const figure = (fontSize: number, x: number, y: number) => ({ ...white, bold: true, fontSize, x, y }) as const
const icon = (name: 'true' | 'false', x: number, y: number) =>
  ({ type: 'Image', props: { x, y, skin: `${rankPictures}${name}.png` } }) as const

/**
 * The rank, score and counts stand outside staticBox and after it, so they are drawn over the
 * row's ground and can change without touching the box. The ground starts at -294 and ends at 300,
 * so it sticks out far to the left of the row. The ring's centre and radius of 25 follow the
 * picture's 50 pixels; a new size has to change all of them.
 */
export const RankItemUI = layout({
  type: 'Dialog',
  props: { width: 300, height: 50 },
  child: [
    {
      type: 'Box',
      props: { var: 'staticBox' },
      child: [
        {
          type: 'Label',
          props: { var: 'bg', x: -294, width: 594, height: 50, bgShape: `${rankPictures}rank-bg.png` },
        },
        {
          type: 'Image',
          props: {
            var: 'headImg',
            x: 32,
            width: 50,
            height: 50,
            round: true,
            skin: `${rankPictures}defult-avator.png`,
          },
          child: [
            { type: 'Circle', props: { x: 25, y: 25, radius: 25, lineColor: '#ffffff', lineWidth: 2.5 } },
          ],
        },
        { type: 'Label', props: { ...figure(20, 89, 6), var: 'nameLabel', width: 129, height: 23 } },
        { type: 'Label', props: { ...figure(14, 90, 31), var: 'scoreLabel', text: '分数：' } },
        icon('true', 221, 6),
        icon('false', 224, 30),
      ],
    },
    { type: 'Label', props: { ...figure(18, 1, 18), var: 'rank', width: 30, height: 18, align: 'center' } },
    { type: 'Label', props: { ...figure(16, 132, 30), var: 'score' } },
    { type: 'Label', props: { ...figure(16, 249, 7), var: 'rightLabel' } },
    { type: 'Label', props: { ...figure(16, 249, 30), var: 'wrongLabel' } },
  ],
})

// The string has to equal the runtime of the sample row below, and the registration has to happen
// before a panel with that row is built.
View.regComponent('ui.component.RankItemUI', RankItemUI)

/**
 * The player's own line sits at y -24, above the dialog's top edge, so whoever places the dialog
 * must leave room there. The list is 320 wide for rows of 300, which leaves 20 pixels for the
 * scroll bar. At 50 pixels a row, its height of 864 shows about 17 rows. hLabel has no height
 * here, and it can only take drags over the area it is given.
 */
export const RankPanelUI = layout({
  type: 'Dialog',
  props: { width: 300, height: 1080, cacheAs: 'normal' },
  child: [
    {
      type: 'Box',
      props: { var: 'myrankBox', x: 31, y: -24 },
      child: [
        { type: 'Label', props: { ...figure(18, 0, 0), text: '我的排名：' } },
        { type: 'Label', props: { ...figure(18, 94, 0), var: 'myrankLabel' } },
        icon('true', 153, -1),
        { type: 'Label', props: { ...figure(18, 179, 0), var: 'rightLabel' } },
        icon('false', 214, 1),
        { type: 'Label', props: { ...figure(18, 236, 0), var: 'wrongLabel' } },
      ],
    },
    {
      type: 'Panel',
      props: {
        var: 'vPanel',
        width: 320,
        height: 864,
        vScrollBarSkin: 'comp/vscroll.png',
        mouseThrough: true,
      },
      child: [
        // It takes the drag that scrolls the list.
        { type: 'Label', props: { var: 'hLabel', x: 0, y: 0, width: 300, mouseEnabled: true } },
        // A sample row; the panel makes those of the players.
        { type: 'RankItem', props: { runtime: 'ui.component.RankItemUI', name: 'sample', visible: false } },
      ],
    },
  ],
})
