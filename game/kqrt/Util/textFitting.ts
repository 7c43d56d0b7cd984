import { widthInUnits } from '#shared/text/textFit'
import { textTools } from '#shared/text/textTools'
import { FONT_TYPE } from '../state/language.ts'

export { findCenterSpace } from '#shared/text/textFit'
export { FONT_TYPE }

export const DEFAULT_AVATAR = 'img/defult-avator.png'

/** Ideographs, Hangul syllables and kana. */
const wide = /[\u4e00-\u9fff\uac00-\ud7af\u3040-\u30ff]/g

/** The width of a text in halves of its font size. */
export const countStrToBit = (text: string): number => widthInUnits(text, wide)

export const {
  fontSizeChangeByBitAuto,
  fontSizeChangeByBit,
  wordWrap,
  wordWrap2,
  fontChange,
  imageLoadingChangeAll,
} = textTools(() => FONT_TYPE, { unitsOf: countStrToBit })
