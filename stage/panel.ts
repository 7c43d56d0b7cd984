import { Box } from './box.ts'
import type { Rect } from './node/geometry.ts'

export class Panel extends Box {
  clipping = true

  override get clip(): Rect | undefined {
    return this.clipping ? { x: 0, y: 0, width: this.width, height: this.height } : undefined
  }
}
