import { settings } from '#common/settings'
import { Urls } from './api/urls/index.ts'
import { useUser } from './store/index.ts'

/** Whether the user sees every contest and every practice set. */
export function isAdminUser(): boolean {
  const ids = [...settings.privilegedUserIds, ...(Urls.checkEnv() ? [] : settings.developerUserIds)]
  return ids.includes(Number.parseInt(String(useUser().userId), 10))
}
