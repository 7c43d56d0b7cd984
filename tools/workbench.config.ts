import { resolve } from 'node:path'
import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vite'
import { fileNames } from './fileNames.ts'
import { browserFloor } from './floor/floor.ts'
import { pageSettings } from './pageSettings.ts'

const root = resolve(import.meta.dirname, '..')

/** The workbench is built apart from the pages, as a developer's build: nothing of it gets into a release. */
export default defineConfig({
  root,
  publicDir: 'build/assets',
  plugins: [vue(), pageSettings(), fileNames(), browserFloor()],
  define: { 'import.meta.env.DEV': 'true' },
  build: {
    outDir: 'build/workbench',
    assetsDir: 'workbench/code',
    // The pages' server has the pictures already.
    copyPublicDir: false,
    minify: false,
    reportCompressedSize: false,
    chunkSizeWarningLimit: Number.POSITIVE_INFINITY,
    rolldownOptions: {
      input: ['workbench/index.html', 'workbench/scene.html', 'workbench/shell/game.html'].map(page =>
        resolve(root, page),
      ),
    },
  },
})
