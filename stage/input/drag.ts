import type { Rect } from '../node/geometry.ts'
import type { Sprite } from '../node/sprite.ts'

export function startDrag(_node: Sprite, _area?: Rect): void {}

export function stopDrag(_node: Sprite): void {}
