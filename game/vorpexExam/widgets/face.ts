import { type Image, Sprite } from '#stage'
import { DEFAULT_AVATAR } from '../state/round.ts'

/** Shows a player's picture as a disc. The page's own picture is round already. */
export function showFace(image: Image, avatar: string): void {
  image.skin = avatar || DEFAULT_AVATAR
  if (!avatar || image.mask) return
  const radius = image.width / 2
  image.mask = new Sprite()
  image.mask.draw.circle(radius, radius, radius, '#ffffff')
}
