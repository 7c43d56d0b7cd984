/*
 * Sets the eating scene in layers: the background, then the figure with the table drawn over it
 * and the food in front, then the sum and the keypad. The banner's grid keeps 70 at its left and
 * right ends, so it can widen for a long sum without distorting them.
 */
import { darkLabels } from '#shared/keypad/nodes'
import { layout } from '#stage'
import { tallKeypad, whiteSum } from './dormantNodes.ts'

const folder = 'ui/big-stomach-king'
/**
 * Pins a node to its parent's four sides.
 */
const allEdges = { left: 0, right: 0, top: 0, bottom: 0 } as const

export const bigStomachKingUI = layout({
  type: 'View',
  props: { width: 1920, height: 1080 },
  child: [
    { type: 'Image', props: { var: 'bg', skin: `${folder}/bg.jpg`, ...allEdges } },
    {
      type: 'Box',
      props: { var: 'foodBox', ...allEdges },
      child: [
        { type: 'Animation', props: { var: 'fat', source: 'anis/fat.ani', x: 778, y: 930 } },
        { type: 'Image', props: { var: 'table', skin: `${folder}/table.png` } },
        {
          type: 'Image',
          props: { var: 'rightFood', skin: `${folder}/food_right_1.png`, width: 763, height: 415 },
        },
      ],
    },
    {
      type: 'Image',
      props: { var: 'qImg', skin: `${folder}/qlabel.png`, height: 150, sizeGrid: '0,70,0,70' },
    },
    {
      type: 'Box',
      props: { var: 'qLabelBox' },
      child: [{ type: 'Label', props: { var: 'qLabel', ...whiteSum, bold: true, align: 'center' } }],
    },
    tallKeypad(2, darkLabels),
  ],
})
