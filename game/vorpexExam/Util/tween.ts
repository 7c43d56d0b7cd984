import { timers, tweens } from '#stage'
import type { Tween } from '#stage/tweens'

type Ends<Target extends object> = Parameters<typeof tweens.to<Target>>[1]
type Ease = NonNullable<Parameters<typeof tweens.to>[3]>['ease']

/**
 * Leads a node's fields to their end values, and calls back when they are there. The end comes by a timer of
 * the node's own: it is reached even when the movement is stopped on the way, unless `clearTween` ends both.
 */
export function tween<Target extends object>(
  this: unknown,
  target: Target | undefined,
  ends: Ends<Target>,
  duration: number,
  ease?: Ease,
  done?: () => void,
  scope?: object,
): Tween | undefined {
  if (!target) return undefined
  const movement = tweens.to(target, ends, duration, { ease })
  timers.once(duration, target, () => {
    movement.stop()
    Object.assign(target, ends)
    done?.call(scope ?? this)
  })
  return movement
}

/** Ends every movement and every timer of the node. */
export function clearTween(target: object | undefined): void {
  if (!target) return
  tweens.stopAll(target)
  timers.clearAll(target)
}
