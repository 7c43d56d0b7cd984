import type { Identifier } from '@mdn/browser-compat-data'
import { type Declaration, type Node, parse } from 'postcss'
import { compat, isAtFloor } from './support.ts'

const { properties, selectors, types, 'at-rules': atRules } = compat.css

/** Container units, and those of the small, large and dynamic viewport. */
const newUnit = /\d(cq(?:[whib]|min|max)|[sld]v(?:[whib]|min|max)|r?lh)\b/g

/**
 * A name that the data doesn't know counts as not new, so a misspelt one goes unreported.
 */
const isNew = (feature: Identifier | undefined, prefix?: string): boolean =>
  feature?.__compat !== undefined && !isAtFloor(feature, prefix)

const namesIn = (text: string, pattern: RegExp): string[] =>
  [...text.matchAll(pattern)].map(([, name]) => name)

const isGuarded = ({ parent }: Node): boolean =>
  parent !== undefined && (('name' in parent && parent.name === 'supports') || isGuarded(parent))

function inDeclaration(declaration: Declaration): string[] {
  const { prop, value, parent } = declaration
  const before = parent?.nodes.slice(0, parent.index(declaration)) ?? []
  const follows = (name: string) => before.some(node => node.type === 'decl' && node.prop === name)
  // After a `-webkit-` twin, support under that prefix is enough for the plain property.
  const prefix = follows(`-webkit-${prop}`) ? '-webkit-' : undefined
  if (!prop.startsWith('-') && isNew(properties[prop], prefix)) return [prop]
  // An older browser keeps the value before; a custom property takes any value, and fails where it is used.
  if (!prop.startsWith('--') && follows(prop)) return []
  // `color-mix` is listed below the colour type, hence the second place to look.
  const functions = namesIn(value, /([a-z-]+)\(/g).filter(name => isNew(types[name] ?? types.color[name]))
  // The look-arounds keep out hex colours, parts of longer names, and function names, which are
  // handled above.
  const words = namesIn(value, /(?<![\w.#-])([a-z][a-z-]+)(?![\w(-])/g).filter(word =>
    isNew(properties[prop]?.[word], prefix),
  )
  return [
    ...namesIn(value, newUnit),
    ...functions.map(name => `${name}()`),
    ...words.map(word => `${prop}: ${word}`),
  ]
}

/** What style sheets use above the floor without a fallback. */
export function aboveFloorInStyles(sheets: readonly string[]): string[] {
  const found: string[] = []
  for (const sheet of sheets) {
    parse(sheet).walk(node => {
      // Skips this node only; its children are still visited and find the same guard themselves.
      if (isGuarded(node)) return
      if (node.type === 'decl') found.push(...inDeclaration(node))
      if (node.type === 'atrule' && isNew(atRules[node.name])) found.push(`@${node.name}`)
      if (node.type === 'rule') {
        const pseudos = namesIn(node.selector, /:([a-z][a-z-]*)/g).filter(name => isNew(selectors[name]))
        found.push(...pseudos.map(name => `:${name}`))
      }
    })
  }
  return [...new Set(found)]
}
