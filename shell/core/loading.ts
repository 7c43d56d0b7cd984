import { shallowReactive } from 'vue'

/** The texts of what is under way; the root view shows the latest over the whole page. */
export const loading = shallowReactive<{ text: string }[]>([])

/** Shows a sign of life until the answer is called. */
export function showLoading(text: string): () => void {
  const entry = { text }
  loading.push(entry)
  return () => {
    const index = loading.indexOf(entry)
    if (index >= 0) loading.splice(index, 1)
  }
}
