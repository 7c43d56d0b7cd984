/*
 * Builds the whole scene as one tree, with the play parts first and the win and lose boxes later,
 * so that the boxes lie over the question and the slots. Parts with a `var` are members of the
 * view, while slots, answers and result buttons bear just a `name`. `btn_replay` stands in both
 * result images, so it has to be looked up from the panel it belongs to. `btn_next` starts hidden.
 */
import { layout } from '#stage'
import { timeLabels, twoStateButton } from './gameNodes.ts'

/**
 * The type parameter keeps the literal name, so `love1` stays a distinct member for `layout` and
 * does not widen to string.
 */
const heart = <const Name extends string>(name: Name, x: number) =>
  ({ type: 'Image', props: { var: name, skin: 'gameui/love_1.png', x, width: 61, height: 61 } }) as const
/**
 * All four slots share one name; what tells them apart is their order in `ansImgBox`. They stand
 * 412 apart, so the second is at 324 + 412 = 736 on the stage.
 */
const slot = (x: number) => ({ type: 'Image', props: { name: 'ansImg', skin: 'gameui/ans.png', x } }) as const
/**
 * Child k stands in the column of slot k, so the two lists must keep the same order and length.
 * The steps are not quite even: the labels start at 339, 764, 1178 and 1595 on the stage, against
 * 324, 736, 1148 and 1560 for the slots.
 */
const answer = (x: number) => ({ type: 'Label', props: { name: 'aLabel', x, fontSize: 50 } }) as const
/**
 * Typed as a pair because a bare array would widen to `string[]` and lose its length. Both result
 * panels pass it on.
 */
const times: [string, string] = ['time', 'record']

/** The scene of the honeycomb game: a question's banner, answer slots, hearts and the result panels. */
export const GameViewUI = layout({
  type: 'View',
  props: { name: 'view', width: 1920, height: 1080, mouseThrough: true },
  child: [
    {
      type: 'Box',
      props: { var: 'loveBox', x: 1560, y: 38, width: 297, height: 93, visible: false },
      child: [heart('love1', 67), heart('love2', 137), heart('love3', 207)],
    },
    { type: 'Image', props: { var: 'qImg', skin: 'gameui/qlabel.png', sizeGrid: '40,40,40,40' } },
    {
      type: 'Panel',
      props: { var: 'qLabelBox', x: -227, y: 280, width: 2148, height: 100 },
      child: [
        { type: 'Label', props: { var: 'qLabel', width: 2000, fontSize: 100, bold: true, align: 'center' } },
      ],
    },
    { type: 'Box', props: { var: 'ansImgBox', x: 324, y: 928 }, child: [0, 412, 824, 1236].map(slot) },
    {
      type: 'Box',
      props: { var: 'ansBox', x: 323, y: 821, visible: false, mouseEnabled: false },
      child: [16, 441, 855, 1272].map(answer),
    },
    { type: 'Image', props: { var: 'vertical', skin: 'gameui/vertical.png', x: -212, y: 422 } },
    { type: 'Label', props: { var: 'verLabel', x: 333, y: 461, fontSize: 100, bold: true, align: 'right' } },
    { type: 'Button', props: { var: 'sAgain', skin: 'gameui/again.png', x: 1378, y: 20 } },
    { type: 'Label', props: { var: 'indexLabel', x: 1625, fontSize: 45, visible: false } },
    {
      type: 'Box',
      props: { var: 'winBox', width: 967, height: 939, centerX: 0 },
      child: [
        {
          type: 'Image',
          props: {
            var: 'win_1',
            skin: 'gameui/win_1.png',
            x: 483,
            y: 470,
            width: 1500,
            height: 1500,
            anchorX: 0.5,
            anchorY: 0.5,
          },
        },
        {
          type: 'Image',
          props: { var: 'win', skin: 'gameui/win.png', x: 33, y: 20, width: 900, height: 900 },
          child: [
            ...timeLabels(220, 440, times),
            twoStateButton('gameui/btn_next.png', { name: 'btn_next', x: 620, y: 710, visible: false }),
            twoStateButton('gameui/btn_back.png', {
              name: 'btn_back',
              x: 220,
              y: 720,
              scaleX: 0.78,
              scaleY: 0.78,
            }),
            twoStateButton('gameui/btn_replay.png', { name: 'btn_replay', x: 450, y: 710 }),
          ],
        },
      ],
    },
    {
      type: 'Box',
      props: { var: 'loseBox', centerX: 0 },
      child: [
        { type: 'Image', props: { var: 'lose_1', skin: 'gameui/lose_1.png', width: 680, height: 1000 } },
        {
          type: 'Image',
          props: { var: 'lose', skin: 'gameui/lose.png', width: 680, height: 900 },
          child: [
            ...timeLabels(110, 470, times),
            twoStateButton('gameui/btn_replay.png', { name: 'btn_replay', x: 225, y: 730 }),
          ],
        },
      ],
    },
    { type: 'Button', props: { var: 'closeBtn', skin: 'gameui/btn_close.png', top: 37, left: 123 } },
  ],
})
