import { Image } from '#stage'

interface BeadLook {
  width: number
  height: number
  skin: string
  /** Its skin when set; without one it keeps that of an earlier use. */
  drewSkin?: string
  /** Power of its rod, 0 for the rightmost. */
  columnIndex: number
  /** Its place on the rod: 0 above the beam, 1 to 4 from the beam down. */
  lineIndex: number
}

export class AbacusBead extends Image {
  columnIndex = 0
  lineIndex = 0
  defaultSkin = ''
  drewSkin = ''
  /** Set on a board. */
  isDrew = false

  init({ width, height, skin, drewSkin = this.drewSkin, columnIndex, lineIndex }: BeadLook): void {
    this.set<AbacusBead>({ width, height, drewSkin, columnIndex, lineIndex, defaultSkin: skin })
    this.drewCancel()
  }

  drew(): void {
    this.isDrew = true
    this.skin = this.drewSkin || this.skin
  }

  drewCancel(): void {
    this.isDrew = false
    this.skin = this.defaultSkin
  }
}
