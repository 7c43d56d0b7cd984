import { log } from '#common/log'
import { toast } from '../../../core/lib/dialogs.ts'
import { getLang } from '../lang.ts'

export async function copyText(text: string): Promise<void> {
  try {
    if (navigator.clipboard) await navigator.clipboard.writeText(text)
    else copyBySelection(text)
    toast({ message: getLang('复制成功'), type: 'success' })
  } catch (error) {
    log.warn('[copyText]', error)
    toast({ message: getLang('复制失败'), type: 'error' })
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
