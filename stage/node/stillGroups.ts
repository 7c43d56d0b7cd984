import {
  extensions,
  Matrix,
  type RenderGroup,
  RenderGroupPipe,
  RenderGroupSystem,
  updateRenderGroupTransform,
} from 'pixi.js'
import { hasOwnChanges, isAsleep } from './changes.ts'

/** For each kept picture, the last change of its place or opacity that the graphics card was told of. */
const told = new WeakMap<RenderGroup, number>()

/** Groups kept as pictures tell the graphics card their place in each frame; here only after a change. */
class StillGroupPipe extends RenderGroupPipe {
  override execute(group: RenderGroup): void {
    if (!group.isCachedAsTexture) super.execute(group)
    else if (group.textureNeedsUpdate && group.isRenderable) this.takePicture(group)
    else if (told.get(group) !== group.root.updateTick) this.tellChange(group)
  }

  /** The renderer passes over a group that has faded out, yet draws its picture: as opaque as it was last. */
  private tellChange(group: RenderGroup): void {
    const { worldAlpha, textureNeedsUpdate } = group
    super.execute(Object.assign(group, { worldAlpha: 1, textureNeedsUpdate: false }))
    Object.assign(group, { worldAlpha, textureNeedsUpdate })
    told.set(group, group.root.updateTick)
  }

  /** Masks made of pictures are laid by the place on the stage: for the moment the group stands in its corner. */
  private takePicture(group: RenderGroup): void {
    const place = group.worldTransform.clone()
    const { x, y } = group._textureBounds ?? { x: 0, y: 0 }
    moveTo(new Matrix().translate(-x, -y), group)
    super.execute(group)
    moveTo(place, group)
  }
}

function moveTo(place: Matrix, group: RenderGroup): void {
  group.worldTransform.copyFrom(place)
  group.invalidateMatrices()
  for (const inner of group.renderGroupChildren) {
    moveTo(new Matrix().appendFrom(inner.root.relativeGroupTransform, place), inner)
  }
}

extensions.remove(RenderGroupPipe)
extensions.add(StillGroupPipe)

// The renderer would work through hidden and unchanged groups in every frame, and has no hook for leaving them out.
const workThrough = Reflect.get(RenderGroupSystem.prototype, '_updateRenderGroups')
Object.assign(RenderGroupSystem.prototype, { _updateRenderGroups: updateGroup })

function updateGroup(this: RenderGroupSystem, group: RenderGroup): void {
  if (isAsleep(group)) return
  if (hasOwnChanges(group)) workThrough.call(this, group)
  else {
    updateRenderGroupTransform(group)
    if (group.isCachedAsTexture && !group.textureNeedsUpdate) return
    for (const inner of group.renderGroupChildren) updateGroup.call(this, inner)
  }
}
