import { log } from '#common/log'
import { Image } from '#stage'

interface BeadLook {
  width: number
  height: number
  skin: string
  /** Its skin when set; without one it keeps that of an earlier use. */
  drewSkin?: string
  /** What it stands for, as if the rightmost rod were that of the units. */
  weight: number
  /** Power of its rod, 0 for the rightmost. */
  columnIndex: number
  /** Its place on the rod: 0 above the beam, 1 to 4 from the beam down. */
  lineIndex: number
}

export class AbacusBead extends Image {
  weight = 0
  columnIndex = 0
  lineIndex = 0
  defaultSkin = ''
  drewSkin = ''
  /** Set on a board. */
  isDrew = false

  init({ skin, drewSkin = this.drewSkin, ...place }: BeadLook): void {
    this.set<AbacusBead>(place)
    this.defaultSkin = skin
    this.drewSkin = drewSkin
    this.drewCancel()
  }

  drew(): void {
    this.isDrew = true
    if (this.drewSkin) this.skin = this.drewSkin
    else log.warn('[AbacusBead drew] the bead has no skin for being set')
  }

  drewCancel(): void {
    this.isDrew = false
    this.skin = this.defaultSkin
  }

  drewToggle(): void {
    this.isDrew = !this.isDrew
    this.skin = (this.isDrew && this.drewSkin) || this.defaultSkin
  }
}
