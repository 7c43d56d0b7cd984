/*
 * Stacks an announcement from back to front: the grounds, a mode name, a countdown, a hint and the
 * intermission bar with its robot. The sign and count boxes are empty in the layout and only hold
 * a place. Nodes with a var are members of the layout, while the intermission's ground has just a
 * name and has to be found among its parent's children.
 */
import { layout } from '#stage'

/**
 * Pinning all four edges makes a node follow its parent's size, so the grounds need no width or
 * height.
 */
const whole = { left: 0, right: 0, top: 0, bottom: 0 } as const
/**
 * For the three grounds that lie over each other in the overlay. Each starts hidden, so none
 * covers another until it is made visible.
 */
const unseen = { ...whole, visible: false } as const
/**
 * Has no vertical place, so each label adds its own top or bottom. It is spread before a label's
 * own props, which therefore win: the hint's fontSize of 50 replaces 110.
 */
const line = { left: 0, right: 0, font: 'SimHei', fontSize: 110, bold: true, align: 'center' } as const

/** Announces a run of questions; between two levels a robot runs along a bar. */
export const noticeUI = layout({
  type: 'View',
  props: { width: 1920, height: 1080 },
  child: [
    {
      type: 'Panel',
      props: { var: 'overlayNode', ...whole },
      child: [
        { type: 'Image', props: { var: 'bgImage', ...unseen, skin: 'img/bg_mind.png' } },
        { type: 'Label', props: { var: 'norvelbg', ...unseen, bgColor: '#0a1f34' } },
        {
          type: 'Image',
          props: { var: 'norvelborder', ...unseen, skin: 'img/bg_border.png', sizeGrid: '100,100,100,100' },
        },
      ],
    },
    { type: 'Box', props: { var: 'signBox', y: 200 } },
    {
      type: 'Label',
      props: { var: 'modeNameNode', ...line, top: 300, height: 140, text: '看心算', color: '#000000' },
    },
    { type: 'Box', props: { var: 'countBox', y: 570 } },
    {
      type: 'Label',
      props: { var: 'countDownNode', ...line, top: 500, height: 140, valign: 'middle', text: '3' },
    },
    {
      type: 'Label',
      props: { var: 'tips01', ...line, bottom: 50, fontSize: 50, visible: false, text: '难题的分值更高哦' },
    },
    {
      type: 'Box',
      props: { var: 'intermissionBox', x: 10, y: 10 },
      child: [
        { type: 'Label', props: { name: 'bg', ...whole } },
        {
          type: 'Box',
          props: { var: 'intermissionLandBox', x: 340, y: 437, width: 1450, height: 205 },
          child: [
            {
              type: 'Image',
              props: { var: 'intermissionLand', width: 1460, skin: 'img/bar_robot.png' },
              child: [
                {
                  type: 'Box',
                  props: { var: 'robotAniBox', x: 116, y: 31, width: 1253, height: 303 },
                  child: [
                    { type: 'Animation', props: { var: 'barSprite', source: 'anis/robotProgress.ani' } },
                  ],
                },
                {
                  type: 'Label',
                  props: {
                    var: 'intermissionText',
                    y: 200,
                    width: 1450,
                    height: 60,
                    align: 'center',
                    valign: 'middle',
                    font: 'SimHei',
                    fontSize: 55,
                    color: '#FFFFFF',
                    text: '比赛还有',
                  },
                },
              ],
            },
          ],
        },
      ],
    },
  ],
})
