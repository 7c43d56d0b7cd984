import { type Container, Sprite as Picture, Texture } from 'pixi.js'
import { Box, Image, loader, stage } from '#stage'
import { disc, type Scene } from './scene.ts'

const amount = 600
const skins = ['#f5822a', '#3fae5a', '#4cb4e7'].map(color => disc(48, color))

/** The place of picture `i`; all cross each other, so that the drawing order changes at every tick. */
function placeOf(i: number, count: number): { x: number; y: number } {
  const angle = i * 2.4 + count * 0.02
  return { x: 960 + Math.cos(angle) * i, y: 540 + Math.sin(angle * (1 + (i % 5))) * 500 }
}

/** Pictures that move and change their drawing order, as the figures and shots of a duel do. */
export const movingPictures: Scene = {
  name: `${amount} pictures moving and changing their order`,

  onStage() {
    const scene = stage.addChild(new Box())
    const pictures = Array.from({ length: amount }, (_, i) => {
      const picture = scene.addChild(new Image())
      picture.skin = skins[i % skins.length]
      return picture
    })
    return {
      tick(count) {
        for (let i = 0; i < amount; i++) {
          const { x, y } = placeOf(i, count)
          const picture = pictures[i]
          picture.x = x
          picture.y = y
          picture.zOrder = y
        }
      },
      end: () => scene.destroy(),
    }
  },

  bare(root: Container) {
    root.sortableChildren = true
    const pictures = Array.from({ length: amount }, (_, i) =>
      root.addChild(new Picture(loader.texture(skins[i % skins.length]) ?? Texture.WHITE)),
    )
    return {
      tick(count) {
        for (let i = 0; i < amount; i++) {
          const { x, y } = placeOf(i, count)
          const picture = pictures[i]
          picture.x = x
          picture.y = y
          picture.zIndex = y
        }
      },
      end() {
        for (const picture of pictures) picture.destroy()
      },
    }
  },
}
