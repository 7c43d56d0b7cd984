import { Lib } from '../../../core/lib/index.ts'
import { getLang } from '../lang.ts'

export async function copyText(text: string): Promise<void> {
  try {
    await navigator.clipboard.writeText(text)
    Lib.message({ message: getLang('复制成功'), type: 'success' })
  } catch (error) {
    Lib.log.warn('[copyText]', error)
    Lib.message({ message: getLang('复制失败'), type: 'error' })
  }
}
