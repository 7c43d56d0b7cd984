/*
 * Lays the desk out from back to front, and the order settles what covers what. `clearPrompt`
 * comes before the result panels and `backPrompt` after them, so the question about going back can
 * lie over a finished game, with `closeBtn` above it all. Both prompts start hidden. The
 * background's bottom edge is set to `-viewLift`, so a positive lift lets the picture run on below
 * the view.
 */
import { layout } from '#stage'
import { viewLift } from './examUI.ts'
import { resultPanels, twoStateButton } from './gameNodes.ts'

/**
 * Both prompts take their buttons from here at the same places, cancel on the left at 175 and sure
 * on the right at 554. The two names must differ between the prompts, since all four buttons are
 * members of one view.
 */
const choices = <const Sure extends string, const Cancel extends string>(sure: Sure, cancel: Cancel) =>
  [
    twoStateButton('shuduUI/btn_clear_sure.png', { var: sure, x: 554, y: 517 }),
    twoStateButton('shuduUI/btn_clear_cancel.png', { var: cancel, x: 175, y: 517 }),
  ] as const

/** The desk with the sudoku's board, its rule, and its prompts and panels. */
export const SudokuMainUI = layout({
  type: 'View',
  props: { width: 1920, height: 1080 },
  child: [
    {
      type: 'Image',
      props: {
        var: 'bg',
        skin: 'shuduUI/bg_1.jpg',
        left: 0,
        right: 0,
        top: 0,
        bottom: -viewLift,
        anchorX: 0.5,
        anchorY: 0.5,
      },
    },
    { type: 'Image', props: { var: 'sudoku', skin: 'shuduUI/bg_4x4.jpg', x: 330, y: 20 } },
    { type: 'Image', props: { var: 'usetimeStar', skin: 'shuduUI/stars_1.png', x: 50, y: 30 } },
    {
      type: 'Label',
      props: {
        var: 'usetimeLabel',
        text: '00:00',
        x: 142,
        y: 47,
        width: 200,
        height: 70,
        fontSize: 50,
        align: 'left',
      },
    },
    {
      type: 'Label',
      props: {
        var: 'tips',
        text: '要求：每一行、每一列及每一宫（红线框）\n内的四个数字都不能一样。',
        x: 1429,
        y: 803,
        width: 425,
        height: 60,
        fontSize: 20,
        color: '#6b3f25',
        bold: true,
        wordWrap: true,
        align: 'left',
      },
    },
    {
      type: 'Image',
      props: {
        var: 'clearPrompt',
        skin: 'shuduUI/prompt_1.png',
        x: 861,
        y: 179,
        anchorX: 0.5,
        visible: false,
      },
      child: choices('clearSureBtn', 'clearCancelBtn'),
    },
    ...resultPanels('shuduUI'),
    twoStateButton('shuduUI/btn_laba.png', { var: 'labaBtn', x: 1658, y: 23, scaleX: 0.6, scaleY: 0.6 }),
    {
      type: 'Image',
      props: { var: 'backPrompt', skin: 'shuduUI/prompt_2.png', x: 380, y: 179, visible: false },
      child: choices('backSureBtn', 'backCancelBtn'),
    },
    { type: 'Button', props: { var: 'closeBtn', skin: 'shuduUI/btn_abacus_close.png', x: 0, y: 0 } },
  ],
})
