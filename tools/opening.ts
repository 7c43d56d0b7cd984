import { readFileSync } from 'node:fs'
import type { Plugin } from 'vite'

const pages = ['/index.html', '/game/vorpexExam/index.html', '/game/kqrt/index.html']

/**
 * Until its first screen a page shows that it is on its way, and offers to be loaded anew, whatever the line has
 * swallowed. A browser draws nothing before the head's style sheets have come, so they go to the end.
 */
export function opening(): Plugin {
  return {
    name: 'opening',
    transformIndexHtml: {
      order: 'post',
      handler(html, { path }) {
        if (!pages.includes(path)) return html
        const styles = html.match(/<link rel="stylesheet"[^>]*>/g) ?? []
        const bare = styles.reduce((rest, style) => rest.replace(style, ''), html)
        return bare
          .replace('<body>', body => body + readFileSync('tools/opening.html', 'utf8'))
          .replace('</body>', body => styles.join('') + body)
      },
    },
  }
}
