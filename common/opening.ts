declare global {
  /** Loads the page anew as soon as its server answers. */
  var reloadPage: () => void
  /** What was waited for has come after all. */
  var stayOnPage: () => void
}

/** What a page shows before its own code runs (`tools/opening.html`): a sign of life, and after ten seconds the offer to load it anew. */
const opening = globalThis.document?.getElementById('opening')
let isOver = false
let waits = 0

function show(): void {
  if (!opening) return
  opening.hidden = isOver && waits === 0
  if (opening.hidden) stayOnPage()
}

/** The first screen is there; from now on each shows by itself that something is on its way. */
export function endOpening(): void {
  isOver = true
  opening?.classList.add('over')
  show()
}

/**
 * From ten seconds on, until the answer is called, the page offers to be loaded anew. For scripts that come on demand:
 * a browser asks for each of them once, so a line that swallows the request leaves nothing else to do.
 * `before` runs when the student takes the offer.
 */
export function offerReload(text: string, before = () => {}): () => void {
  const button = opening?.querySelector('button')
  if (button) {
    button.textContent = text
    button.onclick = () => {
      before()
      reloadPage()
    }
  }
  waits++
  show()
  return () => {
    waits--
    show()
  }
}
