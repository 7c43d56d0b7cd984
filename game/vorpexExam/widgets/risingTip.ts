import { Label, type Point, type Sprite, tweens } from '#stage'

/** A text that rises from a place while it fades, and is gone after a second. */
export function risingTip(text: string, color: string, { x, y }: Point): Sprite {
  const tip = new Label().set({ x, y, color, fontSize: 38, font: 'SimHei', text })
  tweens.to(tip, { y: y - 100, alpha: 0 }, 1000, { done: () => tip.destroy() })
  return tip
}
