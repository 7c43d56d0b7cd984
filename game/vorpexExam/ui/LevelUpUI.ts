/*
 * Lays out the band for a student's rise in title and the points counter that stands in it. The
 * counter is a layout of its own, placed hidden in scoreBox, while the level bar with its titles
 * fills barBox below. Both boxes are anchored at their middle, so their y is a centre: the
 * counter's box, 85 high at scale 1.3, covers about 11 to 121, and the bar's box 135.5 to 238.5 of
 * the 250 high band. Enlarging either one soon makes them overlap.
 */
import { layout } from '#stage'
import { named } from './named.ts'
import { pill } from './shapes.ts'

/**
 * It holds neither size nor colour, so each label that spreads it brings its own.
 */
const font = { font: 'SimHei', bold: true, valign: 'middle' } as const

/**
 * One place of the counter. The places run from score7 at x 83 on the left to score1 at x 208 on
 * the right, so the number in a name counts from the units upwards. They stand 20 or 21 apart at a
 * width of 20, and the last ends at 228, just before the arrow at 229. The hidden labels for the
 * whole score and the added points spread it as well; their own width, colour and text win because
 * they come after the spread.
 */
const digit = { ...font, width: 20, height: 40, fontSize: 40, color: '#ffffff', text: '0' } as const

/** A counter of seven digits, with the points that are on their way to it. */
export const myScoreUI = layout({
  type: 'Dialog',
  props: { width: 350, height: 88 },
  child: [
    {
      type: 'Image',
      props: { skin: 'img/classpk/score-lv-0.png', sizeGrid: '0,77,0,109', width: 260, height: 88 },
      child: [
        {
          type: 'Label',
          props: { ...digit, ...named('score'), visible: false, x: 83, y: 25, width: 147, text: '0000000' },
        },
        {
          type: 'Label',
          props: {
            ...digit,
            ...named('scoreAdd'),
            visible: false,
            x: 270,
            y: 25,
            width: 81,
            color: '#00ff47',
            text: '+62',
          },
        },
        { type: 'Label', props: { ...digit, ...named('score7'), x: 83, y: 25 } },
        { type: 'Label', props: { ...digit, ...named('score6'), x: 104, y: 25 } },
        { type: 'Label', props: { ...digit, ...named('score5'), x: 125, y: 25 } },
        { type: 'Label', props: { ...digit, ...named('score4'), x: 146, y: 25 } },
        { type: 'Label', props: { ...digit, ...named('score3'), x: 166, y: 25 } },
        { type: 'Label', props: { ...digit, ...named('score2'), x: 187, y: 25 } },
        { type: 'Label', props: { ...digit, ...named('score1'), x: 208, y: 25 } },
        { type: 'Image', props: { ...named('upImg'), skin: 'img/up.png', x: 229, y: 18 } },
      ],
    },
  ],
})

/**
 * The title's label, its outline and its mask share this size, so they have to change together or
 * the mask would no longer fit the label. The scale of 0.9 sits on the label and takes its
 * children along, which makes the tag about 125 by 41 in the band.
 */
const tag = { width: 139, height: 46 } as const

/** The band that shows a student's way from title to title. */
export const LevelUpUI = layout({
  type: 'Dialog',
  props: { width: 1920, height: 250, anchorX: 0.5, anchorY: 0.5 },
  child: [
    {
      type: 'Label',
      props: { ...named('bg'), left: 0, right: 0, height: 250, bgColor: '#000000', alpha: 0.7 },
    },
    {
      type: 'Box',
      props: { var: 'barBox', anchorX: 0.5, anchorY: 0.5, centerX: 0, y: 187, width: 833, height: 103 },
      child: [
        { type: 'Image', props: { skin: 'img/bar/level_bar.png', x: 36, y: 15, width: 657, height: 51 } },
        {
          type: 'Image',
          props: {
            ...named('bar'),
            skin: 'img/bar/level.png',
            sizeGrid: '0,32,0,0',
            x: 39,
            y: 19,
            width: 650,
            height: 42,
          },
        },
        // It leaves the first points of a title to be seen.
        { type: 'Image', props: { skin: 'img/img_dd_2.png', x: -30, y: 0 } },
        {
          type: 'Label',
          props: {
            ...font,
            ...named('levelName'),
            visible: false,
            x: 700,
            y: 26,
            width: 361,
            height: 28,
            fontSize: 25,
            color: '#4CAF50',
            text: '计算新苗',
          },
        },
        {
          type: 'Label',
          props: {
            ...named('levelName2'),
            ...font,
            bgColor: '#2fc812',
            align: 'center',
            text: '计算新苗',
            x: 700,
            y: 20,
            ...tag,
            scaleX: 0.9,
            scaleY: 0.9,
            fontSize: 30,
            color: '#FFFFFF',
          },
          child: [
            pill(tag, { lineColor: '#306600', lineWidth: 4 }),
            // A drawn outline: the pointed end of the teams' band would cut the title.
            {
              type: 'Sprite',
              props: { name: 'tagMask', renderType: 'mask' },
              child: [pill(tag, { fillColor: '#ffffff' })],
            },
          ],
        },
        {
          type: 'Label',
          props: {
            ...named('scoreTips'),
            ...font,
            x: 340,
            y: 72,
            width: 626,
            height: 29,
            align: 'left',
            fontSize: 20,
            color: '#ffffff',
            alpha: 0,
            text: '距下一等级还差：1020',
          },
        },
      ],
    },
    {
      type: 'Box',
      props: {
        var: 'scoreBox',
        centerX: 0,
        y: 66,
        width: 316,
        height: 85,
        anchorX: 0.5,
        anchorY: 0.5,
        scaleX: 1.3,
        scaleY: 1.3,
      },
      child: [{ type: myScoreUI, props: { visible: false } }],
    },
  ],
})
