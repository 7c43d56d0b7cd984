import { extensions, type RenderGroup, RenderGroupPipe } from 'pixi.js'

/** Groups kept as pictures tell the graphics card their place in each frame; here only after a move. */
class StillGroupPipe extends RenderGroupPipe {
  override execute(group: RenderGroup): void {
    const parent = group.renderGroupParent
    const moved = !parent || group.root.updateTick === parent.updateTick - 1
    if (moved || group.textureNeedsUpdate || !group.isCachedAsTexture) super.execute(group)
  }
}

extensions.remove(RenderGroupPipe)
extensions.add(StillGroupPipe)
