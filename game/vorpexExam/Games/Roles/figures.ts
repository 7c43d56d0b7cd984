import { Animation, type Point, type Sprite } from '#stage'

/** An animation that plays from now on. */
export function animation(url: string, loop: boolean, x: number, y: number, scale = 1): Animation {
  const made = new Animation().set({ source: url, x, y, scaleX: scale, scaleY: scale })
  made.play(0, loop)
  return made
}

/** Whoever stands lower in the scene draws in front. */
export function stand(node: Sprite, { x, y }: Point): void {
  node.x = x
  node.y = node.zOrder = y
}

/** Shows a figure and plays it from its first frame. */
export function perform(figure: Animation, loop = false): void {
  figure.visible = true
  figure.alpha = 1
  figure.play(0, loop)
}

export function putAway(figure: Animation): void {
  figure.stop()
  figure.index = 0
  figure.visible = false
}

/** All figures are drawn facing right. */
export function face(figure: Sprite, right: boolean, size = Math.abs(figure.scaleX)): void {
  figure.scaleX = right ? size : -size
  figure.scaleY ||= size
}

/** Keeps the side that it faces. */
export function resize(figure: Sprite, size: number): void {
  face(figure, figure.scaleX >= 0, size)
  figure.scaleY = size
}
