/*
 * Shows a game's alerts and lets the game close one by its text, through the abort signal kept
 * while it is open.
 */
import { textOf } from '#common/read'
import { alert } from '../lib/dialogs.ts'
import { failureText } from '../lib/failures.ts'

/** Those on screen, by their texts. */
const shown = new Map<string, AbortController>()

export async function showAlert(param: unknown, reply: () => void): Promise<void> {
  const text = textOf(param)
  const closing = new AbortController()
  shown.set(text, closing)
  if (await alert(failureText(text), closing.signal)) reply()
  // The same text may have been shown again meanwhile; that newer entry must stay closable.
  if (shown.get(text) === closing) shown.delete(text)
}

export const closeAlert = (text: unknown): void => shown.get(textOf(text))?.abort()
