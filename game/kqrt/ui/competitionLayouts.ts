/*
 * Describes three contest screens as plain node trees handed to layout: a team watch view, a duel
 * view with hearts, and a second watch view with its own picture keyboard. Small builders return
 * nodes that are spread into the trees. Where no zOrder is set, the order of children decides what
 * covers what, so moving an entry changes the picture. Coordinates inside a box count from that
 * box and not from the screen.
 */
import { darkLabels, keypadKeys, usualKeys } from '#shared/keypad/nodes'
import { layout } from '#stage'
import { screen, sheet, tallKeypad } from './dormantNodes.ts'
import { cream, marks, pageColor } from './questionNodes.ts'

const white = { font: 'SimHei', color: '#ffffff' } as const

/**
 * The type parameter keeps each name as a literal instead of widening it to string, so the tree's
 * type still tells the labels apart.
 */
const headLine = <Name extends string>(name: Name, x: number, y: number) =>
  ({ type: 'Label', props: { var: name, x, y, fontSize: 40, ...white } }) as const

/**
 * The sheet starts at y 130, so the white header labels stand above the cream ground. They follow
 * the keypad in the list because the keypad begins at x 1172 (1920 - 748) and the label at 1301
 * lies over it.
 */
export const teamWatchUI = layout({
  type: 'View',
  props: screen,
  child: [
    sheet(cream),
    tallKeypad(0, darkLabels),
    {
      type: 'Label',
      props: { var: 'titleLabel', top: 50, left: 120, text: '团队挑战赛', fontSize: 38, ...white },
    },
    headLine('rankLabel', 428, 46),
    headLine('playerNameLabel1', 705, 46),
    headLine('playerNameLabel2', 976, 45),
    headLine('playerNameLabel3', 1301, 42),
    {
      type: 'Box',
      props: { var: 'questionBox', x: 59, y: 181, width: 1069, height: 852 },
      child: [{ type: 'Label', props: { var: 'quesLabel', x: 476, y: 334, fontSize: 50 } }],
    },
  ],
})

/**
 * Carries only a name and no var, so a heart is looked up inside heartBox.
 */
const heart = (number: number, x: number) =>
  ({ type: 'Image', props: { name: `love_${number}`, x, skin: 'img/love_1.png' } }) as const

/**
 * The question box must come before the two page-coloured strips, which hide whatever leaves it
 * upwards or to the left: the left strip ends at x 270, just where the box begins. The right mark
 * lands at 663, 696 on the screen (270 + 393, 9 + 687). The hidden nextNode comes last so that it
 * covers everything once shown.
 */
export const pkUI = layout({
  type: 'View',
  props: screen,
  child: [
    sheet(cream),
    {
      type: 'Box',
      props: { var: 'questionBox', x: 270, y: 9, width: 894, height: 1064 },
      child: [
        {
          type: 'Label',
          props: { var: 'tipsText', text: '提示', fontSize: 50, font: 'SimHei', color: '#333333' },
        },
        ...marks({ x: 393, y: 687 }, { x: 421, y: 686 }),
      ],
    },
    // The sum leaves under these two.
    { type: 'Box', props: { left: 0, right: 0, height: 130, bgColor: pageColor } },
    { type: 'Box', props: { width: 270, height: 1082, bgColor: pageColor } },
    tallKeypad(0, darkLabels),
    {
      type: 'Box',
      props: { var: 'playerInfo', x: 1171, y: 41, height: 77 },
      child: [
        {
          type: 'Label',
          props: { var: 'integralLabel', x: 330, y: 6, text: '积分：0', fontSize: 60, ...white },
        },
        {
          type: 'Box',
          props: { var: 'heartBox', x: 0, width: 282, height: 77 },
          child: [heart(1, 0), heart(2, 101), heart(3, 200)],
        },
      ],
    },
    { type: 'Box', props: { var: 'playerHeadImgBox', x: 30, y: 120, width: 220, height: 937 } },
    {
      type: 'Label',
      props: { var: 'countTimeText', x: 67, y: 30, text: '10秒', fontSize: 50, visible: false },
    },
    {
      type: 'Box',
      props: { var: 'nextNode', left: 0, right: 0, height: 1080, bgColor: cream, visible: false },
    },
  ],
})

/**
 * The spread comes first, so these five entries replace the usual ones and the rest of the look is
 * kept.
 */
const darkKeys = {
  ...usualKeys,
  key: 'ui/keyboard-key-bg.png',
  del: 'ui/keyboard-key-bg-del.png',
  ok: 'ui/keyboard-key-bg-ok.png',
  field: 'ui/input-txet.png',
  stateNum: 1,
}

/**
 * The waiting box shares its place with quesBox and follows it, so it covers the question while
 * visible. The keyboard is built here on a picture, so unlike tallKeypad it offers no keyboardBg
 * label to paint. rank_1 needs its zOrder of 3 to stay above later siblings, and the marks with 50
 * stay above that.
 */
export const watchPKTemplateUI = layout({
  type: 'View',
  props: screen,
  child: [
    { type: 'Image', props: { var: 'bg', skin: 'ui/pk-match-bg.jpg', visible: false } },
    { type: 'Panel', props: { var: 'quesBox', x: 689, y: 387 } },
    {
      type: 'Box',
      props: { var: 'waitTIpsBox', x: 689, y: 387, width: 392, height: 326 },
      child: [
        { type: 'Animation', props: { var: 'waitAni', x: 18, source: 'anis/wait_next_ques.ani' } },
        {
          type: 'Label',
          props: { text: '下一题马上开始', y: 261, centerX: 0, fontSize: 55, bold: true, ...white },
        },
      ],
    },
    { type: 'Box', props: { var: 'rankBG', bgColor: '#0A1224A0' } },
    { type: 'Box', props: { var: 'rankBox' } },
    { type: 'Box', props: { var: 'rankTemplate' } },
    {
      type: 'Label',
      props: {
        var: 'rank_1',
        x: 74,
        y: 823,
        fontSize: 35,
        ...white,
        leading: 8,
        padding: '12,20,12,20',
        bgColor: '#0A1224E8',
        zOrder: 3,
      },
    },
    {
      type: 'Box',
      props: { var: 'keyboardNode', x: 1144, y: 73, width: 748, height: 900 },
      child: [
        { type: 'Image', props: { skin: 'ui/keyboard-bg.png', width: 748, height: 900 } },
        ...keypadKeys(10, darkKeys, 20),
      ],
    },
    ...marks({ x: 653, y: 686 }, { x: 681, y: 685 }),
    {
      type: 'Image',
      props: { var: 'btnKeyboard', skin: 'ui/keyboard-icon.png', x: 691, y: 695, visible: false },
    },
  ],
})
