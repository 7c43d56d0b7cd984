import { textTools } from '#shared/text/textTools'
import { FONT_TYPE } from '../lang.ts'

/** This page's ways to make texts of other languages fit. */
export const textFunctions = textTools(() => FONT_TYPE, { movesUnaligned: true })

export const { fontSizeChangeByBitAuto, wordWrap } = textFunctions
