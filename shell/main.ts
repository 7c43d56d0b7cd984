import { missingSettings } from '#common/settings'
import { start } from './core/start.ts'
import './style/index.css'

/** The page's splash says that the start has failed, and why. */
declare function startFailed(reason?: string): void

const missing = missingSettings()
if (missing.length > 0) {
  startFailed(`settings.js 缺少设置：${missing.join('、')}`)
} else {
  start().catch(error => {
    console.error(error)
    startFailed()
  })
}
