import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'

interface IconSet {
  icons: Record<string, { body: string }>
}

const file = createRequire(import.meta.url).resolve('@iconify-json/fluent-emoji-flat/icons.json')
const { icons } = JSON.parse(readFileSync(file, 'utf8')) as IconSet

/** A figure of the Fluent set at its place and size; `recolour` swaps colours: { '#ffc83d': '#ffe0c2' }. */
export function emoji(
  name: string,
  x: number,
  y: number,
  size: number,
  recolour: Record<string, string> = {},
): string {
  return `<g transform="translate(${x} ${y}) scale(${size / 32})">${figure(name, recolour)}</g>`
}

/** The same in its own measure, 32 by 32. */
export function figure(name: string, recolour: Record<string, string> = {}): string {
  const icon = icons[name]
  if (!icon) throw new Error(`The Fluent set has no figure "${name}"`)
  return Object.entries(recolour).reduce((body, [from, to]) => body.replaceAll(from, to), icon.body)
}
