import { ref } from 'vue'

/** Another key builds the current screen anew. */
export const screenKey = ref(0)

export function reload(): void {
  screenKey.value++
}
