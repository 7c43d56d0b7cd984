import { type Rect, stage, type Text } from '#stage'
import { GApi } from '../../GApi/GApi.ts'

/** A stage length in the page's pixels. */
export const stageToPagePx = (kind: keyof Rect, value: number): number =>
  kind === 'x' || kind === 'width'
    ? (value * window.innerWidth) / stage.width
    : (value * window.innerHeight) / stage.height

interface Scrolling {
  /** Milliseconds to the end of the way. */
  time: number
  scale: number
  /** From below the area; else on from where the lines are. */
  init: boolean
}

// The shell draws and scrolls lines over this page, which slow devices do more smoothly. Nobody waits for it.

export function htmlInitScrollArea({ x, y, width, height }: Rect): void {
  GApi.post('htmlInitScrollArea', {
    x: stageToPagePx('x', x),
    y: stageToPagePx('y', y),
    width: stageToPagePx('width', width),
    height: stageToPagePx('height', height),
  })
}

export function htmlStartScroll({ text, fontSize, color, bold }: Text, scrolling: Scrolling): void {
  const lines = { type: 'watch-ver', text, fontSize: stageToPagePx('height', fontSize), color, bold }
  GApi.post('htmlStartScroll', { ...lines, ...scrolling })
}

export function htmlHideScroll(): void {
  GApi.post('htmlHideScroll')
}
