import type { Plugin } from 'vite'

/** yyMMddHHmmss in local time. */
function stamp(date: Date): string {
  const fields = [
    date.getFullYear() % 100,
    date.getMonth() + 1,
    date.getDate(),
    date.getHours(),
    date.getMinutes(),
    date.getSeconds(),
  ]
  return fields.map(field => String(field).padStart(2, '0')).join('')
}

/** Writes the stamp of the build into the shell page alone, so that unchanged scripts keep their names. */
export function release(): Plugin {
  const content = stamp(new Date())
  return {
    name: 'release',
    transformIndexHtml: (_html, { path }) =>
      path === '/index.html' ? [{ tag: 'meta', attrs: { name: 'release', content } }] : [],
  }
}
