/*
 * Builds the start page from the catalogue: a section for each group, with a link for each entry
 * that reopens the workbench with its id.
 */
import { groups } from '../catalogue.ts'
import type { Entry } from '../entry.ts'
import { element } from './element.ts'

function link({ id, title, settle }: Entry & { id: string }): HTMLElement {
  const anchor = element('a', { href: `?open=${id}` }, title)
  // Without a `settle` this spreads `false`, which `Object.assign` ignores; a settle of 0 is still
  // written.
  Object.assign(anchor.dataset, { id }, settle !== undefined && { settle })
  return element('li', {}, anchor)
}

export function list(): HTMLElement {
  const sections = groups.map(({ title, entries }) =>
    element('section', {}, element('h2', {}, title), element('ul', {}, ...entries.map(link))),
  )
  return element(
    'main',
    { className: 'list' },
    element('h1', {}, 'Workbench'),
    element('p', {}, 'Every screen, view, round and game, each by itself.'),
    element('div', {}, ...sections),
  )
}
