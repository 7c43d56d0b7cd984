/*
 * Shows hit points in two places: as texts and a picture in the question panel's boxes, and as a
 * coloured bar over a monster. The bar turns points into a share between 0 and 1, which sets both
 * its width and its colour.
 */
import { type Image, type Label, type Rect, Sprite, Swatch } from '#stage'

/** What is left out stays as it is. */
export interface BloodInfo {
  hpText?: string
  nameText?: string
  avatar?: string
}

export const hpText = (hp: number, maxHp: number): string => `HP: ${hp}/${maxHp}`

/**
 * 0 of 0 gives NaN, which becomes 0; a negative or excessive value is held to 0 or 1.
 */
export const shareOf = (hp: number, maxHp: number): number => Math.max(0, Math.min(1, hp / maxHp || 0))

/** Writes into one of the question panel's two boxes. */
export function fillBloodBox(box: Sprite, { hpText, nameText, avatar }: BloodInfo): void {
  if (hpText !== undefined) box.child<Label>('hpLabel')?.set({ text: hpText })
  if (nameText !== undefined) box.child<Label>('nameLabel')?.set({ text: nameText })
  const frame = box.child<Image>('avatarBox')?.set({ skin: 'img/game/castle/blood_avatar.png' })
  // An empty avatar leaves the old picture, whereas an empty text above is written.
  if (avatar) frame?.child<Image>('avatar')?.set({ skin: avatar })
}

/** The hit points over a monster's head. */
export class BloodBar extends Sprite {
  readonly bgBar = this.addChild(new Swatch())
  readonly hpBar = this.addChild(new Swatch())
  readonly maxWidth: number

  get container(): Sprite {
    return this
  }

  constructor({ x, width, height }: Rect) {
    super()
    this.set({ name: 'monsterBloodBar', x: x + width / 2, y: -height - 8 })
    this.maxWidth = width - 2
    this.bgBar.set({ x: -width / 2, width, height: 6, bgColor: '#000000' })
    this.hpBar.set({ x: -width / 2 + 1, y: 1, height: 4 })
  }

  show(hp: number, maxHp: number): void {
    // With a monster 60 wide, 15 of 60 points give 58 * 0.25 = 14.5 pixels, in red.
    const share = shareOf(hp, maxHp)
    const bgColor = share <= 0.25 ? '#FF0000' : share <= 0.5 ? '#FFFF00' : '#00FF00'
    this.hpBar.set({ width: this.maxWidth * share, bgColor })
  }
}
