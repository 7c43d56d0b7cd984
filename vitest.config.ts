import { playwright } from '@vitest/browser-playwright'
import { defineConfig, mergeConfig } from 'vitest/config'
import { chromiumPath } from './tools/chromium.ts'
import site from './vite.config.ts'

const apart = ['**/node_modules/**', 'dist/**', 'build/**', 'tests/**']

/** Rules run in Node within milliseconds; what draws runs in a real browser (`*.browser.test.ts`). */
export default mergeConfig(
  site,
  defineConfig({
    test: {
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
          test: {
            name: 'browser',
            include: ['**/*.browser.test.ts'],
            exclude: apart,
            browser: {
              enabled: true,
              headless: true,
              screenshotFailures: false,
              viewport: { width: 1920, height: 1080 },
              provider: playwright({ launchOptions: { executablePath: chromiumPath() } }),
              instances: [{ browser: 'chromium' }],
            },
          },
        },
      ],
    },
  }),
)
