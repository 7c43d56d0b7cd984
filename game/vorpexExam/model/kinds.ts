import type { SoundKey } from '../Resource.ts'

/** The discs that tell without words how a question comes and what is done with it. */
type Sign =
  'eyes' | 'ear' | 'flash' | 'head' | 'abacus' | 'digits' | 'pencil' | 'finger' | 'times' | 'plus' | 'friends'

/** A recorded name; the voice is Chinese. */
export type PromptKey = Extract<SoundKey, `notice${string}`>

/** What the exam, its notices and the panel of the duel games have to know of a kind of question. */
export interface QuestionKind {
  readonly notice: {
    /** Titles call it so too. */
    readonly name: string
    readonly signs: readonly Sign[]
    /** A kind without one stays unspoken in every language, and the board of a duel game doesn't announce it. */
    readonly prompt: PromptKey | undefined
  }
  readonly question: {
    /** Written as a sum, number by number in one place, by a voice, or as only its own view knows. */
    readonly comes: 'written' | 'flashed' | 'spoken' | 'own'
    /**
     * By one text that is compared with the right one; by several parts, which are judged in a way of their own; or by a
     * number in beads, on a board or on the student's real abacus.
     */
    readonly answered: 'text' | 'parts' | 'board' | 'abacus'
    /** What this page makes and the room doesn't know: the number itself, or only the right answer. */
    readonly madeHere: 'number' | 'answer' | false
    /** What its view is told: a time; also a speed, and how many numbers are beads; or nothing, as it keeps its own. */
    readonly pace: 'time' | 'speed' | 'own'
    /** A setting may limit the time to read it. */
    readonly isTimed: boolean
  }
}

/** The kinds of questions, each with a view of its own. */
export const questionKinds = {
  formulaOpt: {
    notice: { name: '口诀选择', signs: [], prompt: undefined },
    question: { comes: 'own', answered: 'parts', madeHere: 'answer', pace: 'time', isTimed: false },
  },
  table: {
    notice: { name: '思维表格', signs: [], prompt: undefined },
    question: { comes: 'own', answered: 'parts', madeHere: false, pace: 'time', isTimed: false },
  },
  watch: {
    notice: { name: '看心算', signs: ['eyes', 'head'], prompt: 'noticeWatch' },
    question: { comes: 'written', answered: 'text', madeHere: false, pace: 'speed', isTimed: true },
  },
  watchBead: {
    notice: { name: '看珠算', signs: ['eyes', 'abacus'], prompt: 'noticeWatchBead' },
    question: { comes: 'written', answered: 'text', madeHere: false, pace: 'speed', isTimed: true },
  },
  listen: {
    notice: { name: '听心算', signs: ['ear', 'head'], prompt: 'noticeListen' },
    question: { comes: 'spoken', answered: 'text', madeHere: false, pace: 'time', isTimed: false },
  },
  listenBead: {
    notice: { name: '听珠算', signs: ['ear', 'abacus'], prompt: 'noticeListenBead' },
    question: { comes: 'spoken', answered: 'text', madeHere: false, pace: 'time', isTimed: false },
  },
  light: {
    notice: { name: '闪电算', signs: ['flash', 'head'], prompt: 'noticeLight' },
    question: { comes: 'flashed', answered: 'text', madeHere: false, pace: 'time', isTimed: true },
  },
  beadToDigit: {
    notice: { name: '看珠写数', signs: ['abacus', 'digits'], prompt: 'noticeBeadToDigit' },
    question: { comes: 'own', answered: 'text', madeHere: 'number', pace: 'time', isTimed: false },
  },
  beadAddDigit: {
    notice: { name: '珠加数', signs: ['abacus', 'plus', 'digits'], prompt: 'noticeBeadAddDigit' },
    question: { comes: 'own', answered: 'text', madeHere: false, pace: 'speed', isTimed: false },
  },
  digitChoiceBead: {
    notice: { name: '看数选珠', signs: ['digits', 'finger', 'abacus'], prompt: 'noticeDigitChoiceBead' },
    question: { comes: 'own', answered: 'text', madeHere: false, pace: 'time', isTimed: false },
  },
  memory: {
    notice: { name: '数码秒记', signs: ['digits', 'head'], prompt: 'noticeMemory' },
    question: { comes: 'flashed', answered: 'text', madeHere: false, pace: 'time', isTimed: false },
  },
  digitDrawBead: {
    notice: { name: '看数画珠', signs: ['digits', 'pencil', 'abacus'], prompt: 'noticeDigitDrawBead' },
    question: { comes: 'own', answered: 'board', madeHere: 'number', pace: 'time', isTimed: false },
  },
  listenDrawBead: {
    notice: { name: '听数画珠', signs: ['ear', 'pencil', 'abacus'], prompt: 'noticeListenDrawBead' },
    question: { comes: 'spoken', answered: 'board', madeHere: 'number', pace: 'own', isTimed: false },
  },
  formsDrawBead: {
    notice: { name: '画珠练习', signs: ['pencil', 'abacus'], prompt: 'noticeFormsDrawBead' },
    question: { comes: 'own', answered: 'text', madeHere: 'answer', pace: 'own', isTimed: false },
  },
  match: {
    notice: { name: '找朋友', signs: ['friends'], prompt: 'noticeMatch' },
    question: { comes: 'own', answered: 'text', madeHere: false, pace: 'own', isTimed: false },
  },
  doubleCal: {
    notice: { name: '一脑双算', signs: ['head', 'head'], prompt: 'noticeDoubleCal' },
    question: { comes: 'own', answered: 'parts', madeHere: false, pace: 'time', isTimed: false },
  },
  listenPluckBead: {
    notice: { name: '听数拨珠', signs: ['ear', 'finger', 'abacus'], prompt: 'noticeListenPluckBead' },
    question: { comes: 'spoken', answered: 'abacus', madeHere: 'number', pace: 'own', isTimed: false },
  },
  verticalMultiply: {
    notice: { name: '竖式乘算', signs: ['eyes', 'times'], prompt: undefined },
    question: { comes: 'written', answered: 'text', madeHere: false, pace: 'speed', isTimed: false },
  },
  listenBeadToDigit: {
    notice: { name: '听珠译数', signs: ['ear', 'abacus', 'digits'], prompt: 'noticeListenBeadToDigit' },
    question: { comes: 'spoken', answered: 'text', madeHere: false, pace: 'time', isTimed: false },
  },
} satisfies Record<string, QuestionKind>

export type TemplateId = keyof typeof questionKinds

const byId = new Map<string, QuestionKind>(Object.entries(questionKinds))

/** The kind of that name; nothing when this page doesn't know it. */
export const kindOf = (id = ''): QuestionKind | undefined => byId.get(id)
