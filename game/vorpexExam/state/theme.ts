/*
 * Keeps one shared set of colours and switches it in place between dark and light, so whoever
 * holds $_color sees the change. The choice is made once on import and also noted in $_configs,
 * which isLightTheme reads.
 */
import { $_configs, $_GET } from './address.ts'
import { $_RANK, hasOwnLook } from './round.ts'

const dark = {
  bgColor: '#0a1f34',
  digitBlod: false,
  digitColor: '#ffffff',
  digitFont: 'Arial',
  textColor: '#ffffff',
  drawLineColor: '#ffffff',
  baseLabelColor: '#ffffff',
}

const light: typeof dark = {
  bgColor: '#F1EBD8',
  digitBlod: true,
  digitColor: '#000',
  digitFont: 'Arial',
  textColor: '#000',
  drawLineColor: '#000',
  baseLabelColor: '#000',
}

/** The colours of this page. */
export const $_color = { ...dark }

/** 0 dark, 1 light; anything else changes nothing. */
export function setGlobalColorType(type: number): void {
  // NaN ends here too, so a bgcolorType that is no number leaves the dark start colours.
  if (type !== 0 && type !== 1) return
  Object.assign($_color, type === 1 ? light : dark)
  $_configs.bgcolorType = type
}

// An address that names a type wins, even an empty one, which counts as 0; otherwise true becomes
// 1 and false 0.
setGlobalColorType(Number($_GET.bgcolorType ?? hasOwnLook($_RANK.matchId)))

export const isLightTheme = (): boolean => $_configs.bgcolorType === 1
