/*
 * Describes the party scene as plain nodes that `layout` turns into a view; the panels and sound
 * button come from shared builders, given this game's own skins.
 */
import { layout } from '#stage'
import { resultPanels, twoStateButton } from './gameNodes.ts'

/**
 * The stars carry neither `var` nor `name`, so one is reached through `starBox` by its place: 0, 1
 * or 2.
 */
const star = (x: number) => ({ type: 'Image', props: { skin: 'BBTui/star.png', x } }) as const

/** The party room in which the gift boxes stand. */
export const FindLollipopUI = layout({
  type: 'View',
  props: { width: 1920, height: 1080 },
  child: [
    {
      type: 'Image',
      props: { var: 'bg', skin: 'BBTui/bg_1.jpg', x: 960, y: 540, anchorX: 0.5, anchorY: 0.5 },
    },
    {
      type: 'ProgressBar',
      props: {
        var: 'progressBar',
        skin: 'BBTui/progress.png',
        sizeGrid: '0,15,0,15',
        centerX: 0,
        y: 40,
        width: 900,
        value: 1,
      },
    },
    { type: 'Box', props: { var: 'starBox', centerX: 0, y: 80 }, child: [0, 110, 220].map(star) },
    ...resultPanels('BBTui'),
    twoStateButton('BBTui/btn_laba.png', { var: 'labaBtn', right: 30, y: 23, scaleX: 0.6, scaleY: 0.6 }),
    { type: 'Button', props: { var: 'closeBtn', skin: 'BBTui/btn_close.png' } },
  ],
})
