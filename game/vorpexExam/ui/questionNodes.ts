/** Nodes that the views of questions share. */

const skins = 'template/keyboard/img/keyboard-btn-'

const key = <Name extends string>(name: Name, label: string, x: number, y: number, look = 0, height = 170) =>
  ({
    type: 'Button',
    props: {
      var: name,
      x,
      y,
      width: 170,
      height,
      skin: `${skins}${look}.png`,
      stateNum: 2,
      label,
      labelSize: label.length > 1 ? 50 : 70,
      labelFont: 'SimHei',
      labelBold: true,
      labelColors: '#ffffff',
    },
  }) as const

/** The keys and the field that shows what was typed. */
export const keypadKeys = [
  {
    type: 'TextInput',
    props: {
      var: 'keyboardReplyNode',
      x: 20,
      y: 180,
      width: 710,
      height: 145,
      skin: 'template/keyboard/img/keyboard-input.png',
      font: 'SimHei',
      fontSize: 60,
      color: '#000000',
      padding: '0,30,0,30',
      valign: 'middle',
    },
  },
  key('keyboardBtn1Node', '1', 20, 340),
  key('keyboardBtn2Node', '2', 200, 340),
  key('keyboardBtn3Node', '3', 380, 340),
  key('keyboardBtn4Node', '4', 20, 520),
  key('keyboardBtn5Node', '5', 200, 520),
  key('keyboardBtn6Node', '6', 380, 520),
  key('keyboardBtn7Node', '7', 20, 700),
  key('keyboardBtn8Node', '8', 200, 700),
  key('keyboardBtn9Node', '9', 380, 700),
  key('keyboardBtn0Node', '0', 20, 880),
  key('keyboardBtnDotNode', '.', 200, 880),
  key('keyboardBtnMinusNode', '-', 380, 880),
  key('keyboardBtnClearNode', '清空', 560, 340),
  key('keyboardBtnDelNode', '删除', 560, 520, 1),
  key('keyboardBtnOkNode', '确定', 560, 700, 2, 350),
] as const

/** Place and size of the panel with the keys. */
export const keypadPanel = { width: 748, height: 1080, right: 0 } as const

const wide = <Name extends string>(name: Name, label: string, look: number, place: Place) =>
  ({
    type: 'Button',
    props: {
      var: name,
      visible: false,
      ...place,
      width: 325,
      height: 130,
      skin: `${skins}${look}.png`,
      stateNum: 2,
      sizeGrid: '40,40,40,40',
      label,
      labelSize: 50,
      labelFont: 'SimHei',
      labelBold: true,
      labelColors: '#ffffff',
    },
  }) as const

interface Place {
  x?: number
  right?: number
  centerX?: number
  y: number
}

/** Whether a divisor goes into the first digits; one key below the other. */
export const divisibilityKeys = (place: Place) =>
  [
    wide('divisible', '够除', 2, place),
    wide('indivisible', '不够除', 1, { ...place, y: place.y + 188 }),
  ] as const

const mark = <Name extends string>(name: Name, skin: string) =>
  ({
    type: 'Image',
    props: { var: name, skin, visible: false, anchorX: 0.5, anchorY: 0.5, zOrder: 50 },
  }) as const

/** The verdict. */
export const marks = [
  mark('resultRightNode', 'img/right.png'),
  mark('resultWrongNode', 'img/wrong.png'),
] as const

/** A small plate with a few words, hidden at first. */
export const plate = <Name extends string>(name: Name, label: string, place: Place) =>
  ({
    type: 'Button',
    props: {
      var: name,
      name,
      visible: false,
      ...place,
      width: 242,
      height: 73,
      skin: 'img/btn-answer.png',
      stateNum: 1,
      label,
      labelSize: 44,
      labelFont: 'SimHei',
      labelColors: '#614b4a',
    },
  }) as const

/** Covers the view after an answer whose verdict isn't told. */
export const nextPanel = {
  type: 'Box',
  props: { var: 'nextNode', visible: false, left: 0, right: 0, height: 1080, zOrder: 60 },
  child: [
    { type: 'Label', props: { var: 'nextNodeBg', left: 0, right: 0, height: 1080, bgColor: '#fdf8f2' } },
    {
      type: 'Label',
      props: { name: 'label', text: '下一题', font: 'SimHei', fontSize: 100, centerX: 0, centerY: 0 },
    },
  ],
} as const

/** What most views show around an answer. */
export const answerNodes = (again: Place = { x: 400, y: 115 }, label = '再看一次') =>
  [plate('btnAgainNode', label, again), ...marks, nextPanel] as const

/** The keys on their panel, with room above them to say how exact the answer has to be. */
export const keypad = {
  type: 'Panel',
  props: { var: 'keyboardNode', name: 'keyboardNode', ...keypadPanel },
  child: [
    { type: 'Label', props: { var: 'keyboardBg', x: 20, y: 180, width: 848, height: 900 } },
    { type: 'Label', props: { var: 'keepDecimalsNode', visible: false, fontSize: 38, align: 'center' } },
    ...keypadKeys,
  ],
} as const

/** Under everything else, for the wall of digits. */
export const disturbBox = {
  type: 'Box',
  props: {
    var: 'digitDisturbBox',
    name: 'digitDisturbBox',
    left: 0,
    right: 0,
    height: 1080,
    mouseEnabled: false,
  },
} as const

/** Tells a layout's purpose to whoever looks into the page; the exam shows the title. */
export const hiddenTitle = (text: string) => ({ type: 'Label', props: { text, visible: false } }) as const

/** Never shown: a root sign, and the look of its index and of exponents. */
export const rootSample = {
  type: 'Sprite',
  props: { var: 'questionSprite', visible: false },
  child: [
    { type: 'Image', props: { var: 'radical', skin: 'img/radical2.png' } },
    { type: 'Label', props: { var: 'smallSqrt', fontSize: 55, bold: true } },
  ],
} as const

/** The size of every view until the exam makes it as wide as the stage. */
export const screen = { width: 1920, height: 1080 } as const
