import { Sprite } from './node/sprite.ts'

/** A container among the pages' nodes; it shows its children and nothing of its own but a background. */
export class Box extends Sprite {}
