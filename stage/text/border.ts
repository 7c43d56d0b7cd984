/*
 * Builds a frame from four stretched pieces of one white pixel, which its owner colours by tint
 * and must fit again after each change of size.
 */
import { Texture } from 'pixi.js'
import { Patches } from '../picture/patches.ts'
import { surfaceOf } from '../picture/surface.ts'

const thickness = 2
const dot = { x: 0, y: 0, width: 1, height: 1 }

/** A line along the inside of a node's edges. */
export class Border extends Patches {
  fit(width: number, height: number): void {
    // The sides fit between top and bottom, so corners aren't drawn twice: height 20 leaves 16.
    const inner = height - thickness * 2
    const sides = [
      { x: 0, y: 0, width, height: thickness },
      { x: 0, y: height - thickness, width, height: thickness },
      { x: 0, y: thickness, width: thickness, height: inner },
      { x: width - thickness, y: thickness, width: thickness, height: inner },
    ]
    const patches = width > 0 && height > 0 ? sides.map(to => ({ from: dot, to })) : []
    this.show(surfaceOf(Texture.WHITE, patches))
  }
}
