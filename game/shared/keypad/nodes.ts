/** The nodes of a keypad without a sign. */

const folder = 'template/keyboard/img/'

interface KeypadLook {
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
