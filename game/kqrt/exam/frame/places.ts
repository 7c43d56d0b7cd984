/** Distances from the screen's edges; one that is left out stays as it is. */
interface Place {
  right: number
  top?: number
}

export interface Surroundings {
  width: number
  isNarrow: boolean
  modeNameBottom: number
  badgeWidth: number
  /** Only while the part has hearts. */
  heartsWidth: number | undefined
  /** The view's keypad, or its gears. */
  anchor: { x: number; bottom: number }
}

/** Where the timer badge and the hearts stand while a view is on screen, if nothing else stands there. */
export function placesFor(id: string, around: Surroundings): { badge: Place; hearts?: Place } {
  const { width, isNarrow, modeNameBottom, badgeWidth, heartsWidth, anchor } = around
  const besideKeypad = width - anchor.x + 30
  const right = isNarrow ? 50 : besideKeypad
  const underTitle = (length: number) => ({ right: width - length - 50, top: modeNameBottom + 50 })
  switch (id) {
    case 'alphabetMemory':
      return { badge: isNarrow ? { right: 40, top: anchor.bottom + 20 } : { right: 40 } }
    case 'watchPK':
      return { badge: { right: besideKeypad, top: 60 } }
    case 'reactionCount':
      return { badge: { right, top: 40 } }
    case 'beadToDigit':
    case 'memory':
      return { badge: underTitle(badgeWidth) }
    case 'watch':
    case 'listen':
    case 'clearScreen': {
      const badge = { right, top: 50 }
      if (heartsWidth === undefined) return { badge }
      const edge = id === 'clearScreen' ? besideKeypad : right
      return { badge, hearts: { right: edge + badgeWidth + 30, top: 50 } }
    }
    case 'light':
      if (heartsWidth === undefined) return { badge: underTitle(badgeWidth) }
      return { badge: underTitle(heartsWidth + 50 + badgeWidth), hearts: underTitle(heartsWidth) }
    default:
      return { badge: { right: 100, top: 50 } }
  }
}
