/*
 * Builds a table of predicates, nearly all of which compare a view's `templateId` with one fixed
 * word. They accept any value: what `isRecord` turns down gives false before the property is read.
 */
import { isRecord } from '#common/read'
import type { ContestTemplateSetting } from '../model/records.ts'
import type { TemplateId } from '../model/templates.ts'

/** A view is known by its own word, so that no test needs a class that the page may not have loaded. */
const is =
  (id: TemplateId) =>
  (view: unknown): boolean =>
    isRecord(view) && view.templateId === id

/**
 * The word is the template's id and need not resemble the key: `isGame24Point` looks for
 * '24point'.
 */
export const viewTests = {
  isReactionCount: is('reactionCount'),
  isClearScreen: is('clearScreen'),
  isWatchPK: is('watchPK'),
  isDefendCastle: is('defendCastle'),
  isHitmole: is('hitmole'),
  isFindFriend: is('findFriend'),
  isPK: is('pk'),
  isBigStomachKing: is('bigStomachKing'),
  isLink: is('link'),
  isSki: is('ski'),
  isTable: is('table'),
  isWatch: is('watch'),
  isWatchBead: is('watchBead'),
  isListen: is('listen'),
  isListenBead: is('listenBead'),
  isLight: is('light'),
  isBeadToDigit: is('beadToDigit'),
  isBeadAddDigit: is('beadAddDigit'),
  isDigitChoiceBead: is('digitChoiceBead'),
  isMemory: is('memory'),
  isDigitDrawBead: is('digitDrawBead'),
  isListenDrawBead: is('listenDrawBead'),
  isFormsDrawBead: is('formsDrawBead'),
  isMatch: is('match'),
  isDoubleCal: is('doubleCal'),
  isListenPluckBead: is('listenPluckBead'),
  isGameSchulte: is('gameSchulte'),
  isGame24Point: is('24point'),
  isAlphabetMemory: is('alphabetMemory'),
  isFindLollipop: is('findLollipop'),
  isBeadDigitConnect: is('beadDigitConnect'),
  isSudoku: is('sudoku'),
  // Unlike the others, this takes a template's setting instead of a view and goes by its group, so
  // a setting of another group gives false whatever its template is.
  isChapterSetTemplateMatch: ({ group }: ContestTemplateSetting): boolean => group === 'match',
}
