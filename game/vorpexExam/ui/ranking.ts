/*
 * Lays out the ranking shown during play: a coloured row with points, a plainer row without them,
 * and the scrolling list with a line for the student's own place. The coloured row is drawn in a
 * box 594 wide that starts at -294, so it ends exactly at the row's width of 300. Coordinates
 * inside that box are therefore shifted: the picture at 326 appears at 32, as in the plainer row.
 * The box is cached as one bitmap, so the row can move as a single picture, while a changed label
 * means drawing that picture again.
 */
import { layout, View } from '#stage'
import { getLang } from '../lang.ts'
import { pill } from './shapes.ts'

/**
 * Leaves out alignment, unlike a finished row might suggest: labels start at the top left unless
 * they ask for something else, as the coloured row's name and rank do.
 */
const text = { font: 'SimHei', bold: true, color: '#ffffff' } as const
/**
 * Small numbers in the plainer row and in the line for the own place. It is spread first, so a
 * label can widen it: the caption of the own place sets 94 instead of 31.
 */
const count = { ...text, width: 31, height: 18, fontSize: 18 } as const

/** One player in the live ranking. The strip reaches far to the left, since the row swings in from there. */
export const rankItemUI = layout({
  type: 'Dialog',
  props: { width: 300, height: 50 },
  child: [
    {
      type: 'Sprite',
      props: { var: 'rankSprite', width: 300, height: 50 },
      child: [
        {
          type: 'Box',
          props: { var: 'staticBox', x: -294, width: 594, height: 50, cacheAs: 'bitmap' },
          child: [
            { type: 'Image', props: { var: 'bg', skin: 'img/rank-bg.png', width: 594, height: 50 } },
            {
              type: 'Sprite',
              props: { var: 'ownFrame', visible: false },
              child: [
                {
                  type: 'Poly',
                  props: {
                    points: '-10,2,576,2,584,3,587,6,586,10,573,42,568,47,561,48,-10,48',
                    lineColor: '#ffe27a',
                    lineWidth: 4,
                  },
                },
              ],
            },
            // Red and green marks need a dark ground on every colour.
            {
              type: 'Sprite',
              child: [pill({ x: 508, y: 3, width: 62, height: 44 }, { fillColor: '#0a1f3480' })],
            },
            {
              type: 'Image',
              props: { var: 'headImg', x: 326, width: 50, height: 50 },
              child: [
                { type: 'Circle', props: { x: 25, y: 25, radius: 24, lineColor: '#ffffff', lineWidth: 2 } },
              ],
            },
            {
              type: 'Label',
              props: {
                ...text,
                var: 'nameLabel',
                x: 383,
                y: 6,
                width: 129,
                height: 23,
                fontSize: 20,
                valign: 'middle',
              },
            },
            { type: 'Image', props: { skin: 'img/true.png', x: 515, y: 6, width: 22, height: 18 } },
            { type: 'Image', props: { skin: 'img/false.png', x: 518, y: 30, width: 17, height: 16 } },
            {
              type: 'Label',
              props: {
                ...text,
                x: 384,
                y: 31,
                width: 77,
                height: 14,
                fontSize: 14,
                var: 'scoreLabel',
                // As a getter, the text is translated when the property is read, not when this
                // module loads. Spreading these props into another object would read it at once
                // and fix the language then. The points are a child at x 41, just where three
                // full-width characters of size 14 end (42), so a longer translation would run
                // into them.
                get text() {
                  return getLang('分数：')
                },
              },
              child: [
                {
                  type: 'Label',
                  props: { ...text, var: 'score', x: 41, y: -1, height: 16, fontSize: 16, text: '0' },
                },
              ],
            },
            {
              type: 'Label',
              props: { ...text, var: 'rightLabel', x: 543, y: 7, width: 31, height: 16, fontSize: 16 },
            },
            {
              type: 'Label',
              props: { ...text, var: 'wrongLabel', x: 543, y: 30, width: 31, height: 16, fontSize: 16 },
            },
            {
              type: 'Label',
              props: {
                ...text,
                var: 'rank',
                x: 295,
                y: 18,
                width: 30,
                height: 18,
                fontSize: 18,
                align: 'center',
              },
            },
          ],
        },
      ],
    },
  ],
})

/** A row without points, on a plate like a button's. */
export const rankItemGroupUI = layout({
  type: 'Dialog',
  props: { width: 300, height: 50 },
  child: [
    {
      type: 'Image',
      props: { var: 'bg', skin: 'img/bg2-btn.png', sizeGrid: '16,53,22,40', width: 300, height: 50 },
    },
    { type: 'Label', props: { ...count, var: 'rank', y: 16, align: 'center' } },
    {
      type: 'Image',
      props: { var: 'headImg', skin: 'img/defult-avator.png', x: 32, y: 3, width: 44, height: 44 },
    },
    {
      type: 'Label',
      props: { ...text, var: 'nameLabel', x: 84, y: 14, width: 129, height: 23, fontSize: 20 },
    },
    { type: 'Image', props: { skin: 'img/true.png', x: 221, y: 6, width: 22, height: 18 } },
    { type: 'Image', props: { skin: 'img/false.png', x: 224, y: 27, width: 17, height: 16 } },
    { type: 'Label', props: { ...count, var: 'rightLabel', x: 249, y: 6 } },
    { type: 'Label', props: { ...count, var: 'wrongLabel', x: 249, y: 26 } },
  ],
})

// The list's sample row names this layout by its runtime, so both strings must stay equal. The
// sample is hidden, and beside it the panel holds a label 1243 high; with the panel at 864, that
// leaves 379 to scroll. The plainer row has no registered name here and can't be named as a
// runtime in the same way.
View.regComponent('ui.rankItemUI', rankItemUI)

/** The live ranking, with the student's own place above it. */
export const rank01UI = layout({
  type: 'Dialog',
  props: { width: 300, height: 1080, mouseThrough: true },
  child: [
    {
      type: 'Box',
      props: { var: 'myrankBox', x: 31, y: -24, width: 267, height: 20, cacheAs: 'bitmap' },
      child: [
        {
          type: 'Label',
          props: {
            ...count,
            width: 94,
            var: 'myrankText',
            // Read late for the same reason as the caption of the points. Five full-width
            // characters of size 18 take 90 of the 94 wide label, and the place number starts
            // right at 94, so there is little room for longer words.
            get text() {
              return getLang('我的排名：')
            },
          },
        },
        { type: 'Label', props: { ...count, var: 'myrankLabel', x: 94, width: 67, text: '1' } },
        { type: 'Image', props: { skin: 'img/true.png', x: 153, y: -1, width: 23, height: 20 } },
        { type: 'Label', props: { ...count, var: 'rightLabel', x: 179, y: 1 } },
        { type: 'Image', props: { skin: 'img/false.png', x: 214, y: 1, width: 18, height: 17 } },
        { type: 'Label', props: { ...count, var: 'wrongLabel', x: 236, y: 1 } },
      ],
    },
    {
      type: 'Panel',
      props: {
        var: 'vPanel',
        width: 400,
        height: 864,
        vScrollBarSkin: 'comp/vscroll.png',
        mouseThrough: true,
      },
      child: [
        { type: 'rankItem', props: { runtime: 'ui.rankItemUI', visible: false } },
        // Its height is how far the panel scrolls.
        { type: 'Label', props: { var: 'hLabel', width: 300, height: 1243 } },
      ],
    },
  ],
})
