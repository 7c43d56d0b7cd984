/** Nodes that the views of questions share. */

import { keypadKeys } from '#shared/keypad/nodes'

/** The colour of the page behind everything. */
export const pageColor = '#24344E'
/** The blackboard before it, in a run without a group. */
export const boardColor = '#2C3F29'
/** Behind what is written in ink. */
export const cream = '#FDF8F2'

/** The keypad in its usual panel. */
export const keypad = (panel: { top?: number; right?: number; height?: number } = {}, keys = keypadKeys()) =>
  ({
    type: 'Box',
    props: { var: 'keyboardNode', width: 748, height: 907, top: 87, right: 0, ...panel },
    child: keys,
  }) as const

/** The same with a label behind the keys, which a view may paint. */
export const backedKeypad = (panel: Parameters<typeof keypad>[0], keys = keypadKeys()) =>
  ({ ...keypad(panel), child: [{ type: 'Label', props: { var: 'keyboardBg' } }, ...keys] }) as const

interface Place {
  x: number
  y: number
}

const mark = <Name extends string>(name: Name, skin: string, place: Place) =>
  ({ type: 'Image', props: { var: name, skin, visible: false, zOrder: 50, ...place } }) as const

export const marks = (right: Place = { x: 683, y: 716 }, wrong: Place = { x: 711, y: 715 }) =>
  [mark('resultRightNode', 'img/right.png', right), mark('resultWrongNode', 'img/wrong.png', wrong)] as const

/** Hidden until a view offers it. */
export const plainButton = <Name extends string>(name: Name, label: string, place: Place) =>
  ({
    type: 'Button',
    props: {
      var: name,
      visible: false,
      ...place,
      width: 242,
      height: 73,
      skin: 'img/btn-primary.png',
      stateNum: 2,
      sizeGrid: '20,26,20,26',
      label,
      labelSize: 40,
      labelFont: 'SimHei',
      labelColors: '#823838,#fff,#fff,#823838',
    },
  }) as const

export const againButton = (place: Place = { x: 565, y: 90 }, label = '再看一次') =>
  plainButton('btnAgainNode', label, place)

export const nextPanel = {
  type: 'Box',
  props: { var: 'nextNode', visible: false, left: 0, right: 0, height: 1080, bgColor: pageColor },
  child: [
    { type: 'Label', props: { text: '下一题', fontSize: 100, color: '#ffffff', centerX: 0, centerY: 0 } },
  ],
} as const

/** The exam's header names the mode; this title of a view's own stays hidden. */
export const hiddenTitle = (text: string) =>
  ({
    type: 'Label',
    props: { text, visible: false, left: 120, top: 50, fontSize: 38, color: '#ffffff' },
  }) as const

const gear = (number: number, label: string) =>
  ({
    type: 'Button',
    props: {
      name: `btn_${number}`,
      right: 96 * (5 - number),
      y: 0,
      width: 90,
      height: 90,
      skin: 'img/btn-speed-bg.png',
      stateNum: 2,
      label,
      labelSize: 34,
      labelFont: 'SimHei',
      labelBold: true,
      labelColors: '#3A2313,#286999,#286999',
    },
  }) as const

/** Five speeds to choose from, the fastest first. */
export const gearBox = (title = '速度：', place: Place = { x: 622, y: 50 }) =>
  ({
    type: 'Box',
    props: { var: 'gearBox', ...place, width: 480 + 32 * title.length, height: 90 },
    child: [
      {
        type: 'Label',
        // Below the line of the exam's header, which may reach this far.
        props: { var: 'gearBoxTitle', text: title, bottom: 2, fontSize: 32, color: '#ffffff' },
      },
      gear(1, '特快'),
      gear(2, '快'),
      gear(3, '中'),
      gear(4, '慢'),
      gear(5, '特慢'),
    ],
  }) as const
