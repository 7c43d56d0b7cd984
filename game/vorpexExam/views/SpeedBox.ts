import type { Button } from '#stage'
import { game } from '../Game.ts'
import { FONT_TYPE, getLang } from '../lang.ts'
import { SpeedConfig, type SpeedKind } from '../state/speedConfig.ts'
import { $_color } from '../state/theme.ts'
import { SpeedBoxUI } from '../ui/SpeedBoxUI.ts'

/** Keys of the upright selector lie this far apart, below its title. */
const uprightPitch = 120
const uprightStart = 93

type Gear = (typeof SpeedConfig)[`${SpeedKind}SpeedArr`][number]

/** Lets a student choose one of the page's speeds. The choice holds for all views that time the same kind of thing. */
export class SpeedBox extends SpeedBoxUI {
  speedType: SpeedKind = 'listen'
  private readonly gears: readonly Button[] = [this.btn_1, this.btn_2, this.btn_3, this.btn_4, this.btn_5]

  /** `onChange` comes after the student has chosen another gear, on `caller` or else on the parent. "var" stands upright. */
  constructor(
    kind?: SpeedKind,
    onChange?: () => void,
    layout?: 'var',
    readonly caller?: object,
  ) {
    super()
    this.gearBoxTitle.color = $_color.baseLabelColor
    if (layout) this.standUp()
    if (FONT_TYPE !== 'CN') this.translate(layout === 'var')
    for (const [k, gear] of this.gears.entries()) {
      // The space between the keys belongs to them: small fingers need it.
      gear.hitRect = { x: -5, y: -12, width: gear.width + 10, height: gear.height + 24 }
      gear.on('click', this, () => this.clickGear(k + 1, onChange))
    }
    if (kind) this.init(kind)
  }

  /** Shows which speed is set; another view may have changed it. */
  init(kind: SpeedKind): void {
    this.speedType = kind
    this.btn_5.visible = kind !== 'other'
    const index = this.speeds.findIndex(({ active }) => active)
    if (index >= 0) this.clickGear(index + 1, undefined, true)
  }

  /** Gears count from 1. */
  clickGear(gear: number, onChange?: () => void, isSilent = false): void {
    if (!isSilent) game.clickAudioPlay()
    if (this.gears[gear - 1]?.selected !== false) return
    for (const [k, each] of this.gears.entries()) each.selected = k === gear - 1
    this.setSpeed(gear, onChange)
  }

  setSpeed(gear: number, onChange?: () => void): void {
    for (const [k, speed] of this.speeds.entries()) speed.active = k === gear - 1
    onChange?.call(this.caller ?? this.parent)
  }

  getSpeed(): Partial<Gear> {
    return this.speeds.find(({ active }) => active) ?? {}
  }

  private get speeds(): readonly Gear[] {
    return SpeedConfig[`${this.speedType}SpeedArr`]
  }

  /** The words of other languages are long: the gears take the title's room too. */
  private translate(isUpright: boolean): void {
    this.gearBoxTitle.visible = false
    const pitch = this.width / this.gears.length
    for (const [k, gear] of this.gears.entries()) {
      const place = isUpright ? { x: 0, width: this.width } : { x: pitch * k, width: pitch - 10 }
      const label = getLang(gear.label).replace(' ', '\n')
      gear.set({ ...place, sizeGrid: '30,30,30,30', label, labelSize: FONT_TYPE === 'RUS' ? 21 : 24 })
    }
  }

  private standUp(): void {
    this.gearBoxTitle.set({ text: '速度', x: 0 })
    for (const [k, gear] of this.gears.entries()) {
      gear.x = 6
      gear.y = uprightStart + uprightPitch * k
    }
    this.width = this.gearBox.width = 119
    this.height = this.gearBox.height = this.btn_5.y + this.btn_5.height
  }
}
