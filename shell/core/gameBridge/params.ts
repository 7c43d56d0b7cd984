/*
 * Turns what a game page sends, which may have any shape, into the typed values that the shell
 * works with. Each reader first insists on a record and throws otherwise, then converts member by
 * member, so a wrong member type is not an error by itself.
 */
import type { Scroll, ScrollArea } from '#common/bridge/methods'
import { isRecord, numberOf, textOf } from '#common/read'
import type { Toast } from '../lib/dialogs.ts'

/**
 * Callers can destructure the result without a check of their own; the members are still
 * `unknown`.
 */
const required = (param: unknown): Record<string, unknown> => {
  if (isRecord(param)) return param
  throw new Error('The game has sent no record')
}

export function readScrollArea(param: unknown): ScrollArea {
  const { x, y, width, height } = required(param)
  return { x: numberOf(x), y: numberOf(y), width: numberOf(width), height: numberOf(height) }
}

export function readScroll(param: unknown): Scroll {
  // `fontSize` and `color` stay absent when they weren't sent, so a receiver can tell "not given"
  // from a value.
  const { text, time, fontSize, bold, color, init } = required(param)
  return {
    text: textOf(text),
    time: numberOf(time),
    ...(fontSize !== undefined && { fontSize: numberOf(fontSize) }),
    ...(color !== undefined && { color: textOf(color) }),
    bold: Boolean(bold),
    init: Boolean(init),
  }
}

const toastTypes = ['success', 'warning', 'info', 'error'] as const

/** A toast comes as JSON text. */
export function readToast(param: unknown): Toast {
  // Text that isn't JSON throws here, as does JSON that holds no record.
  const { type, message, duration, showClose } = required(JSON.parse(textOf(param)))
  return {
    type: toastTypes.find(known => known === type) ?? 'info',
    message: textOf(message),
    ...(duration !== undefined && { duration: numberOf(duration) }),
    showClose: Boolean(showClose),
  }
}

/** How a game wants the back button over it to look. */
export interface BackStyle {
  color?: string
  display?: string
}

export function readBackStyle(param: unknown): BackStyle {
  const { color, display } = required(JSON.parse(textOf(param)))
  return { color: textOf(color) || undefined, display: textOf(display) || undefined }
}

export function readLoginRequest(param: unknown): { from: string; iframeRedirect: string } {
  const { from, iframeRedirect } = required(param)
  return { from: textOf(from), iframeRedirect: textOf(iframeRedirect) }
}
