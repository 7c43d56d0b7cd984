/*
 * Describes two views: the explaining panel of the skill bar and a single 100 by 100 skill button.
 * The panel's box starts hidden at y -225, so its 212 pixel picture ends 13 pixels above the bar,
 * and its arrow is drawn first so that the panel lies over it. Title and text have no content here
 * and must be filled before the box is shown.
 */
import { layout } from '#stage'

/** The skill bar without its buttons: the panel that explains the one that is pressed. */
export const skillUI = layout({
  type: 'View',
  props: { width: 490, height: 100, mouseThrough: true },
  child: [
    {
      type: 'Box',
      props: { var: 'skillInfo', y: -225, visible: false },
      child: [
        { type: 'Image', props: { skin: 'img/game/castle/row3.png', x: 12, y: 127 } },
        {
          type: 'Box',
          props: { var: 'skillPanel', width: 329 },
          child: [
            { type: 'Image', props: { skin: 'img/prompt_2.png', width: 329, height: 212 } },
            {
              type: 'Label',
              props: {
                var: 'introTitle',
                x: 12,
                y: 10,
                width: 304,
                height: 31,
                fontSize: 25,
                color: '#ffffff',
                bold: true,
                align: 'center',
                valign: 'middle',
              },
            },
            {
              type: 'Label',
              props: {
                var: 'introBox',
                x: 11,
                y: 52,
                width: 308,
                height: 145,
                fontSize: 25,
                color: '#000000',
                wordWrap: true,
                leading: 1,
              },
            },
          ],
        },
      ],
    },
  ],
})

/**
 * Used for the button's view and for the layers that cover it fully, so they stay the same size.
 */
const whole = { width: 100, height: 100 } as const
/**
 * Leaves 6 pixels on each side for the frame: 6 + 88 + 6 = 100.
 */
const inFrame = { x: 6, y: 6, width: 88, height: 88 } as const

/**
 * From back to front: a white ground, the skill's picture, the frame, a dark cover and the
 * countdown. The mask cuts the cover to the outline of a keypad key's picture. The countdown is a
 * sibling of the cover, so neither the mask nor the 0.8 alpha touches its digits, and it lies
 * outside skillBox, so a new number doesn't redraw that cached bitmap. The skill's picture has no
 * skin until one is set.
 */
export const skillItemUI = layout({
  type: 'View',
  props: whole,
  child: [
    {
      type: 'Box',
      props: { var: 'skillBox', cacheAs: 'bitmap' },
      child: [
        { type: 'Label', props: { ...inFrame, bgColor: '#ffffff' } },
        { type: 'Image', props: { var: 'skillbg', ...inFrame } },
        { type: 'Image', props: { var: 'bg', ...whole, skin: 'img/game/common/bg_skill_normal.png' } },
      ],
    },
    {
      type: 'Label',
      props: { var: 'maskLabel', ...whole, bgColor: '#000000', alpha: 0.8 },
      child: [{ type: 'Image', props: { renderType: 'mask', ...whole, skin: 'img/keyboard3-btn-0.png' } }],
    },
    {
      type: 'Label',
      props: { var: 'countDown', ...whole, fontSize: 70, bold: true, align: 'center', valign: 'middle' },
    },
  ],
})
