/*
 * Lays out two calculation views. The double one pairs a flashing box with an answer box for each
 * side, both built from a side's name and number, and adds one keypad for the two answers. The
 * table view leaves `tableList` empty for rows added later.
 */
import { layout } from '#stage'
import { screen, tallKeypad } from './dormantNodes.ts'
import { againButton, hiddenTitle, marks, nextPanel, plainButton } from './questionNodes.ts'

/**
 * The side picks the picture file, 1 for left and 2 for right.
 */
const mascot = (side: number, x: number, y: number) =>
  ({
    type: 'Image',
    props: { skin: `img/double-cal/mascot-${side}.png`, x, y, width: 329, height: 329 },
  }) as const

/**
 * The label is 930 wide from -10, so it overhangs the 910 box by 10 on both sides and its text
 * stays centred. No x is given here.
 */
const flashBox = <Side extends string>(side: Side, number: number) =>
  ({
    type: 'Box',
    props: { var: `${side}Box`, width: 910, height: 980, centerY: 0 },
    child: [
      mascot(number, 290, 560),
      {
        type: 'Label',
        props: {
          var: `${side}Label`,
          x: -10,
          y: 260,
          width: 930,
          height: 200,
          font: 'SimHei',
          fontSize: 160,
          color: '#ffffff',
          align: 'center',
          valign: 'middle',
        },
      },
    ],
  }) as const

/**
 * The arrow starts visible for number 1 alone, so the left answer is marked first. `result` and
 * `answer` are names used in both boxes; search from the right box.
 */
const answerBox = <Side extends string>(side: Side, number: number, y: number) =>
  ({
    type: 'Box',
    props: { var: `${side}AnswerBox`, x: 50, y, width: 1060, height: 329 },
    child: [
      mascot(number, 0, 0),
      {
        type: 'Image',
        props: {
          var: `${side}Arrow`,
          name: 'arrow',
          skin: 'img/double-cal/arrow.png',
          x: 335,
          y: 135,
          visible: number === 1,
        },
      },
      { type: 'Label', props: { name: 'result', visible: false } },
      {
        type: 'Button',
        props: {
          var: `${side}Answer`,
          name: 'answer',
          x: 425,
          y: 95,
          width: 630,
          height: 140,
          skin: 'img/btn-speed-bg.png',
          stateNum: 2,
          sizeGrid: '40,40,40,40',
          labelSize: 80,
          labelFont: 'SimHei',
          labelColors: '#3A2313',
          labelPadding: '0,30,0,30',
          labelAlign: 'left',
        },
      },
    ],
  }) as const

/**
 * The answer boxes are 329 high at 200 and 607, which leaves 78 between them.
 */
export const doubleCalUI = layout({
  type: 'View',
  props: screen,
  child: [
    flashBox('left', 1),
    flashBox('right', 2),
    { type: 'Box', props: { var: 'dottedLine', width: 2, height: 2154 } },
    answerBox('left', 1, 200),
    answerBox('right', 2, 607),
    tallKeypad(),
    againButton(),
    ...marks({ x: 640, y: 440 }, { x: 668, y: 440 }),
    nextPanel,
    { type: 'Label', props: { var: 'questionLabelNode', visible: false } },
    hiddenTitle('一脑双算'),
  ],
})

/**
 * Its width is added in `tableUI` through a copy of the node and its props.
 */
const finish = plainButton('nextTable', '完成', { x: 0, y: 992 })

/**
 * The border follows the list to lie over its edges, and ignores the mouse so that taps reach the
 * cells beneath.
 */
export const tableUI = layout({
  type: 'View',
  props: screen,
  child: [
    tallKeypad(2),
    {
      type: 'Box',
      props: { var: 'tableBox' },
      child: [
        { type: 'Box', props: { var: 'tableList' } },
        {
          type: 'Image',
          props: {
            var: 'tableBorder',
            skin: 'ui/table_top_border.png',
            sizeGrid: '20,20,20,20',
            mouseEnabled: false,
          },
        },
      ],
    },
    { ...finish, props: { ...finish.props, width: 200 } },
    nextPanel,
    hiddenTitle('表格思维题'),
  ],
})
