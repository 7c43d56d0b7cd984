import { shallowRef } from 'vue'

/** While a game waits for its student to sign in again: to be called then. The game's screen shows the sign-in. */
export const signedInAgain = shallowRef<() => void>()
let waiting: Promise<void> | undefined

/** Done when the student is signed in again; the game stays open under the sign-in. */
export function signInAgain(): Promise<void> {
  waiting ??= new Promise<void>(resolve => {
    signedInAgain.value = resolve
  }).finally(stopSignIn)
  return waiting
}

/** The game is left. */
export function stopSignIn(): void {
  waiting = undefined
  signedInAgain.value = undefined
}
