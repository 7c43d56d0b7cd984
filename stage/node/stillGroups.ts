import {
  extensions,
  Matrix,
  type RenderGroup,
  RenderGroupPipe,
  RenderGroupSystem,
  updateRenderGroupTransform,
} from 'pixi.js'
import { hasOwnChanges, isAsleep, shown } from './changes.ts'

/** Groups kept as pictures would each tell the graphics card their place in every frame: see `moveKeptPictures`. */
class StillGroupPipe extends RenderGroupPipe {
  override execute(group: RenderGroup): void {
    if (!group.isCachedAsTexture) super.execute(group)
    else if (group.textureNeedsUpdate && group.isRenderable) this.takePicture(group)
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
  if (group.structureDidChange) workThrough.call(this, group)
  else if (hasOwnChanges(group)) {
    const tick = group.updateTick
    workThrough.call(this, group)
    moveKeptPictures(group, tick)
  } else {
    updateRenderGroupTransform(group)
    if (group.isCachedAsTexture && !group.textureNeedsUpdate) return
    for (const inner of group.renderGroupChildren) updateGroup.call(this, inner)
  }
}

/** Brings the pictures in a group's list to the places and opacities that they got in this tick, all in one go. */
function moveKeptPictures({ renderGroupChildren, instructionSet }: RenderGroup, tick: number): void {
  for (const { root, isCachedAsTexture, _batchableRenderGroup: entry } of renderGroupChildren) {
    if (isCachedAsTexture && root.updateTick === tick && root.globalDisplayStatus === shown)
      entry?._batcher.updateElement(entry)
  }
  instructionSet.renderPipes.batch.upload(instructionSet)
}
