/*
 * Describes the strip shown during a team contest: a tug-of-war bar for two teams, or a sea and
 * the boats that race on it. The layouts hold places, skins and starting texts; nodes with a `var`
 * are the handles for code that moves or fills them. In the bar, group1 lies over the full-width
 * group2, so the width of group1 alone shows the balance, and it starts at 960, half of 1920, with
 * the battle icon on the border. Shared props are spread first, so that keys written after them
 * win.
 */
import { layout } from '#stage'

const small = { font: 'SimHei', fontSize: 20, color: '#ffffff' } as const
/**
 * Both scores hang on the icon's box: one ends at its left edge (x -41 plus width 41 is 0), the
 * other starts at its right edge, 124. A new width here needs a new x there. Their y of 30
 * replaces this 25 and lands on the bars, since 38 - 43 + 30 = 25.
 */
const total = {
  ...small,
  name: 'scoreLabel',
  y: 25,
  width: 41,
  height: 30,
  valign: 'middle',
  text: '123',
} as const
/** No higher than its letters: the clock begins right below. */
const line = { ...small, height: 20, valign: 'bottom' } as const
/**
 * Sits inside a caption of five full-width characters; at size 20 they take 100, so the name
 * starts right after them. A longer caption or a larger font would run into it.
 */
const teamName = { ...line, var: 'groupName', x: 100, bold: true, text: '红队', color: '#F44336' } as const

/** The bar that two teams pull at. */
export const battleProgressUI = layout({
  type: 'Dialog',
  props: { width: 1920, height: 80, mouseThrough: true },
  child: [
    { type: 'Label', props: { var: 'group2', y: 25, width: 1920, height: 30, bgColor: '#F44336' } },
    { type: 'Label', props: { var: 'group1', y: 25, width: 960, height: 30, bgColor: '#2196F3' } },
    {
      type: 'Box',
      props: { var: 'battleBox', x: 960, y: 38, width: 124, height: 86, anchorX: 0.5, anchorY: 0.5 },
      child: [
        {
          type: 'Image',
          props: {
            var: 'battleImg',
            skin: 'img/battle-icon.png',
            width: 124,
            height: 86,
            x: 62,
            y: 43,
            anchorX: 0.5,
            anchorY: 0.5,
          },
        },
        { type: 'Label', props: { ...total, var: 'scoreLabel1', x: -41, y: 30, align: 'right' } },
        { type: 'Label', props: { ...total, var: 'scoreLabel2', x: 124, y: 30, align: 'left' } },
      ],
    },
    {
      type: 'Label',
      props: { ...line, var: 'tips', right: 20, y: 60, width: 170, text: '我的队伍：' },
      child: [{ type: 'Label', props: teamName }],
    },
  ],
})

/**
 * Far wider than the screen, so that a wave can slide without baring an end. One starts at 0 with
 * 3080 to spare on the right; the other starts at -3080, where its right end meets the screen's
 * edge at 1920.
 */
const wave = { width: 5000, tiled: true } as const
/**
 * Anchored at its foot, so y is where the trunk meets the ground, 2 above the bottom of the sea.
 * The trees have no `var` and start hidden; they are reached as children of the backdrop.
 */
const sampleTree = {
  skin: 'img/seawave/coconut_tree.png',
  y: 118,
  anchorX: 0.5,
  anchorY: 1,
  visible: false,
} as const

/** The sea that the teams' boats race on. */
export const seaWaveProgressUI = layout({
  type: 'Dialog',
  props: { width: 1920, height: 120, mouseThrough: true },
  child: [
    { type: 'Label', props: { var: 'bg', width: 1920, height: 120, bgColor: '#eafffe' } },
    {
      type: 'Label',
      props: { ...small, var: 'tips', right: 20, y: 10, width: 170, text: '当前领先：', visible: false },
      child: [{ type: 'Label', props: teamName }],
    },
    { type: 'Box', props: { var: 'tornadoBox', zOrder: 1 } },
    {
      type: 'Box',
      props: { var: 'waveBox', y: 80, width: 1920, height: 41, zOrder: 2 },
      child: [
        {
          type: 'Image',
          props: { ...wave, var: 'wave02', y: -2, height: 40, skin: 'img/seawave/wave07.png' },
        },
        {
          type: 'Image',
          props: { ...wave, var: 'wave01', x: -3080, height: 41, skin: 'img/seawave/wave06.png' },
        },
      ],
    },
    {
      type: 'Box',
      props: { var: 'mainBox', width: 1920, height: 120 },
      child: [
        {
          type: 'Box',
          props: { var: 'backdrop', width: 3590, height: 121 },
          child: [
            { type: 'Image', props: { ...sampleTree, x: 500 } },
            { type: 'Image', props: { ...sampleTree, x: 1100 } },
          ],
        },
      ],
    },
  ],
})

/** A team's boat, with its name on the sail. */
export const boatUI = layout({
  type: 'Dialog',
  props: { width: 122, height: 100, mouseThrough: true },
  child: [
    {
      type: 'Box',
      props: { var: 'boatBox', y: 15, width: 122, height: 98 },
      child: [
        {
          type: 'Box',
          props: { var: 'boatContainer', width: 122, height: 98 },
          child: [
            {
              type: 'Box',
              props: { name: 'staticBox', y: -12 },
              child: [
                { type: 'Image', props: { y: 12, width: 122, height: 98, skin: 'img/seawave/boat.png' } },
                {
                  type: 'Label',
                  props: {
                    var: 'flag',
                    ...small,
                    x: 35,
                    y: 18,
                    width: 62,
                    height: 35,
                    fontSize: 22,
                    bold: true,
                    align: 'center',
                    valign: 'middle',
                    text: '红队',
                    bgColor: '#F44336',
                  },
                },
                {
                  type: 'Image',
                  props: { var: 'rowsign', x: 55, width: 20, height: 16, skin: 'img/seawave/row.png' },
                },
              ],
            },
          ],
        },
      ],
    },
  ],
})
