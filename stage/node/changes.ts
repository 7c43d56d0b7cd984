import type { Matrix, RenderGroup } from 'pixi.js'

/**
 * How much finer than its own units a text or kept picture is drawn that shows at this scale.
 * Coarse steps, and none for a short swell, keep a growing one from being drawn anew in every frame.
 */
export function fineness(scale: number): number {
  return scale <= 1.15 ? 1 : Math.min(4, Math.ceil(scale * 2) / 2)
}

/** The same for a place on the stage; `Math.hypot` is too slow for what runs in every frame. */
export const finenessAt = ({ a, b }: Matrix): number => fineness(Math.sqrt(a * a + b * b))

/** Has the renderer come to everything in a group again, so that texts can fit the screen's pixels. */
export function revisit(group: RenderGroup | null): void {
  if (!group) return
  group.structureDidChange = true
  for (const inner of group.renderGroupChildren) revisit(inner)
}

/** Whether anything in a group of the renderer, or in the groups inside it, waits to be drawn anew. */
export function hasChanges(group: RenderGroup): boolean {
  const { childrenToUpdate, renderGroupChildren } = group
  if (group.structureDidChange || group.childrenRenderablesToUpdate.index > 0) return true
  // Counted from the top level down, without gaps; this runs for every group in every frame.
  for (let level = 1; childrenToUpdate[level]; level++) if (childrenToUpdate[level].index > 0) return true
  for (const inner of renderGroupChildren) if (hasChanges(inner)) return true
  return false
}
