import { resolve } from 'node:path'
import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vite'
import { browserFloor } from './tools/floor/floor.ts'
import { pageSettings } from './tools/pageSettings.ts'
import { phoneBridge } from './tools/phoneBridge.ts'
import { release } from './tools/release.ts'
import { weightLimit } from './tools/weight.ts'

const page = (path: string): string => resolve(import.meta.dirname, path)

export default defineConfig({
  // The built pages also run from a folder of a phone's app package, so addresses stay relative.
  base: './',
  publicDir: 'build/assets',
  plugins: [vue(), pageSettings(), release(), phoneBridge(), browserFloor(), weightLimit()],
  build: {
    assetsDir: 'code',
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
