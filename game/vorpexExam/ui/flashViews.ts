/*
 * Describes three question views from parts shared with the other questions: the keypad, the
 * answer nodes, the disturbing box and the division keys. The number nodes carry no text here, so
 * they are filled while a question runs. Groups that come as several nodes are spread into the
 * child list, and the argument moves them to where the view has room. In the double view, the
 * halves and the answer boxes start hidden, so its two stages are shown one after the other by the
 * code that drives it.
 */
import { layout } from '#stage'
import {
  answerNodes,
  disturbBox,
  divisibilityKeys,
  hiddenTitle,
  keypad,
  rootSample,
  screen,
} from './questionNodes.ts'

/** Flashed numbers, and then the keypad. */
export const lightUI = layout({
  type: 'View',
  props: screen,
  child: [
    hiddenTitle('闪电算'),
    rootSample,
    disturbBox,
    { type: 'Label', props: { var: 'questionLabelNode', fontSize: 300, align: 'center' } },
    keypad,
    ...divisibilityKeys({ centerX: 0, y: 348 }),
    ...answerNodes(),
  ],
})

/** Numbers to remember, and then the keypad. */
export const memoryUI = layout({
  type: 'View',
  props: screen,
  child: [
    disturbBox,
    { type: 'Text', props: { var: 'questionTextNode', y: 280, fontSize: 300, leading: 20, align: 'center' } },
    keypad,
    ...answerNodes(),
  ],
})

/**
 * The same k is used for a side's half and for its answer box, so the figure seen with a question
 * comes back beside its answer.
 */
const mascot = (k: 1 | 2) => ({ skin: `img/double-cal/mascot-${k}.png`, width: 329, height: 329 })

/**
 * One side of the question stage. The label covers y 400 to 600 and the mascot stands at the
 * bottom from 980 - 329 = 651, so they don't meet. The box gets no x here, so the halves have to
 * be set apart before both are shown. Side keeps the var names, such as leftBox and leftLabel,
 * exact in the type.
 */
const half = <Side extends string>(side: Side, k: 1 | 2) =>
  ({
    type: 'Box',
    props: { var: `${side}Box`, y: 50, width: 910, height: 980, visible: false },
    child: [
      { type: 'Image', props: { ...mascot(k), centerX: 0, bottom: 0 } },
      {
        type: 'Label',
        props: {
          var: `${side}Label`,
          left: 0,
          right: 0,
          y: 400,
          height: 200,
          fontSize: 160,
          align: 'center',
          valign: 'middle',
        },
      },
    ],
  }) as const

/**
 * One side's row in the answer stage, as high as its mascot, 329. From left to right come the
 * mascot, the arrow at 345 and the button at 440, which ends at the box's edge (440 + 630 = 1070).
 * Centred, the button starts at (329 - 140) / 2 = 94.5, just below the question's 90 pixels. The
 * names 'arrow' and 'answer' are the same on both sides and can be found within a box, while the
 * vars tell the sides apart. With y 200 and 607 the rows are 78 apart.
 */
const answerBox = <Side extends string>(side: Side, k: 1 | 2, y: number) =>
  ({
    type: 'Box',
    props: {
      var: `${side}AnswerBox`,
      name: `${side}AnswerBox`,
      x: 50,
      y,
      width: 1070,
      height: 329,
      visible: false,
    },
    child: [
      { type: 'Image', props: mascot(k) },
      {
        type: 'Image',
        props: { var: `${side}Arrow`, name: 'arrow', skin: 'img/double-cal/arrow.png', x: 345, centerY: 0 },
      },
      {
        type: 'Button',
        props: {
          var: `${side}Answer`,
          name: 'answer',
          x: 440,
          centerY: 0,
          width: 630,
          height: 140,
          skin: 'img/btn-speed-bg.png',
          stateNum: 2,
          sizeGrid: '30,30,30,30',
          labelSize: 70,
          labelAlign: 'left',
          labelPadding: '0,30,0,30',
          labelBold: true,
          labelColors: '#824d36,#824d36,#286999',
        },
      },
      {
        type: 'Label',
        props: {
          var: `${side}Question`,
          x: 440,
          width: 630,
          height: 90,
          fontSize: 80,
          align: 'center',
          valign: 'middle',
        },
      },
    ],
  }) as const

/** Two questions side by side, and then a box for each answer. */
export const doubleCalUI = layout({
  type: 'View',
  props: screen,
  child: [
    { type: 'Label', props: { var: 'questionLabelNode', fontSize: 300, visible: false } },
    half('left', 1),
    half('right', 2),
    { type: 'Sprite', props: { var: 'dottedLine', alpha: 0.5, visible: false } },
    answerBox('left', 1, 200),
    answerBox('right', 2, 607),
    keypad,
    ...divisibilityKeys({ right: 200, y: 376 }),
    ...answerNodes({ centerX: 0, y: 100 }),
  ],
})
