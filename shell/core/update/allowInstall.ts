import { log } from '#common/log'
import { app } from '../app.ts'

/** Installing an update reloads the page, so games forbid it. On iOS the plugin installs by itself and must know. */
export async function isAllowInstall(isAllowed: boolean): Promise<void> {
  app.allowInstall = isAllowed
  log.warn(isAllowed ? '当前页面允许自动更新！！！' : '当前页面禁止自动更新！！！')
  if (app.platform !== 'ios' || !app.deviceready) return
  try {
    await globalThis.phone?.hotUpdate?.configure({ 'auto-install': isAllowed })
    log.info('禁用、启用自动更新设置成功 - app.allowInstall:', isAllowed)
  } catch (error) {
    log.error('禁用、启用自动更新设置失败', error)
  }
}
