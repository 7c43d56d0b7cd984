/** The layouts of the views in which a number is read from beads or set in them. */

import { checkButton } from '#shared/abacus/checkButton'
import { layout } from '#stage'
import { felt, screen, sheet, tallKeypad } from './dormantNodes.ts'
import { againButton, cream, hiddenTitle, marks, nextPanel, plainButton } from './questionNodes.ts'

export { digitChoiceBeadUI } from '#shared/abacus/digitChoiceBeadUI'

/**
 * For text on the light sheets; the view without a sheet writes in white instead.
 */
const ink = { color: '#000000' } as const
const across = { left: 0, right: 0, align: 'center' } as const
/**
 * Moves the again button from its default place on the drawing view.
 */
const again = { x: 600, y: 30 }
/** Beside the fairy, and clear of the beads. */
const lowMarks = marks({ x: 440, y: 790 }, { x: 468, y: 790 })
/**
 * A copy, because `nextPanel` itself is shared and `beadAddDigitUI` uses it unchanged. The raised
 * `zOrder` puts the panel above parts without one, whatever their place in the list.
 */
const nextCover = { ...nextPanel, props: { ...nextPanel.props, zOrder: 60 } } as const

export const beadAddDigitUI = layout({
  type: 'View',
  props: screen,
  child: [
    {
      type: 'Sprite',
      props: { var: 'questionNode' },
      child: [
        {
          type: 'Text',
          props: { var: 'questionTextNode', fontSize: 100, leading: 20, align: 'right', color: '#ffffff' },
        },
      ],
    },
    tallKeypad(),
    againButton(),
    ...marks(),
    nextPanel,
    hiddenTitle('数珠互译（影像加数字）'),
  ],
})

/**
 * The sheet comes first so that the number and the marks lie on it.
 */
export const digitDrawBeadUI = layout({
  type: 'View',
  props: screen,
  child: [
    sheet(felt),
    { type: 'Text', props: { var: 'questionTextNode', ...ink, y: 350, fontSize: 200, align: 'center' } },
    checkButton,
    ...lowMarks,
    againButton(again),
    nextCover,
    hiddenTitle('数珠互译（看数字画影像）'),
  ],
})

/**
 * Common to both arrows, which start hidden and sit 10 past the left and right edges. At scale 1.2
 * the 106 by 281 picture shows as about 127 by 337.
 */
const arrow = { width: 106, height: 281, scaleX: 1.2, scaleY: 1.2, centerY: 0, stateNum: 1, visible: false }

/**
 * Here `nextNode` is a line of text near the bottom, not a cover as in the listening views, so
 * showing it leaves the drawing in sight.
 */
export const formsDrawBeadUI = layout({
  type: 'View',
  props: screen,
  child: [
    sheet(felt),
    { type: 'Sprite', props: { var: 'contentNode', y: 180, scaleX: 0.8, scaleY: 0.8 } },
    checkButton,
    { type: 'Button', props: { ...arrow, var: 'btnLeft', name: 'left', skin: 'img/btn_left.png', x: -10 } },
    {
      type: 'Button',
      props: { ...arrow, var: 'btnRight', name: 'right', skin: 'img/btn_right.png', right: -10 },
    },
    ...lowMarks,
    {
      type: 'Label',
      props: { var: 'nextNode', text: '下一题', ...across, ...ink, bottom: 80, fontSize: 100 },
    },
    hiddenTitle('画珠练习'),
  ],
})

/**
 * Spans the view's width and starts hidden; the colour and `zOrder` are added where it is used.
 */
const cover = { visible: false, left: 0, right: 0, height: 1080 } as const
const large = { ...across, ...ink, fontSize: 100 } as const

/**
 * Shared by both listening views, so they have the same members for checking, going on and
 * loading. The loading cover at 200 lies over the next cover at 60, and so hides it if both are
 * shown.
 */
const listeningNodes = [
  checkButton,
  ...lowMarks,
  {
    type: 'Box',
    props: { var: 'nextNode', ...cover, bgColor: cream, zOrder: 60 },
    child: [{ type: 'Label', props: { text: '下一题', ...large, centerY: 0 } }],
  },
  {
    type: 'Box',
    props: { var: 'loadingNode', ...cover, bgColor: '#ffffff', zOrder: 200 },
    child: [
      { type: 'Label', props: { text: '题目加载中', ...large, y: 360 } },
      plainButton('reloadAudiosNode', '重新加载', { x: 0, y: 0 }),
    ],
  },
] as const

/**
 * Fixes the member name for both listening views; each adds its own place and alignment.
 */
const note = { var: 'questionNoteNode', text: '请听题', fontSize: 160, ...ink } as const

export const listenDrawBeadUI = layout({
  type: 'View',
  props: screen,
  child: [
    sheet(felt),
    { type: 'Text', props: { ...note, x: 130, y: 360, align: 'right' } },
    againButton({ x: 249, y: 600 }, '再听一次'),
    ...listeningNodes,
    hiddenTitle('数珠互译（听数画影像）'),
  ],
})

/**
 * The caption starts at y 280, 20 below the button's 260, so room must be left beneath; at scale
 * 0.9 it begins 252 under the top edge. No position is given here, so without one set later the
 * two buttons would lie on each other.
 */
const report = <Name extends string>(name: Name, skin: string, text: string) =>
  ({
    type: 'Button',
    props: {
      var: name,
      name,
      skin,
      stateNum: 1,
      width: 260,
      height: 260,
      scaleX: 0.9,
      scaleY: 0.9,
      visible: false,
    },
    child: [{ type: 'Label', props: { text, y: 280, centerX: 0, fontSize: 50, color: '#555' } }],
  }) as const

export const listenPluckBeadUI = layout({
  type: 'View',
  props: screen,
  child: [
    sheet(cream),
    { type: 'Text', props: { ...note, width: 480, height: 160, align: 'center', valign: 'middle' } },
    againButton({ x: 0, y: 180 }, '再听一次'),
    report('btnWrong', 'img/btn_wrong.png', '我拨错了'),
    report('btnRight', 'img/btn_right_2.png', '我拨对了'),
    ...listeningNodes,
    hiddenTitle('数珠互译（听数拨珠）'),
  ],
})
