/*
 * Lays out a board of nine holes in two shapes, wide and 4:3, and the hammer with its blow. Both
 * boards are made by `hole` from one shared list of parts and use the same member names, so the
 * same code can address either. Inside a hole the parts are found by name.
 */
import { layout } from '#stage'
import { twoStateButton } from './gameNodes.ts'

/**
 * The props are spread after `skin`, so a `skin` among them would replace the one made from the
 * file name.
 */
const picture = <const Props extends object>(file: string, props: Props) =>
  ({ type: 'Image', props: { skin: `ui/hitmole/${file}`, ...props } }) as const

/** Only the mole takes taps, also through what lies before it. */
const holeParts = [
  picture('soil_2.png', { x: 53, y: 133, mouseEnabled: false }),
  picture('mouse_hit_2.png', { name: 'hit', x: 45, y: 35, mouseEnabled: false }),
  picture('mouse_normal_2.png', { name: 'normal', x: 65, y: 35, width: 130, height: 170 }),
  picture('soil_1.png', { x: -3, y: 170, mouseEnabled: false }),
  picture('score_2.png', { name: 'scoreImg', x: 83, y: -30, mouseEnabled: false }),
  {
    ...picture('black-board-1.png', {
      name: 'blackboard',
      x: -60,
      y: 85,
      width: 180,
      height: 145,
      mouseEnabled: false,
    }),
    child: [
      {
        type: 'Label',
        props: {
          name: 'label',
          width: 180,
          height: 144,
          fontSize: 60,
          bold: true,
          color: '#ffffff',
          align: 'center',
          valign: 'middle',
        },
      },
    ],
  },
] as const

/**
 * Every hole refers to the same `holeParts`, so a change there reaches all nine on both boards.
 * The index becomes part of the member's type, as in `item3`.
 */
const hole = <Index extends number>(index: Index, x: number, y: number, scale = 1) =>
  ({
    type: 'Box',
    props: { var: `item${index}`, x, y, scaleX: scale, scaleY: scale, mouseThrough: true },
    child: holeParts,
  }) as const

/**
 * The order of the calls is the drawing order, so where holes overlap, the later one lies in
 * front.
 */
export const HitmoleUI = layout({
  type: 'View',
  props: { width: 1920, height: 1080 },
  child: [
    picture('bg_2.jpg', { var: 'bg', x: 0, y: 0, width: 1920, height: 1080 }),
    picture('black-board-0.png', { var: 'beadBox', x: 35, y: 120, width: 612, height: 262 }),
    hole(0, 1383, 354),
    hole(1, 743, 95),
    hole(2, 1187, 127),
    hole(3, 959, 354),
    hole(4, 1260, 626),
    hole(5, 532, 372),
    hole(6, 837, 654),
    hole(7, 128, 422),
    hole(8, 434, 655),
    twoStateButton('ui/find-friend/btn_lata.png', { var: 'labaBtn', scaleX: 0.6, scaleY: 0.6 }),
  ],
})

/**
 * Has `bg`, `beadBox` and `item0` to `item8` like the wide board, but no `labaBtn`; code that
 * serves both must allow for that. At 0.8 the mole's 130 by 170 picture shows as 104 by 136.
 */
export const Hitmole4x3UI = layout({
  type: 'View',
  props: { width: 1440, height: 1080 },
  child: [
    picture('bg_3.jpg', { var: 'bg', x: 0, y: 0, width: 1441, height: 1080 }),
    picture('black-board-0.png', { var: 'beadBox', x: 33, y: 101, width: 476, height: 290 }),
    hole(0, 582, 192, 0.8),
    hole(1, 940, 194, 0.8),
    hole(2, 1073, 417, 0.8),
    hole(3, 746, 464, 0.8),
    hole(4, 1077, 666, 0.8),
    hole(5, 416, 465, 0.8),
    hole(6, 696, 725, 0.8),
    hole(7, 81, 475, 0.8),
    hole(8, 294, 706, 0.8),
  ],
})

/**
 * A single keyframe at frame 0: the value holds for the whole animation.
 */
const from = (value: number) => [{ index: 0, value }]
/**
 * Drops from 50 to 10 degrees in one frame, returns by frame 5 and rests to frame 15. At 24 frames
 * a second that is about 42 ms down, 167 ms back and 625 ms in all.
 */
const swing = [
  { index: 0, value: 50, tween: true },
  { index: 1, value: 10, tween: true },
  { index: 5, value: 50 },
  { index: 15, value: 50 },
]

/**
 * `target` must equal the picture's `compId`. The keyframes replace the resting pose, pivot
 * included: x goes from 123 to 175 and pivotX from 63 to 213.
 */
export const HammerUI = layout({
  type: 'View',
  props: { width: 230, height: 230 },
  child: [{ ...picture('hammer_1.png', { x: 123, y: 9, rotation: 45, pivotX: 63, pivotY: 48 }), compId: 1 }],
  animations: [
    {
      name: 'hit',
      frameRate: 24,
      action: 0,
      nodes: [
        {
          target: 1,
          keyframes: {
            x: from(175),
            y: from(159),
            pivotX: from(213),
            pivotY: from(124),
            scaleX: from(0.9),
            scaleY: from(0.9),
            rotation: swing,
          },
        },
      ],
    },
  ],
})
