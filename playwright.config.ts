/*
 * Sets up the browser tests, files ending in `.e2e.ts`: a global setup module comes first, then
 * four workers run tests in parallel, in a Chromium whose path and smoothing argument come from
 * the tools module.
 */
import { defineConfig } from '@playwright/test'
import { chromiumPath, withoutSmoothing } from './tools/chromium.ts'

export default defineConfig({
  testDir: 'tests',
  testMatch: '*.e2e.ts',
  globalSetup: './tests/build.ts',
  timeout: 90_000,
  expect: { timeout: 15_000 },
  fullyParallel: true,
  workers: 4,
  reporter: 'list',
  use: {
    viewport: { width: 1920, height: 1080 },
    hasTouch: true,
    // A wait in vain fails here, however long its test may take.
    actionTimeout: 50_000,
    navigationTimeout: 50_000,
    trace: 'retain-on-failure',
    launchOptions: {
      executablePath: chromiumPath(),
      args: [withoutSmoothing, '--autoplay-policy=no-user-gesture-required'],
    },
  },
})
