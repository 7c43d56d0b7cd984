import { extensions, Matrix, type RenderGroup, RenderGroupPipe } from 'pixi.js'

/** Groups kept as pictures tell the graphics card their place in each frame; here only after a move. */
class StillGroupPipe extends RenderGroupPipe {
  override execute(group: RenderGroup): void {
    const parent = group.renderGroupParent
    const moved = !parent || group.root.updateTick === parent.updateTick - 1
    if (group.isCachedAsTexture && group.textureNeedsUpdate) this.takePicture(group)
    else if (moved || !group.isCachedAsTexture) super.execute(group)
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
