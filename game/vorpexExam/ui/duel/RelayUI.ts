/*
 * Describes the relay race as two views: a 1000 by 130 progress strip and the 3000 by 1080 board
 * that carries it. The strip has to be defined first, because the board uses its class as a
 * child's type while the module runs. UserTargetUI is imported without names, just to run its
 * module, as the strip refers to that part by strings.
 */
import { layout, View } from '#stage'
import '../UserTargetUI.ts'
import { teacherToggles } from './toggles.ts'

/**
 * Takes the bare name; the folder and the .png ending are added here.
 */
const picture = (name: string) => `img/game/relay/${name}.png`
/**
 * The centre anchor lets a pin be flipped in place: at x 25, y 30 with scaleY -1 it still fills
 * its 50 by 60 box. Both pins are centred on x 30 of the strip, one above the track and one below.
 */
const pin = { width: 50, height: 60, anchorX: 0.5, anchorY: 0.5 } as const
/**
 * At y 80 the text starts right where the track ends (50 + 30). All three captions start hidden.
 */
const caption = { visible: false, y: 80, fontSize: 30, color: '#ffffff' } as const

/**
 * The circle of radius 21 around 21,21 masks the 42 pixel picture to a disc; its coordinates are
 * relative to the picture. In the lower pin the portrait is a sibling of the flipped image, not
 * its child, or the face would stand on its head. Its y changes from 4 to 14 there, which leaves 4
 * pixels at the bottom (14 + 42 = 56 of 60) instead of at the top.
 */
const portrait = {
  type: 'Image',
  props: { skin: 'img/defult-avator.png', x: 4, y: 4, width: 42, height: 42 },
  child: [
    {
      type: 'Sprite',
      props: { renderType: 'mask' },
      child: [{ type: 'Circle', props: { x: 21, y: 21, radius: 21, fillColor: '#ffffff' } }],
    },
  ],
} as const

/** The whole track in small, from the start to the flag. */
export const RelayProgressUI = layout({
  type: 'View',
  props: { width: 1000, height: 130 },
  child: [
    {
      type: 'Box',
      props: { var: 'progressBox', width: 1000, height: 130 },
      child: [
        { type: 'Image', props: { skin: picture('dark_progress'), x: 12, y: 50, width: 976, height: 30 } },
        { type: 'Image', props: { skin: picture('finish_flag'), x: 936, y: 20 } },
        { type: 'Image', props: { skin: picture('user_target2'), ...pin, x: 30, y: 30 } },
        {
          type: 'Box',
          props: { x: 5, y: 70, width: 50, height: 60 },
          child: [
            { type: 'Image', props: { skin: picture('user_target'), ...pin, x: 25, y: 30, scaleY: -1 } },
            { ...portrait, props: { ...portrait.props, y: 14 } },
          ],
        },
        { type: 'Label', props: { ...caption, x: 80, text: '第二棒' } },
        { type: 'Label', props: { ...caption, x: 700, text: '当前排名：' } },
        { type: 'Label', props: { ...caption, x: 860, var: 'rank' } },
      ],
    },
    {
      type: 'Box',
      props: { var: 'targetBox', x: 5, y: 70 },
      child: [{ type: 'UserTarget', props: { runtime: 'ui.pkgames.UserTargetUI', visible: false } }],
    },
  ],
})
// Makes the class available under a string name, for layouts that refer to it that way. The board
// below passes the class itself.
View.regComponent('ui.pkgames.RelayProgressUI', RelayProgressUI)

/** The board of the relay race. */
export const RelayUI = layout({
  type: 'View',
  props: { width: 3000, height: 1080 },
  child: [
    {
      type: 'Box',
      props: { var: 'gameBox', width: 3000, height: 1080 },
      child: [
        { type: 'Label', props: { width: 3000, height: 1080, bgColor: '#c8553d' } },
        { type: 'Image', props: { var: 'bg', skin: 'img/bg-3.jpg', tiled: true, width: 3000, height: 1080 } },
        {
          type: 'Image',
          props: {
            var: 'finishlLine',
            skin: 'img/finishing-line.jpg',
            y: 162,
            width: 115,
            height: 821,
            visible: false,
          },
        },
      ],
    },
    teacherToggles,
    { type: RelayProgressUI, props: { var: 'startStrip', x: 1231, y: 15 } },
  ],
})
