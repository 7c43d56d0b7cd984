/** The templates that have a view in the exam, and their titles. */
const live = {
  sudoku: '数独',
  beadDigitConnect: '数珠连连看',
  findLollipop: '寻找棒棒糖',
  alphabetMemory: '字母秒记',
  '24point': '24点心算',
  gameSchulte: '舒尔特',
  reactionCount: '反应算',
  clearScreen: '清屏算',
  watchPK: '看心算',
  watch: '看心算',
  watchBead: '看珠算',
  listen: '听心算',
  light: '闪电算',
  beadToDigit: '看珠写数',
  memory: '数码秒记',
} as const

/** These still name a question in the header, though the exam has no view for them. */
const dormant = {
  pk: '个人挑战赛',
  link: '心算挑战',
  ski: '心算挑战',
  bigStomachKing: '心算挑战',
  table: '趣味心算',
  listenBead: '听珠算',
  beadAddDigit: '珠加数',
  digitChoiceBead: '看数选珠',
  digitDrawBead: '看数画珠',
  listenDrawBead: '听数画珠',
  formsDrawBead: '画珠练习',
  match: '找朋友',
  doubleCal: '一脑双算',
  listenPluckBead: '听数拨珠',
  findFriend: '心算消消乐',
  hitmole: '珠像打地鼠',
  defendCastle: '保卫城堡',
} as const

export type LiveTemplateId = keyof typeof live
export type TemplateId = LiveTemplateId | keyof typeof dormant | 'teamWatch' | 'watchPKTemplate'

const titleIn = (titles: Readonly<Record<string, string>>, id: string): string =>
  Object.hasOwn(titles, id) ? titles[id] : ''

/** What the rest screen calls the part that comes next. */
export const restName = (id: string): string => titleIn(live, id)

/** What the header and the live report call a question. */
export const modeTitle = (id: string): string => restName(id) || titleIn(dormant, id)
