import { onBeforeMount, onBeforeUnmount } from 'vue'

type Handler = () => void

/** The widget kit's boxes lie over every screen, also over one that comes after them. */
const layers = { screens: [] as Handler[], boxes: [] as Handler[] }

/** The phone's back key goes to who took it last; the answer gives it back to the one before. */
export function takeBackKey(handler: Handler, layer: keyof typeof layers = 'screens'): () => void {
  const handlers = layers[layer]
  document.addEventListener('backbutton', press)
  handlers.push(handler)
  return () => {
    const index = handlers.lastIndexOf(handler)
    if (index >= 0) handlers.splice(index, 1)
  }
}

/** The component has the back key while it is shown; its children have it before it. */
export function useBackKey(handler: Handler): void {
  let giveBack: (() => void) | undefined
  onBeforeMount(() => {
    giveBack = takeBackKey(handler)
  })
  onBeforeUnmount(() => giveBack?.())
}

function press(): void {
  const handler = layers.boxes.at(-1) ?? layers.screens.at(-1)
  handler?.()
}
