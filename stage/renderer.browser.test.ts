/*
 * Checks in a real browser that a list of member names still exists on pixi.js objects. It starts
 * the stage, has a cached box with a label drawn, then takes one object or prototype for each
 * owner in the list and looks up each name on it. Names that are missing are gathered and shown
 * together, so one run tells everything that an update took away.
 */
import {
  BatchableSprite,
  BatcherPipe,
  DefaultBatcher,
  GraphicsContext,
  Sprite as Picture,
  RenderGroupPipe,
  RenderGroupSystem,
  TextureSource,
} from 'pixi.js'
import { expect, test } from 'vitest'
import { Box } from './box.ts'
import { stage, startStage } from './stage.ts'
import { Label } from './text.ts'

/** What this folder uses of the renderer beyond its documented interface: look at it here after an update. */
const innerMembers = {
  RenderGroupSystem: '_updateRenderGroups',
  RenderGroupPipe: 'execute',
  RenderGroup: `root instructionSet worldTransform updateTick structureDidChange childrenToUpdate
    childrenRenderablesToUpdate renderGroupChildren renderGroupParent isCachedAsTexture textureNeedsUpdate
    textureOptions invalidateMatrices enableCacheAsTexture disableCacheAsTexture addChild removeChild
    onChildUpdate onChildViewUpdate _textureBounds _batchableRenderGroup`,
  InstructionSet: 'instructionSize renderPipes',
  Container: `renderGroup isRenderGroup parentRenderGroup globalDisplayStatus groupTransform groupColorAlpha
    relativeGroupTransform localColor localAlpha updateTick didChange didViewUpdate isSimple onViewUpdate
    updateCacheTexture updateLocalTransform collectRenderables collectRenderablesSimple _bounds
    addEffect removeEffect`,
  // What the stage's own drawables are written after.
  Picture: 'renderPipeId batched allowChildren updateBounds',
  BatchableSprite: '_attributeStart _batcher _batch',
  BatcherPipe: 'addToBatch upload',
  DefaultBatcher: 'updateElement',
  GraphicsContext: 'instructions',
  TextureSource: 'uploadMethodId',
}

test('the renderer still has the inner members that the stage relies on', async () => {
  await startStage({ background: '#000000' })
  // Caching gives the box's display the render group that is read below; the label puts something
  // into it to draw.
  const box = stage.addChild(new Box()).set({ width: 200, height: 200, cacheAs: 'bitmap' })
  const { display } = box.addChild(new Label()).set({ text: 'kept as a picture' })
  // Some members come with the first picture of a group that rests.
  await expect.poll(() => box.display.isCachedAsTexture).toBe(true)
  // The flag can be true before the members that come with drawing are there, so two more frames
  // pass first.
  await new Promise(requestAnimationFrame)
  await new Promise(requestAnimationFrame)
  const group = box.display.renderGroup
  // `in` follows the prototype chain: a prototype is enough for methods, but fields set by a
  // constructor need an instance. The Record type demands an entry for each owner in the list.
  const objects: Record<keyof typeof innerMembers, object> = {
    RenderGroupSystem: RenderGroupSystem.prototype,
    RenderGroupPipe: RenderGroupPipe.prototype,
    RenderGroup: group,
    InstructionSet: group.instructionSet,
    Container: display.children[0] ?? display,
    Picture: new Picture(),
    BatchableSprite: new BatchableSprite(),
    BatcherPipe: BatcherPipe.prototype,
    DefaultBatcher: DefaultBatcher.prototype,
    GraphicsContext: new GraphicsContext(),
    TextureSource: new TextureSource(),
  }
  // Splitting at any white space lets a list run over several lines, but it must not begin or end
  // with a blank, or an empty name would count as gone.
  const gone = Object.entries(innerMembers).flatMap(([owner, names]) =>
    names
      .split(/\s+/)
      .filter(name => !(name in Object(Reflect.get(objects, owner))))
      .map(name => `${owner}.${name}`),
  )
  expect(gone).toEqual([])
})
