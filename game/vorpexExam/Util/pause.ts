import { timers } from '#stage'

/** Done after some milliseconds, unless the owner is destroyed before: then it never is. */
export const pause = (owner: object, duration: number): Promise<void> =>
  new Promise(resolve => timers.once(duration, owner, resolve))
