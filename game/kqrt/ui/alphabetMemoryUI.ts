/*
 * Derives a letter keyboard from three row strings, so that the keys, their members and the
 * exported letter list agree. The keys go into one box on top of the larger command keys.
 */
import { key, replyField, usualKeys } from '#shared/keypad/nodes'
import { layout } from '#stage'
import { againButton, gearBox, hiddenTitle, marks, nextPanel } from './questionNodes.ts'

/**
 * The offsets stagger the rows; the rows are 180 apart, like the keys.
 */
const rows = [
  { letters: 'qwertyuiop', x: 20, y: 160 },
  { letters: 'asdfghjkl', x: 70, y: 340 },
  { letters: 'zxcvbnm', x: 250, y: 520 },
]

/**
 * `letterKey` casts to this type without a check at run time, so pass it a single letter from a to
 * z.
 */
type Letter =
  | 'A'
  | 'B'
  | 'C'
  | 'D'
  | 'E'
  | 'F'
  | 'G'
  | 'H'
  | 'I'
  | 'J'
  | 'K'
  | 'L'
  | 'M'
  | 'N'
  | 'O'
  | 'P'
  | 'Q'
  | 'R'
  | 'S'
  | 'T'
  | 'U'
  | 'V'
  | 'W'
  | 'X'
  | 'Y'
  | 'Z'

/** The member that holds a letter's key. */
export const letterKey = (letter: string) => `keyboardBtnNode_${letter.toUpperCase() as Letter}` as const

/**
 * In keyboard order, q first and m last, not alphabetical.
 */
export const letters = rows.flatMap(row => [...row.letters])

/**
 * Key k of a row stands at x + 180 * k, so m is at 250 + 6 * 180 = 1330, right on the corner of
 * the confirm key.
 */
const letterKeys = rows.flatMap(({ letters, x, y }) =>
  [...letters].map((letter, k) => key(letterKey(letter), letter, { x: x + 180 * k, y, labelSize: 84 })),
)

const wide = { y: 700, width: 350, sizeGrid: '40,40,40,40' }

export const alphabetMemoryUI = layout({
  type: 'View',
  props: { width: 1920, height: 1080 },
  child: [
    nextPanel,
    hiddenTitle('字母秒记'),
    {
      type: 'Text',
      props: {
        var: 'questionTextNode',
        fontSize: 100,
        scaleX: 3.5,
        scaleY: 3.5,
        color: '#ffffff',
        leading: 20,
        align: 'center',
        overflow: 'visible',
      },
    },
    {
      type: 'Box',
      props: {
        var: 'keyboardNode',
        width: 1830,
        height: 883,
        anchorX: 0.5,
        anchorY: 0.5,
        centerX: 0,
        centerY: 50,
      },
      child: [
        replyField(560, 5),
        // Before the letters: it is an L around the m, which lies on it.
        key('keyboardBtnOkNode', '\n\n\n确定', {
          x: 1330,
          y: 520,
          width: 350,
          height: 350,
          skin: 'template/keyboard/img/keyboard-btn-3.png',
        }),
        key('keyboardBtnClearNode', '清空', { ...wide, x: 610 }),
        key('keyboardBtnDelNode', '删除', { ...wide, x: 970, skin: usualKeys.del }),
        { type: 'Box', props: { mouseThrough: true }, child: letterKeys },
      ],
    },
    gearBox(),
    againButton(),
    ...marks(),
  ],
})
