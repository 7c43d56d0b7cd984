import { log } from '#common/log'
import { app } from '../app.ts'

/** Installing an update reloads the page, so games forbid it. On iOS the plugin installs by itself and must know. */
export function allowInstall(allowed: boolean): void {
  app.allowInstall = allowed
  const { phone } = globalThis
  if (app.platform !== 'ios' || !phone?.isReady) return
  phone.hotUpdate
    ?.configure({ 'auto-install': allowed })
    .catch(error => log.warn('[allowInstall] 禁用、启用自动更新设置失败', error))
}
