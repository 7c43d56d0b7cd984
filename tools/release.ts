import type { Plugin } from 'vite'
import { hostFault } from '../common/settings.ts'
import { stop } from './stop.ts'

/** What a build reads from the environment. */
export const releaseSettings = ['WEB_HOST', 'IOS_IDENTIFIER', 'ANDROID_IDENTIFIER']

/**
 * Stamps the build: in the shell page (alone, so that unchanged scripts keep their names), and in the files
 * that tell the shell and the phone's update plugin what the published web content holds.
 */
export function release(): Plugin {
  const [year, ...rest] = fieldsOf(new Date())
  const [month, day, hour, minute, second] = rest
  const stamp = [year.slice(2), ...rest].join('')
  return {
    name: 'release',
    buildStart() {
      const { WEB_HOST } = process.env
      if (WEB_HOST && hostFault(WEB_HOST))
        stop(
          `WEB_HOST must be the address of service.web, from "https://" to its last "/", not "${WEB_HOST}".`,
        )
    },
    transformIndexHtml: (_html, { path }) => {
      return path === '/index.html' ? [{ tag: 'meta', attrs: { name: 'release', content: stamp } }] : []
    },
    generateBundle() {
      const { IOS_IDENTIFIER = '', ANDROID_IDENTIFIER = '', WEB_HOST = '/' } = process.env
      const update = {
        name: 'vxstudent',
        ios_identifier: IOS_IDENTIFIER,
        android_identifier: ANDROID_IDENTIFIER,
        update: 'resume',
        allow_auto_delete_old_files: '1.0.0',
        keep_downloaded_files_on_next_start: '1.0.1',
        content_url: `${WEB_HOST}app/`,
        release: `${year}.${month}.${day}-${hour}.${minute}.${second}`,
      }
      this.emitFile({
        type: 'asset',
        fileName: 'webVer.json',
        source: JSON.stringify({ err: 0, release: stamp }),
      })
      this.emitFile({ type: 'asset', fileName: 'hotUpdate.json', source: JSON.stringify(update, null, 2) })
    },
  }
}

/** Year, month, day, hour, minute and second, each with two digits at least. */
function fieldsOf(date: Date): string[] {
  const fields = [date.getFullYear(), date.getMonth() + 1, date.getDate()]
  const time = [date.getHours(), date.getMinutes(), date.getSeconds()]
  return [...fields, ...time].map(field => String(field).padStart(2, '0'))
}
