import type { Container } from 'pixi.js'
import { Sprite } from './node/sprite.ts'
import { Bundle } from './picture/bundle.ts'

/**
 * For what moves by the dozen and is made of a few pictures that keep their places on it: they cost a frame little
 * more than one. It looks like any other node; with a text, a drawing or a true filter in it, it is as dear as one.
 */
export class Rigid extends Sprite {
  protected override createDisplay(): Container {
    return new Bundle()
  }

  protected override get nest(): Container {
    return this.display instanceof Bundle ? this.display.inside : this.display
  }
}
