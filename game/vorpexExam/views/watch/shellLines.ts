import { type Rect, stage, type Text } from '#stage'
import { GApi } from '../../GApi/GApi.ts'

/** This page's part of a stage length, in pixels. */
const across = (value: number) => (value * window.innerWidth) / stage.width
const down = (value: number) => (value * window.innerHeight) / stage.height

interface Scrolling {
  /** Milliseconds to the end of the way. */
  time: number
  scale: number
  /** From below the area; else on from where the lines are. */
  init: boolean
}

// The shell draws and scrolls lines over this page, which slow devices do more smoothly. Nobody waits for it.

export function htmlInitScrollArea({ x, y, width, height }: Rect): void {
  GApi.post('htmlInitScrollArea', { x: across(x), y: down(y), width: across(width), height: down(height) })
}

export function htmlStartScroll({ text, fontSize, color, bold }: Text, scrolling: Scrolling): void {
  const lines = { type: 'watch-ver', text, fontSize: down(fontSize), color, bold }
  GApi.post('htmlStartScroll', { ...lines, ...scrolling })
}

export function htmlHideScroll(): void {
  GApi.post('htmlHideScroll')
}
