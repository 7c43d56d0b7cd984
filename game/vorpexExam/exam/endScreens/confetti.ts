import { ease, type Rect, Sprite, tweens } from '#stage'

const colors = ['#ffcf4a', '#f5822a', '#3fae5a', '#4cb4e7', '#e2504d', '#ffffff']
const pieces = 60

/** Lets coloured paper rain once over an area of a node. It ends by itself, or with the node. */
export function throwConfetti(parent: Sprite, { x: left, y: top, width, height }: Rect): void {
  for (let i = 0; i < pieces; i++) {
    const piece = parent.addChild(new Sprite())
    piece.draw.rect(-9, -6, 18, 12, colors[i % colors.length])
    const x = left + Math.random() * width
    piece.set({ x, y: top - 20, rotation: Math.random() * 360 })
    const sway = (Math.random() - 0.5) * 400
    const ends = { x: x + sway, y: top + height + 20, rotation: Math.random() * 1440 }
    const time = 2200 + Math.random() * 1800
    const delay = Math.random() * 900
    tweens.to<Sprite>(piece, ends, time, { ease: ease.sineIn, delay, done: () => piece.destroy() })
  }
}
