/*
 * Lays out the questions that turn beads into numbers and numbers into beads, built mostly from
 * the shared nodes of questionNodes. The two layouts for reading beads carry the keypad, while the
 * two for drawing them carry the check button instead. The row of boards has no answer nodes; it
 * takes the marks and the next panel directly. The choice layout is only passed on, so that users
 * find all of them in one place.
 */
import { checkButton } from '#shared/abacus/checkButton'
import { layout } from '#stage'
import { answerNodes, disturbBox, hiddenTitle, keypad, marks, nextPanel, screen } from './questionNodes.ts'

export { digitChoiceBeadUI } from '#shared/abacus/digitChoiceBeadUI'

/** Beads to read, beside the keypad. */
export const beadToDigitUI = layout({
  type: 'View',
  props: screen,
  child: [hiddenTitle('数珠互译（看影像写数字）'), disturbBox, keypad, ...answerNodes()],
})

/** Beads and numbers in one column, beside the keypad. */
export const beadAddDigitUI = layout({
  type: 'View',
  props: screen,
  child: [
    hiddenTitle('数珠互译（影像加数字）'),
    {
      type: 'Sprite',
      props: { var: 'questionNode' },
      child: [
        { type: 'Text', props: { var: 'questionTextNode', fontSize: 100, leading: 20, align: 'right' } },
      ],
    },
    keypad,
    ...answerNodes({ x: 575, y: 100 }),
  ],
})

/** A number above an empty board. */
export const digitDrawBeadUI = layout({
  type: 'View',
  props: screen,
  child: [
    hiddenTitle('数珠互译（看数字画影像）'),
    disturbBox,
    // Without it the board drowns in a wall of digits.
    {
      type: 'Image',
      props: {
        var: 'boardGround',
        skin: 'img/bg-qlabel.png',
        sizeGrid: '30,30,30,30',
        alpha: 0.9,
        visible: false,
      },
    },
    { type: 'Text', props: { var: 'questionTextNode', y: 172, fontSize: 200, align: 'center' } },
    checkButton,
    ...answerNodes({ centerX: 0, y: 120 }),
  ],
})

/**
 * Both arrows start hidden and overhang their edge of the screen by 10. The scale makes each about
 * 127 by 337, so that is the area they cover above the row. The row itself is drawn at 0.8 from y
 * 180 in a window 1080 high, which leaves room for (1080 - 180) / 0.8 = 1125 of its own units.
 */
const arrow = {
  width: 106,
  height: 281,
  scaleX: 1.2,
  scaleY: 1.2,
  centerY: 0,
  stateNum: 1,
  visible: false,
} as const

/** A row of boards, one for each running total. */
export const formsDrawBeadUI = layout({
  type: 'View',
  props: screen,
  child: [
    hiddenTitle('画珠练习'),
    {
      type: 'Panel',
      props: { var: 'rowWindow', height: 1080 },
      child: [{ type: 'Sprite', props: { var: 'contentNode', y: 180, scaleX: 0.8, scaleY: 0.8 } }],
    },
    { type: 'Button', props: { ...arrow, var: 'btnLeft', name: 'left', skin: 'img/btn_left.png', x: -10 } },
    {
      type: 'Button',
      props: { ...arrow, var: 'btnRight', name: 'right', skin: 'img/btn_right.png', right: -10 },
    },
    checkButton,
    ...marks,
    nextPanel,
  ],
})
