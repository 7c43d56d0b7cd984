import { linesOf } from '#shared/abacus/rods'
import { Box, Button, ease, Image, type Rect, timers, tweens } from '#stage'
import { inTurn } from '../utils/inTurn.ts'
import type { Card } from './GameDataBead.ts'

export const skins = { beads: 'ui/btn_bead.png', digits: 'ui/btn_digit.png', bead: 'ui/tile-bead.png' }

const wood = '#7a4a22'
/** The little abacus in its own units: a bead, the distance of the rods, the beam, and how far all overhangs. */
const bead = { width: 50, height: 29 }
const pitch = 54
const beam = { y: 37, height: 8 }
const overhang = 8
const abacusHeight = beam.y + beam.height + 4 * bead.height + overhang

/** Only the beads that count are drawn, as in the exam's other pictures. */
function abacusOf(number: string): Box {
  const width = number.length * pitch + overhang
  const abacus = new Box().set({ width, height: abacusHeight })
  for (const [k, digit] of [...number].entries()) {
    const middle = overhang / 2 + (k + 0.5) * pitch
    abacus.addChild(
      new Box().set({ x: middle - 2.5, width: 5, height: abacusHeight, bgColor: wood, alpha: 0.6 }),
    )
    for (const line of linesOf(digit)) {
      const y = line === 0 ? beam.y - bead.height : beam.y + beam.height + (line - 1) * bead.height
      abacus.addChild(new Image().set({ ...bead, skin: skins.bead, x: middle - bead.width / 2, y }))
    }
  }
  abacus.addChild(new Box().set({ ...beam, width, bgColor: wood }))
  return abacus
}

/** A number on the board, in digits or in beads. */
export class CardTile extends Button {
  /** `x` and `y` place its middle. */
  constructor(
    readonly card: Card,
    { x, y, width, height }: Rect,
  ) {
    super()
    const { number, isBeads } = card
    this.set<CardTile>({
      x,
      y,
      width,
      height,
      anchorX: 0.5,
      anchorY: 0.5,
      stateNum: 2,
      sizeGrid: '44,44,54,44',
    })
    this.skin = isBeads ? skins.beads : skins.digits
    if (isBeads) {
      const abacus = abacusOf(number)
      const scale = Math.min((width - 26) / abacus.width, (height - 46) / abacus.height)
      this.addChild(abacus.set({ scaleX: scale, scaleY: scale, centerX: 0, centerY: -7 }))
    } else {
      const labelSize = Math.floor(Math.min(height * 0.44, (width - 36) / (number.length * 0.56)))
      this.set<CardTile>({
        labelSize,
        labelBold: true,
        labelColors: '#ffffff',
        labelPadding: '0,0,12,0',
        label: number,
      })
    }
  }

  /** Grows out of the cloth. */
  appear(delay: number): void {
    this.scaleX = this.scaleY = 0.01
    tweens.to(this, { scaleX: 1, scaleY: 1 }, 220, { delay, ease: ease.backOut })
  }

  choose(isChosen: boolean): void {
    const scale = isChosen ? 1.07 : 1
    tweens.stopAll(this)
    this.set<CardTile>({ selected: isChosen, scaleX: scale, scaleY: scale, zOrder: isChosen ? 1 : 0 })
  }

  /** Shakes its head. */
  refuse(): void {
    timers.clearAll(this)
    inTurn(
      this,
      ...[-7, 7, -5, 5, 0].map((rotation, i): [number, () => void] => [
        i && 60,
        () => this.set({ rotation }),
      ]),
    )
  }
}
