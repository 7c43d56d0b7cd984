/** Nodes that the views of questions share. */

/** The colour of the page behind everything. */
export const pageColor = '#24344E'
/** The blackboard before it, in a run without a group. */
export const boardColor = '#2C3F29'
/** Behind what is written in ink. */
export const cream = '#FDF8F2'

const folder = 'template/keyboard/img/'

export interface KeypadLook {
  key: string
  del: string
  ok: string
  field: string
  /** Pictures of a key in its skin. */
  stateNum: number
  /** Of the labels on plain keys; those of the other two are white. */
  labelColor: string
  /** Round those labels. */
  edge?: Pick<KeyProps, 'labelStroke' | 'labelStrokeColor'>
}

export const usualKeys: KeypadLook = {
  key: `${folder}keyboard-btn-0.png`,
  del: `${folder}keyboard-btn-1.png`,
  ok: `${folder}keyboard-btn-2.png`,
  field: `${folder}keyboard-input.png`,
  stateNum: 2,
  labelColor: '#ffffff',
}

/** Of the games and the competitions. Without a light edge these labels would sink into the keys. */
export const darkLabels: KeypadLook = {
  ...usualKeys,
  labelColor: '#555555',
  edge: { labelStroke: 6, labelStrokeColor: '#d8e1ee' },
}

interface KeyProps {
  x: number
  y: number
  width?: number
  height?: number
  skin?: string
  sizeGrid?: string
  stateNum?: number
  labelColors?: string
  labelSize?: number
  labelStroke?: number
  labelStrokeColor?: string
}

export const key = <Name extends string>(name: Name, label: string, props: KeyProps) =>
  ({
    type: 'Button',
    props: {
      width: 170,
      height: 170,
      skin: usualKeys.key,
      stateNum: usualKeys.stateNum,
      label,
      labelSize: 60,
      labelFont: 'SimHei',
      labelBold: true,
      labelColors: '#ffffff',
      ...props,
      var: name,
    },
  }) as const

/** Shows what was typed. */
export const replyField = (x: number, y: number, skin = usualKeys.field) =>
  ({
    type: 'TextInput',
    props: {
      var: 'keyboardReplyNode',
      x,
      y,
      width: 710,
      height: 145,
      skin,
      font: 'SimHei',
      fontSize: 60,
      color: '#000000',
      padding: '0,30,0,30',
      valign: 'middle',
    },
  }) as const

/** The field and the fourteen keys, from `top` down, for a panel that is 748 wide; they are 870 high. */
export function keypadKeys(top = 18, look = usualKeys, left = 19) {
  const { stateNum } = look
  const at = (column: number, row: number) => ({ x: left + 180 * column, y: top + 160 + 180 * row, stateNum })
  const plain = (column: number, row: number) => ({
    ...at(column, row),
    skin: look.key,
    labelColors: look.labelColor,
    ...look.edge,
  })
  return [
    replyField(left, top, look.field),
    key('keyboardBtn1Node', '1', plain(0, 0)),
    key('keyboardBtn2Node', '2', plain(1, 0)),
    key('keyboardBtn3Node', '3', plain(2, 0)),
    key('keyboardBtnClearNode', '清空', plain(3, 0)),
    key('keyboardBtn4Node', '4', plain(0, 1)),
    key('keyboardBtn5Node', '5', plain(1, 1)),
    key('keyboardBtn6Node', '6', plain(2, 1)),
    key('keyboardBtnDelNode', '删除', { ...at(3, 1), height: 350, skin: look.del }),
    key('keyboardBtn7Node', '7', plain(0, 2)),
    key('keyboardBtn8Node', '8', plain(1, 2)),
    key('keyboardBtn9Node', '9', plain(2, 2)),
    key('keyboardBtn0Node', '0', plain(0, 3)),
    key('keyboardBtnDotNode', '.', plain(1, 3)),
    key('keyboardBtnOkNode', '确定', { ...at(2, 3), width: 350, skin: look.ok }),
  ] as const
}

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
