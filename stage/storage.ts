/** Texts that outlive the page, shared by all pages of the origin. Without storage the page goes on. */
export const storage = {
  get(key: string): string | undefined {
    return attempt(() => localStorage.getItem(key)) ?? undefined
  },

  set(key: string, text: string): void {
    attempt(() => localStorage.setItem(key, text))
  },

  remove(key: string): void {
    attempt(() => localStorage.removeItem(key))
  },
}

function attempt<T>(action: () => T): T | undefined {
  try {
    return action()
  } catch (error) {
    console.warn('[storage]', error)
    return undefined
  }
}
