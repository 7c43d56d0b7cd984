import { playwright } from '@vitest/browser-playwright'
import { defineConfig, mergeConfig } from 'vitest/config'
import { chromiumPath, withoutSmoothing } from './tools/chromium.ts'
import site from './vite.config.ts'

const apart = ['**/node_modules/**', 'dist/**', 'build/**', 'tests/**']

/** Rules run in Node within milliseconds; what draws runs in a real browser (`*.browser.test.ts`). */
export default mergeConfig(
  site,
  defineConfig({
    test: {
      setupFiles: 'tools/testSettings.ts',
      // Much is logged on purpose; only what a failed test said is worth reading.
      silent: 'passed-only',
      slowTestThreshold: 10_000,
      // Bounds for a busy machine. Nothing waits that long unless it fails.
      testTimeout: 90_000,
      hookTimeout: 90_000,
      expect: { poll: { timeout: 30_000 } },
      projects: [
        {
          extends: true,
          test: {
            name: 'node',
            include: ['**/*.test.ts'],
            exclude: [...apart, '**/*.browser.test.ts'],
          },
        },
        {
          extends: true,
          // A missing picture is missing, not the first page of a site.
          appType: 'mpa',
          // Every page runs it first; found only then, its packages would reload a test that has begun.
          optimizeDeps: { entries: ['common/builtIns.ts'] },
          test: {
            name: 'browser',
            include: ['**/*.browser.test.ts'],
            exclude: apart,
            // Frames are drawn by the processor here: more pages at once, or rules beside them, only slow each other.
            maxWorkers: 2,
            sequence: { groupOrder: 1 },
            browser: {
              enabled: true,
              headless: true,
              screenshotFailures: false,
              viewport: { width: 1920, height: 1080 },
              provider: playwright({
                launchOptions: { executablePath: chromiumPath(), args: [withoutSmoothing] },
              }),
              instances: [{ browser: 'chromium' }],
            },
          },
        },
      ],
    },
  }),
)
