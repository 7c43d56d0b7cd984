/** Words that the synthesiser reads wrongly, written with signs of the right sound or in its own phonemes. */
const homophones: Record<string, string> = {
  个位: '各位',
  个人: '各人',
  一脑: '亿脑',
  打地鼠: '打第鼠',
  // Not 点心, the snack.
  点心算: '点辛算',
  // Its own 二 is a bare "uh" that is taken for 八. After a bracket or quotation mark, phonemes are read only as a
  // word of their own.
  二: " [['@51r.]] ",
  // The same in 舒尔特.
  尔: " [['@21r.]] ",
}

const misread = new RegExp(Object.keys(homophones).join('|'), 'g')

export const respelled = (text: string): string => text.replace(misread, word => homophones[word])
