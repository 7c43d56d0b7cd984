import { encoded, stringify } from '#common/url'

/** The keys of the page's address, or without a query of its own those inside its fragment. */
function query(): Record<string, string> | undefined
function query(name: string): string | undefined
function query(name?: string): Record<string, string> | string | undefined {
  const { search, hash } = window.location
  const text = search || /\?.*/s.exec(hash)?.[0]
  if (!text) return undefined
  const keys = new URLSearchParams(text)
  return name === undefined ? Object.fromEntries(keys) : (keys.get(name) ?? undefined)
}

export const Url = { stringify, encoded, query }
