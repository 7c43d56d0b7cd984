import type { Container, Matrix, RenderGroup } from 'pixi.js'

/** The renderer's `globalDisplayStatus` of what neither is hidden nor lies in something hidden of its group. */
export const shown = 7

/**
 * How much finer than its own units a text or kept picture is drawn that shows at this scale.
 * Coarse steps, and none for a short swell, keep a growing one from being drawn anew in every frame.
 */
export function fineness(scale: number): number {
  return scale <= 1.15 ? 1 : Math.min(4, Math.ceil(scale * 2) / 2)
}

/** `Math.hypot` is too slow for what runs in every frame. */
const scaleOf = ({ a, b }: Matrix): number => Math.sqrt(a * a + b * b)

/** The same for a place on the stage. */
export const finenessAt = (place: Matrix): number => fineness(scaleOf(place))

/** The same for a drawable that the renderer has just come to. */
export const finenessOf = ({ groupTransform, parentRenderGroup }: Container): number =>
  fineness(scaleOf(groupTransform) * scaleOf(parentRenderGroup.worldTransform))

/** Has the renderer come to everything in a group again, so that texts can fit the screen's pixels. */
export function revisit(group: RenderGroup | null): void {
  if (!group) return
  group.structureDidChange = true
  for (const inner of group.renderGroupChildren) revisit(inner)
}

/** The same for one display, leaving the groups beside it alone. */
export function revisitUnder(display: Container): void {
  if (display.renderGroup) revisit(display.renderGroup)
  else if (display.parentRenderGroup) {
    display.parentRenderGroup.structureDidChange = true
    for (const child of display.children) revisitUnder(child)
  }
}

/** A hidden group keeps its changes until it is shown. Its first list is made at once, to have that work behind it. */
export const isAsleep = ({ root, instructionSet }: RenderGroup): boolean =>
  root.globalDisplayStatus !== shown && instructionSet.instructionSize > 0

/** Whether anything in a group of the renderer waits to be drawn anew, leaving aside the groups inside it. */
export function hasOwnChanges(group: RenderGroup): boolean {
  const { childrenToUpdate } = group
  if (group.structureDidChange || group.childrenRenderablesToUpdate.index > 0) return true
  // Counted from the top level down, without gaps; this runs for every group in every frame.
  for (let level = 1; childrenToUpdate[level]; level++) if (childrenToUpdate[level].index > 0) return true
  return false
}

export function hasChanges(group: RenderGroup): boolean {
  if (hasOwnChanges(group)) return true
  for (const inner of group.renderGroupChildren) if (!isAsleep(inner) && hasChanges(inner)) return true
  return false
}
