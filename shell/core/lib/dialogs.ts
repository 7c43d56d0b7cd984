import { ElMessage, ElMessageBox, type ElMessageBoxOptions } from 'element-plus'
import 'element-plus/es/components/message/style/css'
import 'element-plus/es/components/message-box/style/css'
import type { VNode } from 'vue'
import { getLang } from '#common/lang/index'
import { takeBackKey } from '../native/backKey.ts'
import { useUserUses } from '../store/index.ts'

export interface Toast {
  message: string
  type: 'success' | 'error' | 'warning' | 'info'
  /** Milliseconds; the widget kit's own time when absent, none with 0. */
  duration?: number
  showClose?: boolean
}

export const toast = (shown: Toast): { close(): void } => ElMessage({ ...shown, grouping: true })

export const closeMessages = (): void => ElMessage.closeAll()

const usualTitle = (): string => getLang(useUserUses().getLangType, '提示')

let boxes = 0

/** True when the user agrees. The back key, or a caller's `signal`, cancels it as its cross does. */
async function ask(options: ElMessageBoxOptions, signal?: AbortSignal): Promise<boolean> {
  const customClass = `box-${++boxes}`
  // The kit itself closes only all boxes at once, and then settles none.
  const cancel = () =>
    document.querySelector<HTMLElement>(`.${customClass} .el-message-box__headerbtn`)?.click()
  const giveBack = takeBackKey(cancel, 'boxes')
  signal?.addEventListener('abort', cancel)
  try {
    await ElMessageBox({ ...options, customClass, closeOnClickModal: false })
    return true
  } catch {
    return false
  } finally {
    giveBack()
  }
}

/** Settles once it is closed: with true when that was by its button. */
export const alert = (text: string, signal?: AbortSignal): Promise<boolean> =>
  ask({ message: text, title: usualTitle() }, signal)

export const confirmBox = (
  content: string | VNode,
  title = usualTitle(),
  {
    signal,
    ...look
  }: Pick<ElMessageBoxOptions, 'type' | 'confirmButtonText' | 'cancelButtonText'> & {
    signal?: AbortSignal
  } = {},
): Promise<boolean> => ask({ message: content, title, ...look, showCancelButton: true }, signal)
