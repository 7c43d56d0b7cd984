import { readFileSync } from 'node:fs'
import type { Plugin } from 'vite'

const fonts = ['fredoka', 'kalam', 'zcool-kuaile']

/** Where the build writes the notices of all packages in the scripts. */
export const codeLicences = 'licences/code.md'

/** The notices of what the pictures and fonts are made from: most licences ask for them in every copy. */
export function artLicences(): Plugin {
  return {
    name: 'art-licences',
    generateBundle() {
      const texts = fonts.map(font => {
        const text = readFileSync(`node_modules/@fontsource/${font}/LICENSE`, 'utf8')
        return `\n## @fontsource/${font}\n\n${text}`
      })
      const source = [readFileSync('art/LICENCES.md', 'utf8'), ...texts].join('')
      this.emitFile({ type: 'asset', fileName: 'licences/art.md', source })
    },
  }
}
