/*
 * Adds to a layout a flag that blocks nothing by itself: the key and replay handlers test it, and
 * `stop` clears it.
 */
import { type Class, mixin } from '#shared/classes'
import type { View } from '#stage'

/** While it holds, a view takes no answer. */
export const replyLock = mixin((Layout: Class<View>) => {
  return class extends Layout {
    isReplyLocked = false

    lockReply(): void {
      this.isReplyLocked = true
    }

    unlockReply(): void {
      this.isReplyLocked = false
    }
  }
})

export type LockedView = InstanceType<ReturnType<typeof replyLock>>
