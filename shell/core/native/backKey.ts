import { onBeforeUnmount, onMounted } from 'vue'

type Handler = () => void

const handlers: Handler[] = []

/** The phone's back key goes to who took it last; the answer gives it back to the one before. */
export function takeBackKey(handler: Handler): () => void {
  if (!handlers.length) document.addEventListener('backbutton', press)
  handlers.push(handler)
  return () => {
    const index = handlers.lastIndexOf(handler)
    if (index >= 0) handlers.splice(index, 1)
  }
}

/** The component has the back key while it is shown. */
export function useBackKey(handler: Handler): void {
  let giveBack: (() => void) | undefined
  onMounted(() => {
    giveBack = takeBackKey(handler)
  })
  onBeforeUnmount(() => giveBack?.())
}

function press(): void {
  handlers.at(-1)?.()
}
