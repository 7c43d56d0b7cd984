import { Button, type Image, Label, Panel, type Sprite, stage, Text, type TextInput } from '#stage'
import { FONT_TYPE } from '../../lang.ts'
import type { DigitKey } from '../../model/contract.ts'
import { $_configs } from '../../state/address.ts'
import { $_color } from '../../state/theme.ts'
import { anchorAtCentre, pulse } from '../../Util/pressZoom.ts'
import { quicklyAdaptfontSize, replaceTextAll } from '../../widgets/translation.ts'

type KeyName = `keyboardBtn${DigitKey | 'Dot' | 'Minus' | 'Clear' | 'Del' | 'Ok'}Node`

/** What the page's look and the screen's shape change of a question view. */
export interface ThemedView extends Sprite, Partial<Readonly<Record<KeyName, Button>>> {
  keyboardNode?: Sprite
  readonly keyboardBg?: Sprite
  readonly keyboardReplyNode?: TextInput
  readonly btnAgainNode?: Sprite
  readonly reloadAudiosNode?: Button
  readonly questionRenderingText?: Label | Text
  readonly nextNodeBg?: Sprite
  readonly resultRightNode?: Sprite
  readonly resultWrongNode?: Sprite
  readonly radical?: Image
  drawLineColor?: string
  /** What the view keeps free for the keypad, and on its other side. */
  paddingRight?: number
  readonly paddingLeft?: number
}

const labelFont = FONT_TYPE === 'RUS' ? 'Arial' : 'SimHei'

const digitKeys: readonly DigitKey[] = ['0', '1', '2', '3', '4', '5', '6', '7', '8', '9']

/** The keypad of the dark theme. */
const darkKeys: readonly { skin: string; color: string; names: readonly KeyName[] }[] = [
  {
    skin: 'img/keyboard3-btn-0.png',
    color: '#455f84',
    names: [
      ...digitKeys.map((digit): KeyName => `keyboardBtn${digit}Node`),
      ...(['keyboardBtnDotNode', 'keyboardBtnMinusNode', 'keyboardBtnClearNode'] as const),
    ],
  },
  { skin: 'img/keyboard3-btn-1.png', color: '#7c1313', names: ['keyboardBtnDelNode'] },
  { skin: 'img/keyboard3-btn-2.png', color: '#0e771f', names: ['keyboardBtnOkNode'] },
]

/** Gives a question view the page's colours and language, once, when it is built. */
export function initUIAndLanguage(view: ThemedView): void {
  const { keyboardNode, btnAgainNode, questionRenderingText, nextNodeBg } = view
  if (keyboardNode) keyboardNode.cacheAs = 'bitmap'
  setLabelColor(view, $_color.baseLabelColor)
  if (btnAgainNode) btnAgainNode.zOrder = 10
  if (view.drawLineColor) view.drawLineColor = $_color.drawLineColor
  if (questionRenderingText) questionRenderingText.color = $_color.digitColor
  if (nextNodeBg instanceof Label) nextNodeBg.bgColor = $_color.bgColor
  // The marks are as large as their pictures.
  for (const mark of [view.resultRightNode, view.resultWrongNode]) if (mark) mark.width = mark.height = 0
  if ($_configs.bgcolorType !== 1) darken(view)
  if (FONT_TYPE !== 'CN') {
    replaceTextAll(view)
    for (const plate of [btnAgainNode, view.reloadAudiosNode]) if (plate instanceof Button) clearEnds(plate)
  }
}

/** Keeps a long label off the round ends of its plate. */
const clearEnds = (plate: Button): void => quicklyAdaptfontSize(plate, { max_width: plate.width - 40 })

/** Colours every label and text under a node. */
export function setLabelColor(node: Sprite, color: string): void {
  if (node instanceof Label || node instanceof Text) node.set({ color, font: labelFont })
  for (const child of node.children) setLabelColor(child, color)
}

function darken(view: ThemedView): void {
  const { keyboardNode, keyboardBg, keyboardReplyNode, radical } = view
  if (keyboardBg) keyboardBg.visible = false
  if (radical) radical.skin = 'img/radical2.png'
  if (keyboardReplyNode) {
    keyboardReplyNode.set({ skin: 'img/keyboard3-input.png', color: '#000000', bold: true })
  }
  for (const { skin, color, names } of darkKeys) {
    for (const name of names) {
      const key = view[name]
      if (key) restyleKey(key, skin, color)
    }
  }
  // A pressed key grows over the keypad's edge.
  if (keyboardNode instanceof Panel) keyboardNode.clipping = false
  if (keyboardNode?.right === 0 && keyboardNode.left === undefined) keyboardNode.right = 15
}

/** The key keeps its place, and grows about its centre for a moment when it is pressed. */
function restyleKey(key: Button, skin: string, labelColors: string): void {
  key.set({ skin, stateNum: 1, labelColors, labelBold: true })
  if (FONT_TYPE === 'RUS') key.labelFont = labelFont
  anchorAtCentre(key)
  key.on('mousedown', key, () => onTouchStart(key))
}

export const onTouchStart = (key: Button): void => pulse(key, 1.1)

/** Makes the keypad smaller on a screen narrower than the design, and gives the factor. */
export function scaleKeyboard(view: ThemedView): number {
  const factor = stage.width / stage.designWidth
  const { keyboardNode } = view
  if (!keyboardNode || factor >= 1 || keyboardNode.scaleX === factor) return 1
  keyboardNode.scaleX = keyboardNode.scaleY = factor
  const { width, height } = keyboardNode.measuredBounds()
  keyboardNode.top = (stage.height - height) / 4
  view.paddingRight = width
  return factor
}

interface Fitted {
  readonly contentWidth: number
  readonly spaceLeft: number
  readonly spaceRight: number
  setScale(factor: number): void
}

/** Makes an abacus small enough for the room beside the keypad, and gives the factor. */
export function scaleBead(
  { displayWidth, paddingLeft = 0, paddingRight = 0 }: ThemedView,
  abacus: Fitted,
): number {
  const room = displayWidth - paddingRight - paddingLeft - 80
  const need = abacus.contentWidth + abacus.spaceLeft + abacus.spaceRight
  if (need <= room) return 1
  abacus.setScale(room / need)
  return room / need
}
