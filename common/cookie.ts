/** Holds the login token. */
export const tokenCookie = '_tv_token'

/** The cookies that all pages of this origin share. */
export const cookie = {
  get(name: string): string | undefined {
    const pair = document.cookie.split('; ').find(entry => entry.startsWith(`${name}=`))
    try {
      return pair && decodeURIComponent(pair.slice(name.length + 1))
    } catch {
      // Not one that was written here.
      return undefined
    }
  },
  set(name: string, value: string): void {
    const secure = location.protocol === 'https:' ? '; Secure' : ''
    // biome-ignore lint/suspicious/noDocumentCookie: the asynchronous cookie store is missing in older web views
    document.cookie = `${name}=${encodeURIComponent(value)}; path=/; SameSite=Lax${secure}`
  },
  remove(name: string): void {
    // biome-ignore lint/suspicious/noDocumentCookie: as above
    document.cookie = `${name}=; path=/; max-age=0`
  },
}
