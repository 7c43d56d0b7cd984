/*
 * Builds two keypads from one set of fifteen keys. The keys function fixes which keys exist and
 * what they are called, while a view supplies a function that places the digits and a record that
 * places the other five. Both views therefore offer the same var names for keys, reply field and
 * note, and code written for one can drive the other. Sizes and positions are the views' own.
 */
import { layout, View } from '#stage'

/**
 * For a key, x and y are its centre, because keys are anchored at 0.5. Without a height the key is
 * square.
 */
type Place = readonly [x: number, y: number, width: number, height?: number]

/**
 * Looked up by label, so changing one of these two labels also changes its key's picture. Other
 * labels fall back to picture 0.
 */
const skins: Readonly<Record<string, number>> = { 删除: 1, 确定: 2 }

/**
 * Labels of more than one character get the smaller font: '清空' 55, '7' 60. The Name parameter
 * keeps a var such as keyboardBtn7Node exact in the type.
 */
const key = <Name extends string>(name: Name, label: string, [x, y, width, height = width]: Place) =>
  ({
    type: 'Button',
    props: {
      var: `keyboardBtn${name}Node`,
      x,
      y,
      width,
      height,
      anchorX: 0.5,
      anchorY: 0.5,
      stateNum: 1,
      sizeGrid: '40,40,40,40',
      skin: `img/keyboard3-btn-${skins[label] ?? 0}.png`,
      label,
      labelBold: true,
      labelSize: label.length > 1 ? 55 : 60,
    },
  }) as const

/**
 * A record over fixed names, so a keypad that forgets one of these keys doesn't compile.
 */
type Places = Readonly<Record<'dot' | 'minus' | 'clear' | 'del' | 'ok', Place>>

/**
 * The digits are written out because a loop would merge their var names into one union type,
 * whereas this tuple keeps them apart.
 */
const keys = (digit: (n: number) => Place, { dot, minus, clear, del, ok }: Places) =>
  [
    key('0', '0', digit(0)),
    key('1', '1', digit(1)),
    key('2', '2', digit(2)),
    key('3', '3', digit(3)),
    key('4', '4', digit(4)),
    key('5', '5', digit(5)),
    key('6', '6', digit(6)),
    key('7', '7', digit(7)),
    key('8', '8', digit(8)),
    key('9', '9', digit(9)),
    key('Dot', '.', dot),
    key('Minus', '-', minus),
    key('Clear', '清空', clear),
    key('Del', '删除', del),
    key('Ok', '确定', ok),
  ] as const

/**
 * The sizeGrid lets the one picture fill both grounds, 713 by 896 and 1480 by 932.
 */
const ground = { var: 'bg', skin: 'img/keyboard3-bg.png', sizeGrid: '60,60,60,60' } as const
/**
 * Position, size and font size come from the keypad that spreads this.
 */
const field = {
  var: 'keyboardReplyNode',
  skin: 'img/keyboard3-input.png',
  sizeGrid: '40,40,40,40',
  padding: '0,20,0,20',
  bold: true,
  color: '#000000',
  font: 'SimHei',
  valign: 'middle',
} as const
/**
 * The square keypad hides this note at first; the row keypad doesn't.
 */
const note = {
  var: 'keepDecimalsNode',
  text: '(答案保留两位小数)',
  align: 'center',
  valign: 'middle',
} as const

/**
 * Keys of 162 at a pitch of 174 leave gaps of 12. Digit 8 gives column 7 % 3 = 1 and row floor(7 /
 * 3) = 2, so its centre is 289,683. The ok key stands in column 3 (115 + 3 * 174 = 637) and spans
 * rows 2 and 3: 2 * 162 + 12 = 336 high.
 */
const inGrid = (column: number, row: number, side = 162): Place => [115 + 174 * column, 335 + 174 * row, side]

/** The keypad of the duel games. */
export const GameKeyBoardUI = layout({
  type: 'View',
  props: { width: 753, height: 975 },
  child: [
    {
      type: 'Box',
      props: { var: 'keyboardNode', width: 753, height: 975 },
      child: [
        { type: 'Image', props: { ...ground, x: 20, y: 58, width: 713, height: 896 } },
        { type: 'TextInput', props: { ...field, x: 37, y: 81, width: 678, height: 160, fontSize: 90 } },
        {
          type: 'Label',
          props: {
            ...note,
            x: 24,
            y: 9,
            width: 705,
            height: 55,
            visible: false,
            fontSize: 35,
            color: '#ffffff',
            stroke: 4,
            strokeColor: '#000000',
          },
        },
        ...keys(
          n => (n === 0 ? inGrid(0, 3) : inGrid((n - 1) % 3, Math.floor((n - 1) / 3), n === 2 ? 165 : 162)),
          {
            dot: inGrid(1, 3),
            minus: inGrid(2, 3),
            clear: inGrid(3, 0),
            del: inGrid(3, 1),
            ok: [637, 771, 162, 336],
          },
        ),
      ],
    },
  ],
})
// Registers the keypad under a string name too; GameActionUI passes the class directly.
View.regComponent('ui.pkgames.GameKeyBoardUI', GameKeyBoardUI)

/**
 * Again a gap of 12, from 182 - 170. In the call below (n + 9) % 5 sends 1 to 5 to columns 0 to 4,
 * 6 to 9 to columns 0 to 3, and 0 to column 4, so zero follows nine in the lower row.
 */
const inRows = (column: number, row: number): Place => [100 + 182 * column, 268 + 182 * row, 170]
/**
 * Makes x and y the middle of the reply field and the note, unlike in the square keypad, where
 * they are the top left corner.
 */
const centred = { anchorX: 0.5, anchorY: 0.5 } as const

/** The same keys in two rows, for a wide and low place. */
export const GameKeyBoardRowUI = layout({
  type: 'View',
  props: { width: 1480, height: 552 },
  child: [
    {
      type: 'Box',
      props: { var: 'keyboardNode', width: 1480, height: 552 },
      child: [
        { type: 'Image', props: { ...ground, width: 1480, height: 932 } },
        {
          type: 'TextInput',
          props: { ...field, ...centred, x: 739, y: 98, width: 1444, height: 145, fontSize: 60 },
        },
        {
          type: 'Label',
          props: {
            ...note,
            ...centred,
            x: 736,
            y: 46,
            width: 1431,
            height: 27,
            fontSize: 30,
            bold: true,
            color: '#000000',
          },
        },
        ...keys(n => inRows((n + 9) % 5, n === 0 || n > 5 ? 1 : 0), {
          dot: inRows(5, 0),
          minus: inRows(5, 1),
          clear: inRows(6, 0),
          del: inRows(6, 1),
          ok: [1375, 358, 170, 350],
        }),
      ],
    },
  ],
})
