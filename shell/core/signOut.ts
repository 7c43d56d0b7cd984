import { catchErrorMessage } from './lib/failures.ts'
import { router } from './router.ts'
import { session } from './store/session.ts'

/** Ends the session and leads to the sign-in; false, and a word of why, when the service doesn't take it. */
export async function signOut(): Promise<boolean> {
  try {
    await session.logout()
  } catch (error) {
    catchErrorMessage(error)
    return false
  }
  await router.replace('/login/')
  return true
}
