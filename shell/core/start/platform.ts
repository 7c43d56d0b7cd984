import { findSystem, type Platform } from '#common/platform'
import { sessionData } from '#common/storage'

const isPlatform = (value: string | null | undefined): value is Platform =>
  value === 'android' || value === 'ios' || value === 'browser'

/** The keys of a page address; those of its query count before those inside its fragment. */
export function addressKeys(address: string): URLSearchParams {
  const { search, hash } = new URL(address)
  const [, inFragment = ''] = hash.split(/\?(.*)/s)
  return new URLSearchParams(`${search}&${inFragment}`)
}

/** `saved` is what an earlier load of the page in this run of the app has found. */
export const findPlatform = (
  keys: URLSearchParams,
  saved: string | null,
  device: Parameters<typeof findSystem>[0],
): Platform => [keys.get('platform'), saved].find(isPlatform) ?? findSystem(device)

export const findVersion = (keys: URLSearchParams, saved: string | null, usual = '1.0.0'): string =>
  keys.get('ver') || saved || usual

/** Moves the query of a page address into its fragment, where the routes read theirs; without a fragment it stays. */
export function withQueryInFragment(address: string): string {
  const [, page, query, fragment] = /^([^?#]*)\?([^#]*)#(.*)$/s.exec(address) ?? []
  if (fragment === undefined) return address
  return `${page}#${fragment}${fragment.includes('?') ? '&' : '?'}${query}`
}

const pageKeys = () => addressKeys(window.location.href)

export const urlQuery = (key: string): string | undefined => pageKeys().get(key) ?? undefined

export const getPlatform = (): Platform => findPlatform(pageKeys(), sessionData.get('appPlatform'), navigator)

export const getVersion = (usual?: string): string =>
  findVersion(pageKeys(), sessionData.get('appVersion'), usual)

export function loadScript(address: string): Promise<void> {
  return new Promise((resolve, reject) => {
    const script = document.createElement('script')
    script.onload = () => resolve()
    script.onerror = () => reject(`${address} 文件加载失败，请重试`)
    script.src = address
    document.head.append(script)
  })
}
