/*
 * Ties a kind of question to the pictures, and mostly also the recorded prompt, that announce it.
 * The table is partial on purpose: announcementOf compares the given string with the table's own
 * keys, so a kind that isn't listed, or any other string, gets an empty list of signs and no
 * prompt instead of an error.
 */
import type { TemplateId } from '../../model/contract.ts'
import type { PromptKey } from './prompts.ts'

/** The discs that tell without words how a question comes and what is done with it. */
type Sign =
  'eyes' | 'ear' | 'flash' | 'head' | 'abacus' | 'digits' | 'pencil' | 'finger' | 'times' | 'plus' | 'friends'

interface Announcement {
  /**
   * Read in order, and a sign may come twice: doubleCal has two heads for its two calculations.
   * Never undefined, so callers can loop over it without a check.
   */
  signs: readonly Sign[]
  /** Chinese. */
  prompt?: PromptKey
}

/**
 * A kind may have signs but no prompt, as verticalMultiply has, so a reader of this table must
 * allow for both cases.
 */
const announcements: { readonly [Kind in TemplateId]?: Announcement } = {
  watch: { signs: ['eyes', 'head'], prompt: 'noticeWatch' },
  watchBead: { signs: ['eyes', 'abacus'], prompt: 'noticeWatchBead' },
  listen: { signs: ['ear', 'head'], prompt: 'noticeListen' },
  listenBead: { signs: ['ear', 'abacus'], prompt: 'noticeListenBead' },
  light: { signs: ['flash', 'head'], prompt: 'noticeLight' },
  beadToDigit: { signs: ['abacus', 'digits'], prompt: 'noticeBeadToDigit' },
  beadAddDigit: { signs: ['abacus', 'plus', 'digits'], prompt: 'noticeBeadAddDigit' },
  digitChoiceBead: { signs: ['digits', 'finger', 'abacus'], prompt: 'noticeDigitChoiceBead' },
  memory: { signs: ['digits', 'head'], prompt: 'noticeMemory' },
  digitDrawBead: { signs: ['digits', 'pencil', 'abacus'], prompt: 'noticeDigitDrawBead' },
  listenDrawBead: { signs: ['ear', 'pencil', 'abacus'], prompt: 'noticeListenDrawBead' },
  formsDrawBead: { signs: ['pencil', 'abacus'], prompt: 'noticeFormsDrawBead' },
  match: { signs: ['friends'], prompt: 'noticeMatch' },
  doubleCal: { signs: ['head', 'head'], prompt: 'noticeDoubleCal' },
  listenPluckBead: { signs: ['ear', 'finger', 'abacus'], prompt: 'noticeListenPluckBead' },
  verticalMultiply: { signs: ['eyes', 'times'] },
  listenBeadToDigit: { signs: ['ear', 'abacus', 'digits'], prompt: 'noticeListenBeadToDigit' },
}

/** What announces a kind of question besides its name. */
export const announcementOf = (kind: string): Announcement =>
  Object.entries(announcements).find(([id]) => id === kind)?.[1] ?? { signs: [] }
