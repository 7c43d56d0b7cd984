import type { RenderGroup } from 'pixi.js'

/** Whether anything in a group of the renderer, or in the groups inside it, waits to be drawn anew. */
export function hasChanges(group: RenderGroup): boolean {
  const { childrenToUpdate, renderGroupChildren } = group
  if (group.structureDidChange || group.childrenRenderablesToUpdate.index > 0) return true
  // Counted from the top level down, without gaps; this runs for every group in every frame.
  for (let level = 1; childrenToUpdate[level]; level++) if (childrenToUpdate[level].index > 0) return true
  for (const inner of renderGroupChildren) if (hasChanges(inner)) return true
  return false
}
