import type { RenderGroup } from 'pixi.js'

/** Whether anything in a group of the renderer, or in the groups inside it, waits to be drawn anew. */
export function hasChanges(group: RenderGroup | null): boolean {
  if (group === null) return true
  if (group.structureDidChange || group.childrenRenderablesToUpdate.index > 0) return true
  for (const depth in group.childrenToUpdate) if (group.childrenToUpdate[depth].index > 0) return true
  for (const inner of group.renderGroupChildren) if (hasChanges(inner)) return true
  return false
}
