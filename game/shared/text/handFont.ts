import { mapped } from '#stage/versionMap'

let face: FontFace | undefined

/** The name of the brush-pen digits; their file is asked for when they are first wanted. */
export function handFont(): string {
  if (!face) {
    face = new FontFace('tvhand', `url(${mapped('ttf/tvhand.ttf')})`)
    document.fonts.add(face)
    // Without it the digits stand in the system's font.
    face.load().catch(() => {})
  }
  return face.family
}
