import { resolve } from 'node:path'
import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vite'
import { fileNames } from './tools/fileNames.ts'
import { browserFloor } from './tools/floor/floor.ts'
import { artLicences, codeLicences } from './tools/licences.ts'
import { opening } from './tools/opening.ts'
import { pageSettings } from './tools/pageSettings.ts'
import { phoneBridge } from './tools/phoneBridge.ts'
import { release } from './tools/release.ts'
import { weightLimit } from './tools/weight.ts'

const page = (path: string): string => resolve(import.meta.dirname, path)

export default defineConfig({
  // The built pages also run from a folder of a phone's app package, so addresses stay relative.
  base: './',
  publicDir: 'build/assets',
  plugins: [
    vue(),
    pageSettings(),
    opening(),
    fileNames(),
    release(),
    phoneBridge(),
    browserFloor(),
    weightLimit(),
    artLicences(),
  ],
  build: {
    // `npm run build` names another folder.
    outDir: 'build/pages',
    assetsDir: 'code',
    license: { fileName: codeLicences },
    // The renderer alone is larger than what is warned of by default.
    chunkSizeWarningLimit: 1000,
    rolldownOptions: {
      input: {
        shell: page('index.html'),
        blank: page('blank.html'),
        classroom: page('game/vorpexExam/index.html'),
        contest: page('game/kqrt/index.html'),
      },
    },
  },
})
