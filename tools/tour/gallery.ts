/*
 * Turns the visits of a tour into one page: a heading for each group, and below it a linked
 * picture for each visit with its title and, in red, its faults.
 */
import type { Visit } from './visit.ts'

/**
 * All signs are replaced in a single pass, so the `&` of a new `&#60;` is not escaped again.
 */
const escaped = (text: string): string => text.replace(/[<&"]/g, sign => `&#${sign.charCodeAt(0)};`)

const figure = ({ title, picture, faults }: Visit): string => `<figure>
  <a href="${picture}"><img src="${picture}" alt="" loading="lazy"></a>
  <figcaption>${escaped(title)} <b>${escaped(faults.join('; '))}</b></figcaption>
</figure>`

/** One page with the pictures of a tour, by their groups. */
export function gallery(visits: readonly Visit[]): string {
  const section = (name: string) =>
    `<h2>${escaped(name)}</h2><div>${visits
      .filter(({ group }) => group === name)
      .map(figure)
      .join('')}</div>`
  // A Set keeps the order of insertion: groups appear in the order of their first visit.
  return `<!doctype html>
<meta charset="utf-8">
<title>Tour</title>
<style>
  body { margin: 24px 40px; font: 15px system-ui, sans-serif; background: #fff8ea; color: #3b2a20 }
  div { display: grid; grid-template-columns: repeat(auto-fill, minmax(380px, 1fr)); gap: 20px }
  figure { margin: 0 }
  img { width: 100%; border-radius: 8px }
  b { color: #e2504d }
</style>
${[...new Set(visits.map(({ group }) => group))].map(section).join('\n')}
`
}
