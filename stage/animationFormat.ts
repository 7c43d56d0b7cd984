/** From frame `at` on, this picture shows so, until the next key; anchors are parts of its size. */
export interface AnimationKey {
  at: number
  skin: string
  anchorX: number
  anchorY: number
  scaleX: number
  scaleY: number
  alpha: number
  x?: number
  y?: number
  rotation?: number
}

/** What an ".ani" file holds: the art workshop writes it, the stage plays it. */
export interface AnimationFile {
  fps: number
  frames: number
  keys: AnimationKey[]
  /** Path of the atlas that holds the pictures. */
  atlas?: string
}
