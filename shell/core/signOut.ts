import { getLang } from '#common/lang/index'
import { closeMessages } from './lib/dialogs.ts'
import { catchErrorMessage } from './lib/failures.ts'
import { showLoading } from './loading.ts'
import { router } from './router.ts'
import { useUserUses } from './store/index.ts'
import { session } from './store/session.ts'

/** Ends the session and leads to the sign-in; false, and a word of why, when the service doesn't take it. */
export async function signOut(): Promise<boolean> {
  // Also keeps a second tap off.
  const done = showLoading(getLang(useUserUses().getLangType, '加载中'))
  // What was said of the last attempt.
  closeMessages()
  try {
    await session.logout()
    await router.replace('/login/')
    return true
  } catch (error) {
    catchErrorMessage(error)
    return false
  } finally {
    done()
  }
}
