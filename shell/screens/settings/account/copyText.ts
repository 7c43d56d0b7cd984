import { Lib } from '../../../core/lib/index.ts'
import { getLang } from '../lang.ts'

export async function copyText(text: string): Promise<void> {
  try {
    if (navigator.clipboard) await navigator.clipboard.writeText(text)
    else copyBySelection(text)
    Lib.message({ message: getLang('复制成功'), type: 'success' })
  } catch (error) {
    Lib.log.warn('[copyText]', error)
    Lib.message({ message: getLang('复制失败'), type: 'error' })
  }
}

/** A page that isn't served over HTTPS has no clipboard object. */
function copyBySelection(text: string): void {
  const field = Object.assign(document.createElement('textarea'), { value: text, readOnly: true })
  document.body.append(field)
  field.select()
  const isCopied = document.execCommand('copy')
  field.remove()
  if (!isCopied) throw new Error('The browser refuses to copy')
}
