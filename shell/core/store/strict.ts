import type { PiniaPlugin } from 'pinia'
import { log } from '#common/log'

/** Tells a developer of every change of state that no mutation of its module has made. */
export const strict: PiniaPlugin = ({ store }) => {
  let running = 0
  store.$onAction(({ after, onError }) => {
    running++
    for (const atEnd of [after, onError]) atEnd(() => void running--)
  }, true)
  const check = () =>
    running > 0 || log.error(`[store ${store.$id}] the state has changed outside of a mutation`)
  store.$subscribe(check, { detached: true, flush: 'sync' })
}
