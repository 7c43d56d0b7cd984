import { nextTick, ref } from 'vue'

/** The current screen is shown. */
export const isRouterAlive = ref(true)

/** Builds the current screen anew. */
export async function reload(): Promise<void> {
  isRouterAlive.value = false
  await nextTick()
  isRouterAlive.value = true
}
