/*
 * Sets out a full-screen podium picture, three medals and one player's details. The player's nodes
 * have a name but no var, so they are looked up as children, not read as members of the dialog. A
 * mask of radius 80 cuts the 160 wide portrait to a circle.
 */
import { layout } from '#stage'

/**
 * Each label adds its own place; only the wider ones are centred.
 */
const text = { font: 'SimHei', fontSize: 36, color: '#ffffff' } as const
/**
 * The place picks the picture: medal(2, 560, 300) shows rank-2.png. The first medal's middle, 900
 * + 60, is 960, the same as the portrait's.
 */
const medal = (place: number, x: number, y: number) =>
  ({
    type: 'Image',
    props: { skin: `img/classpk/rank-${place}.png`, x, y, width: 120, height: 120 },
  }) as const

/** A podium with the winner of a round. No screen shows it so far. */
export const overDialogUI = layout({
  type: 'Dialog',
  props: { width: 1920, height: 1080 },
  child: [
    { type: 'Image', props: { skin: 'img/classpk/score-rank-bg.jpg', width: 1920, height: 1080 } },
    medal(1, 900, 180),
    medal(2, 560, 300),
    medal(3, 1240, 340),
    {
      type: 'Image',
      props: { name: 'headImg', skin: 'img/defult-avator.png', x: 880, y: 320, width: 160, height: 160 },
      child: [
        {
          type: 'Sprite',
          props: { renderType: 'mask' },
          child: [{ type: 'Circle', props: { x: 80, y: 80, radius: 80, fillColor: '#ffffff' } }],
        },
      ],
    },
    { type: 'Label', props: { ...text, name: 'nameLabel', x: 810, y: 500, width: 300, align: 'center' } },
    {
      type: 'Label',
      props: { ...text, name: 'score', x: 810, y: 550, width: 300, align: 'center', text: '积分:0' },
    },
    { type: 'Image', props: { skin: 'img/true.png', x: 850, y: 608 } },
    { type: 'Label', props: { ...text, name: 'rightLabel', x: 882, y: 600, text: '0' } },
    { type: 'Image', props: { skin: 'img/false.png', x: 980, y: 610 } },
    { type: 'Label', props: { ...text, name: 'wrongLabel', x: 1008, y: 600, text: '0' } },
  ],
})
