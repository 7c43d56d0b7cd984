import { ElMessage, ElMessageBox } from 'element-plus'
import 'element-plus/es/components/message/style/css'
import 'element-plus/es/components/message-box/style/css'
import type { VNode } from 'vue'
import { getLang } from '#common/lang/index'
import { useUserUses } from '../store/index.ts'

export interface Toast {
  message: string
  type: 'success' | 'error' | 'warning' | 'info'
  /** Milliseconds; the widget kit's own time when absent. */
  duration?: number
  showClose?: boolean
}

export function message(toast: Toast): void {
  ElMessage({ ...toast, grouping: true })
}

export const closeMessages = (): void => ElMessage.closeAll()

const title = (): string => getLang(useUserUses().getLangType, '提示')

/** Settles once the user has closed it. */
export async function alert(text: string): Promise<void> {
  await ElMessageBox.alert(text, title()).catch(() => undefined)
}

/** True when the user agrees; a click beside the box is no answer. */
export function confirmBox(content: string | VNode): Promise<boolean> {
  return ElMessageBox.confirm(content, title(), { closeOnClickModal: false }).then(
    () => true,
    () => false,
  )
}
