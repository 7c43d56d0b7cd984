/*
 * Builds the same twelve moving cards from stage nodes and from bare Pixi containers, each card
 * with a large and a half-size picture under a round mask. Only the cards move at a tick; pictures
 * and masks follow as their descendants.
 */
import { Container, Graphics, Sprite as Picture, Texture } from 'pixi.js'
import { Box, Image, loader, Sprite, stage } from '#stage'
import { disc, type Scene } from './scene.ts'

const amount = 12
const side = 200
const skin = disc(side, '#c98b4a')

/**
 * Six cards in a row, swinging up to 20 around their line: card 7 stands at x 340 and swings
 * around y 600.
 */
const placeOf = (i: number, count: number): { x: number; y: number } => ({
  x: 40 + (i % 6) * 300,
  y: 200 + Math.floor(i / 6) * 400 + Math.sin(count / 10 + i) * 20,
})

/** Cards in motion, each with a cut-out panel and a round player's picture, as in the waiting room. */
export const playerCards: Scene = {
  name: `${amount} player cards with two masks each`,

  onStage() {
    const scene = stage.addChild(new Box())
    const cards = Array.from({ length: amount }, () => {
      const card = scene.addChild(new Box())
      for (const size of [side, side / 2]) {
        const picture = card.addChild(new Image())
        picture.skin = skin
        picture.width = picture.height = size
        picture.mask = new Sprite()
        // Four short of the edge: radius 96 for the side of 200, 46 for 100.
        picture.mask.draw.circle(size / 2, size / 2, size / 2 - 4, '#ffffff')
      }
      return card
    })
    return {
      tick(count) {
        for (let i = 0; i < amount; i++) cards[i].set(placeOf(i, count))
      },
      end: () => scene.destroy(),
    }
  },

  bare(root: Container) {
    const cards = Array.from({ length: amount }, () => {
      const card = root.addChild(new Container())
      for (const size of [side, side / 2]) {
        const picture = card.addChild(new Container())
        const face = picture.addChild(new Picture(loader.texture(skin) ?? Texture.WHITE))
        face.setSize(size)
        // As a child of the picture, the mask moves with the card and is destroyed with it.
        picture.mask = picture.addChild(
          new Graphics().circle(size / 2, size / 2, size / 2 - 4).fill('#ffffff'),
        )
      }
      return card
    })
    return {
      tick(count) {
        for (let i = 0; i < amount; i++) Object.assign(cards[i], placeOf(i, count))
      },
      end() {
        // Without `children` Pixi would destroy the card alone and leave its pictures and masks.
        for (const card of cards) card.destroy({ children: true })
      },
    }
  },
}
