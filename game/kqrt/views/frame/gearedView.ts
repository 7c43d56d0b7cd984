/*
 * Puts a row of speed buttons on a typed-answer view and turns the chosen one into `time`, the
 * milliseconds for which an item is shown. The box stays hidden until `initGearBox` takes the
 * speeds and the first gear from `firstGears`, places the box and binds its buttons. From then on
 * a click runs through the same `choose` as the first gear, so the marked button and the time
 * agree.
 */
import { persistentData } from '#common/storage'
import { mixin } from '#shared/classes'
import { Button, type Sprite, stage } from '#stage'
import { Game, game } from '../../Game.ts'
import type { ExamHost } from '../../model/contract.ts'
import { firstGears, type Gears } from '../../model/gears.ts'
import { answerView, type ViewLayout } from './answerView.ts'

export interface GearNodes {
  readonly gearBox: Sprite
}

const margin = 50

/** A view with a typed answer whose items are shown for a time that the student chooses. */
export const gearedView = mixin((Layout: ViewLayout<GearNodes>, gears: Gears) => {
  abstract class Geared extends answerView(Layout) {
    speedArr = gears.speedArr
    /** Milliseconds of the chosen gear, which holds for the life of the view. */
    gearTime = -1
    isInitGearBox = false

    constructor(exam: ExamHost) {
      super(exam)
      this.gearBox.visible = false
    }

    override get headNodes(): readonly Sprite[] {
      return this.isInitGearBox ? [...super.headNodes, ...this.gearBox.children] : super.headNodes
    }

    /** To be called at every start; it acts at the first. */
    initGearBox(): void {
      if (this.isInitGearBox) return
      this.isInitGearBox = true
      const { speedArr, gear } = firstGears(this.speedArr, persistentData.read(gears.key))
      // Replaced before `choose`, which looks the gear's seconds up in it.
      this.speedArr = speedArr
      this.placeGearBox()
      for (const button of this.gearButtons)
        button.on('click', this, () => this.clickGear({ target: button }))
      this.choose(gear)
      this.gearBox.visible = true
    }

    clickGear({ target }: { target: Sprite }): void {
      game.clickAudio.play()
      this.choose(gearOf(target))
    }

    /** Holds from the next item on. */
    setSpeed(gear: number): void {
      // Gears count from 1 and speeds are in seconds: a first entry of 0.5 makes gear 1 last 500
      // ms.
      this.time = this.gearTime = this.speedArr[gear - 1] * 1000
    }

    protected markGear(button: Button, isChosen: boolean): void {
      button.selected = isChosen
    }

    private get gearButtons(): Button[] {
      return this.gearBox.children.filter(child => child instanceof Button)
    }

    private choose(gear: number): void {
      for (const button of this.gearButtons) this.markGear(button, gearOf(button) === gear)
      this.setSpeed(gear)
    }

    private placeGearBox(): void {
      const { gearBox: box, keyboardNode } = this
      const isAside = Game.isNarrow && !gears.keepsPlace
      // Scaled first, because `displayWidth` below has to include it.
      if (isAside) box.scaleX = box.scaleY = 0.9
      const free = stage.width - box.displayWidth
      box.y = margin
      if (isAside) box.x = free - margin
      else box.x = gears.divisor ? free / gears.divisor : free - keyboardNode.displayWidth - margin
    }
  }
  return Geared
})

/**
 * The number behind the first underscore of the name: "x_3" gives 3.
 */
const gearOf = ({ name }: Sprite): number => Number(name.split('_')[1])
