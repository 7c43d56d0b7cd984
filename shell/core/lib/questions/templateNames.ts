/** What three lists call each template; a list that lacks one has no name for it. */
const names: Readonly<Record<string, readonly [mode: string, template: string, homework: string]>> = {
  mental: ['看心算', '', ''],
  watch: ['看珠算', '看心算', '看心算'],
  watchBead: ['看珠算', '看珠算', '看珠算'],
  light: ['闪电算', '闪电算', '闪电算'],
  listen: ['听心算', '听心算', '听心算'],
  listenBead: ['听珠算', '听珠算', '听珠算'],
  beadToDigit: ['看珠写数', '看珠写数', '数珠互译（看影像写数字）'],
  beadAddDigit: ['珠加数', '珠加数', '数珠互译（影像加数字）'],
  digitChoiceBead: ['看数选珠', '数珠互译（看数选珠）', '数珠互译（看数选珠）'],
  memory: ['数码秒记', '数码秒记', '数码秒记'],
  digitDrawBead: ['看数画珠', '看数画珠', '数珠互译（看数字画影像）'],
  match: ['找朋友', '找朋友', '找朋友'],
  listenDrawBead: ['听数画珠', '听数画珠', '数珠互译（听数画影像）'],
  formsDrawBead: ['画珠训练', '画珠训练', '画珠训练'],
  doubleCal: ['一脑双算', '一脑双算', '一脑双算'],
  listenPluckBead: ['听数拨珠', '听数拨珠', '听数拨珠'],
  formulaOpt: ['口诀选择', '口诀选择', '口诀选择'],
  game: ['游戏模板', '游戏模板', '游戏模板'],
  table: ['思维表格', '', ''],
  wsrs: ['认识位数', '', ''],
  listenBeadToDigit: ['', '听珠译数', ''],
}

/**
 * Positions in the tuples of `names`, so both must keep the same order.
 */
const lists = { mode: 0, template: 1, homework: 2 } as const

/** A table's value for a code from outside. */
export const own = <Value>(table: Readonly<Record<string, Value>>, code: unknown): Value | undefined =>
  Object.hasOwn(table, String(code)) ? table[String(code)] : undefined

/**
 * An unknown code and a code that the list has no name for both give an empty text: 'table' is
 * named under `mode` but is empty under `homework`. Callers that need to tell the two apart must
 * look the code up themselves. Going through `own` keeps inherited members such as 'constructor'
 * from passing for templates.
 */
export const templateName = (list: keyof typeof lists, code: string): string =>
  own(names, code)?.[lists[list]] ?? ''
