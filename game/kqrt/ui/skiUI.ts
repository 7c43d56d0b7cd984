/*
 * Lays out a skiing game: a large background, one animation, a question strip, two hidden marks
 * and the tall keypad over the right side.
 */
import { darkLabels } from '#shared/keypad/nodes'
import { layout } from '#stage'
import { tallKeypad, whiteSum } from './dormantNodes.ts'

const strip = { width: 1100, height: 150 } as const

/**
 * At 5100 by 3788 the background reaches past the view on all sides, with 460 pixels to spare on
 * the left and 2720 on the right, so it can be moved without baring an edge. The zOrder keeps the
 * question above its later siblings.
 */
export const skiUI = layout({
  type: 'View',
  props: { width: 1920, height: 1080 },
  child: [
    {
      type: 'Image',
      props: { var: 'bg', skin: 'deepsea/bg.png', x: -460, y: -1050, width: 5100, height: 3788 },
    },
    {
      type: 'Animation',
      props: { var: 'skiing', source: 'skiAni/skiing.ani', x: 272, y: 589, scaleX: 1.5, scaleY: 1.5 },
    },
    {
      type: 'Box',
      props: { var: 'quesTisBox', x: 50, y: 180, ...strip, zOrder: 5 },
      child: [
        { type: 'Image', props: { var: 'quesTisImg', skin: 'deepsea/qlabel.png', ...strip } },
        { type: 'Label', props: { var: 'quesText', ...whiteSum, align: 'center', text: '1+1+1=' } },
      ],
    },
    { type: 'Image', props: { var: 'rightImg', skin: 'img/right.png', x: 440, y: 610, visible: false } },
    { type: 'Image', props: { var: 'wrongImg', skin: 'img/wrong.png', x: 469, y: 609, visible: false } },
    tallKeypad(0, darkLabels),
  ],
})
