import { localSettings } from './localSettings.ts'

// Tests load no page, and so no `settings.js`.
globalThis.pageSettings = localSettings(8090)

// A browser's tab runs one file after the other, and would keep what the last one has stored.
if ('document' in globalThis) for (const storage of [localStorage, sessionStorage]) storage.clear()
