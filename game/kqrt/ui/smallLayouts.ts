/*
 * Holds five full-screen layouts, from a fish scene with a template to two views that are nothing
 * but a size. Repeated things appear once as a sample, whose inner nodes have names instead of
 * vars, so that each copy can be searched for its own parts.
 */
import { layout } from '#stage'

const screen = { width: 1920, height: 1080 } as const

/**
 * The template's anchor is its middle, so x and y mean the centre and the scale of 0.8 works
 * around it. The sum comes after fish and bubble to stay readable over both. The clip has three
 * rows at 750 milliseconds each, so one round takes 2.25 seconds.
 */
export const FindFriendUI = layout({
  type: 'View',
  props: screen,
  child: [
    {
      type: 'Image',
      props: { var: 'bg', name: 'bg', x: 0, y: 0, ...screen, skin: 'ui/find-friend/bg_2.jpg' },
    },
    {
      type: 'Button',
      props: {
        var: 'labaBtn',
        x: 1773,
        y: 63,
        skin: 'ui/find-friend/btn_lata.png',
        stateNum: 2,
        scaleX: 0.6,
        scaleY: 0.6,
      },
    },
    {
      type: 'Box',
      props: {
        var: 'fishTemplate',
        name: 'fishTemplate',
        x: 713,
        y: 511,
        scaleX: 0.8,
        scaleY: 0.8,
        anchorX: 0.5,
        anchorY: 0.5,
      },
      child: [
        {
          type: 'Clip',
          props: {
            name: 'fish',
            x: 73,
            y: 96,
            width: 293,
            height: 202,
            skin: 'ui/find-friend/clip_fish_1.png',
            clipY: 3,
            interval: 750,
            autoPlay: true,
          },
        },
        { type: 'Image', props: { name: 'bubble', x: 6, y: 6, skin: 'ui/find-friend/bubble_0.png' } },
        {
          type: 'Label',
          props: {
            name: 'num',
            x: 0,
            y: 0,
            width: 391,
            height: 135,
            text: '99+99+99=',
            font: 'SimHei',
            fontSize: 65,
            color: '#252064',
            align: 'center',
            valign: 'middle',
          },
        },
      ],
    },
  ],
})

/**
 * iconCell is a hidden sample, so a copy has to be made visible. gridContainer comes last and
 * draws its cells over the background.
 */
export const honeycombGridUI = layout({
  type: 'View',
  props: screen,
  child: [
    { type: 'Image', props: { var: 'bg', x: 0, y: 0, skin: 'ui/bg-1.png' } },
    {
      type: 'Image',
      props: { var: 'iconCell', x: 597, y: 264, skin: 'ui/honeycomb-icon.png', visible: false },
      child: [
        {
          type: 'Label',
          props: {
            name: 'text',
            x: 60,
            y: 60,
            width: 180,
            height: 140,
            text: 'label',
            fontSize: 60,
            align: 'center',
            valign: 'middle',
          },
        },
      ],
    },
    { type: 'Box', props: { var: 'gridContainer' } },
  ],
})

/**
 * The bar starts full at 1, where the exam's starts empty at 0. The cream ground is hidden and has
 * no var.
 */
export const linkUI = layout({
  type: 'View',
  props: screen,
  child: [
    {
      type: 'Panel',
      props: { visible: false, left: 0, right: 0, top: 0, bottom: 0 },
      child: [{ type: 'Rect', props: { ...screen, fillColor: '#fdf8f2' } }],
    },
    {
      type: 'ProgressBar',
      props: { var: 'progressBar', x: 627, y: 35, width: 990, height: 30, skin: 'ui/progress.png', value: 1 },
    },
  ],
})

/**
 * These two name no nodes, so their content has to be added by the code that uses them.
 */
export const matchUI = layout({ type: 'View', props: screen })
export const SyncWatchUI = layout({ type: 'View', props: screen })
