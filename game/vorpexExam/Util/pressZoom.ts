import { Button, type Sprite, tweens } from '#stage'

/** Milliseconds of the way there, and of the way back. */
const pressTime = 50

/** The button takes another size for a moment. */
export function pulse(button: Sprite, scale: number): void {
  tweens.stopAll(button)
  const back = () => tweens.to(button, { scaleX: 1, scaleY: 1 }, pressTime)
  tweens.to(button, { scaleX: scale, scaleY: scale }, pressTime, { done: back })
}

/** It stays where it is, and from now on changes its size about its centre. */
export function anchorAtCentre(button: Sprite): void {
  const { x, y, width, height, anchorX = 0, anchorY = 0 } = button
  button.set({ anchorX: 0.5, anchorY: 0.5, x: x + (0.5 - anchorX) * width, y: y + (0.5 - anchorY) * height })
}

/** Attached to a button, it lets the button grow for a moment when it is pressed. */
export class BtnZoomInUI {
  constructor(button: Sprite, scale = 1.1) {
    button.on('mousedown', button, () => pulse(button, scale))
  }
}

/** The same, but it shrinks. */
export class BtnZoomOutUI extends BtnZoomInUI {
  constructor(button: Sprite) {
    super(button, 0.9)
  }
}

function zoomEffect(node: Sprite, Effect: typeof BtnZoomOutUI): void {
  const isButton = node instanceof Button
  // A box would otherwise take its size from the moved buttons.
  if (!isButton) node.set({ width: node.width, height: node.height })
  for (const button of isButton ? [node] : node.children.filter(child => child instanceof Button)) {
    anchorAtCentre(button)
    new Effect(button)
  }
}

/** For a button, or for each button of a box. */
export const zoomInEffect = (node: Sprite): void => zoomEffect(node, BtnZoomInUI)
export const zoomOutEffect = (node: Sprite): void => zoomEffect(node, BtnZoomOutUI)
