/*
 * Lays out a homework's progress as two segments side by side on a pale ground, each a green bar
 * with an outlined text over it. Each text follows its bar in the child list, so it is drawn on
 * top.
 */
import { layout } from '#stage'

/**
 * The second segment starts at x 350, exactly where the first ends, so a change of width must move
 * it and its text too.
 */
const bar = { y: 0, width: 350, height: 60, bgColor: '#1eff00' } as const
const progress = {
  y: 0,
  height: 60,
  align: 'left',
  valign: 'middle',
  text: '看心算(1/20)',
  font: 'SimHei',
  fontSize: 35,
  color: '#ffffff',
  stroke: 2,
  strokeColor: '#000000',
} as const

/** How far a homework has come, part by part. */
export const HwProgressUI = layout({
  type: 'Dialog',
  props: { width: 1200, height: 60 },
  child: [
    {
      type: 'Label',
      props: { var: 'bg', left: 0, right: 0, top: 0, bottom: 0, bgColor: '#fff4dd' },
      child: [
        { type: 'Label', props: { ...bar, x: 0 } },
        { type: 'Label', props: { ...progress, x: 16 } },
        { type: 'Label', props: { ...bar, x: 350, borderColor: '#cccccc' } },
        { type: 'Label', props: { ...progress, x: 365 } },
      ],
    },
  ],
})
