import type { Scroll, ScrollArea } from '#common/bridge/methods'
import { type Rect, stage } from '#stage'
import { GApi } from '../../GApi/GApi.ts'
import { $_GAME } from '../../state/address.ts'

/** A stage length, or a place across or down the stage, in the page's pixels. */
export function stageToPagePx(kind: keyof Rect, value: number): number {
  const from = stage.toPage({ x: 0, y: 0 })
  const to = stage.toPage({ x: value, y: value })
  if (kind === 'x' || kind === 'y') return to[kind]
  return kind === 'width' ? to.x - from.x : to.y - from.y
}

type ScrollAreaParam = ScrollArea

interface ScrollStartParam extends Required<Scroll> {
  type: 'watch-ver'
  scale: number
}

// The shell draws and scrolls lines over this page, which slow devices do more smoothly. Nobody waits for it.

export function htmlInitScrollArea(area: ScrollAreaParam): void {
  if ($_GAME.useHtml) GApi.post('htmlInitScrollArea', area)
}

export function htmlStartScroll(scroll: ScrollStartParam): void {
  if ($_GAME.useHtml) GApi.post('htmlStartScroll', scroll)
}

export function htmlHideScroll(): void {
  if ($_GAME.useHtml) GApi.post('htmlHideScroll')
}
