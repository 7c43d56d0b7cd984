import { onBeforeUnmount, watch } from 'vue'

/** How many things lay over their screen when this entry of the browser's history was made. */
const layersHere = (): number => Number(window.history.state?.layers ?? 0)

/**
 * The browser's back button does what the phone's key does while something lies over the screen, and doesn't leave
 * the screen below. `depth` tells in how many steps `back` leads out of it.
 */
export function useBackButton(depth: () => number, back: () => void): void {
  const below = layersHere()
  const { href } = window.location
  let entries = 0

  function follow(steps: number): void {
    const gone = entries - steps
    for (; entries < steps; entries++)
      window.history.pushState({ ...window.history.state, layers: below + entries + 1 }, '')
    entries = steps
    if (gone > 0) window.history.go(-gone)
  }

  function leave(): void {
    const left = Math.max(0, layersHere() - below)
    // Also after `go`, which has nothing more to close.
    if (left >= entries) return
    entries = left
    back()
  }

  watch(depth, follow, { immediate: true })
  window.addEventListener('popstate', leave)
  onBeforeUnmount(() => {
    window.removeEventListener('popstate', leave)
    if (window.location.href === href) follow(0)
  })
}
