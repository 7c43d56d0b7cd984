import { localSettings } from './localSettings.ts'

// Tests load no page, and so no `settings.js`.
globalThis.pageSettings = localSettings(8090)
