export interface TextStyle {
  font: string
  fontSize: number
  /** As in style sheets: "#c00", "white". */
  color: string
  bold: boolean
  italic: boolean
  underline: boolean
  align: 'left' | 'center' | 'right'
  valign: 'top' | 'middle' | 'bottom'
  /** Between two lines, on top of their height. */
  leading: number
  /** "top,right,bottom,left", each may be negative. */
  padding: string
  wordWrap: boolean
  /** Whether text may reach over the edges of a node with a set size. */
  overflow: 'visible' | 'hidden'
  /** Width of the outline. */
  stroke: number
  strokeColor: string
}

export const plainStyle: Readonly<TextStyle> = {
  font: 'Arial',
  fontSize: 12,
  color: '#000000',
  bold: false,
  italic: false,
  underline: false,
  align: 'left',
  valign: 'top',
  leading: 0,
  padding: '0,0,0,0',
  wordWrap: false,
  overflow: 'visible',
  stroke: 0,
  strokeColor: '#000000',
}

/** Line height and baseline depend on the size alone: what is centred stays so in every font a device has. */
export const lineShare = 1.16
export const baselineShare = 0.94

/**
 * Where the font is missing Arial comes first: layouts reckon with its digits, and a browser's own may be wider.
 * Where no other has Chinese characters, the one that does is named: a search for each of them takes long.
 */
export const familiesOf = (font: string): string => `"${font}", Arial, "Noto Sans CJK SC", sans-serif`

/** The font as the canvas wants it. */
export function fontOf({ font, fontSize, bold, italic }: TextStyle): string {
  return `${italic ? 'italic ' : ''}${bold ? 'bold ' : ''}${fontSize}px ${familiesOf(font)}`
}
