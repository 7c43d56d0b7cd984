import { type Class, mixin } from '#shared/classes'
import { copySprite } from '#shared/copySprite'
import { eatenTexts } from '#shared/flash/bites'
import { DisturbView } from '#shared/flash/DisturbView'
import { Eating, eaterSkins } from '#shared/flash/Eating'
import { motionOf, type Way } from '#shared/flash/motions'
import { handFont } from '#shared/text/handFont'
import { widthIn } from '#shared/text/measure'
import { ease, type Label, loader, type Sprite, stage, type Text } from '#stage'
import { Game } from '../../Game.ts'
import type { ExamHost, ViewStartOptions } from '../../model/contract.ts'
import { method } from '../../Util/method.ts'
import { clearTween, tween } from '../../Util/tween.ts'
import type { Abacus } from '../abacus/Abacus.ts'
import type { Frame } from './questionView.ts'

type Base = Frame & { readonly digitDisturbBox: Sprite }

/** Makes the items of a view harder to read: a wall of digits behind them, a movement, or a creature that eats them. */
export const distracted = mixin((Base: Class<Base, [exam: ExamHost]>, way: Way) => {
  abstract class DistractedFrame extends Base {
    /** "digit", "twinking", "internal", "external" or "eat"; empty for none. */
    disturb = ''
    disturbMode = ''
    /** Stands in for a text, which keeps its place that way. */
    questionTextCopy: Label | Text | undefined
    readonly copySprite = copySprite
    private moved: Sprite | undefined
    private readonly eating: Eating

    constructor(exam: ExamHost) {
      super(exam)
      const { sounds, templateSettings } = exam
      this.eating = new Eating(this, () => {
        if (method.checkAllowToPlay('effects')) Game.audioResume(() => sounds.clickBtn2Audio.play())
      })
      // The first item doesn't wait for files.
      if (templateSettings.some(({ disturb }) => disturb === 'eat')) loader.load(Object.values(eaterSkins))
      if (templateSettings.some(({ disturb }) => disturb === 'digit')) handFont()
    }

    override start(options: ViewStartOptions, index?: number): void {
      this.disturb = options.disturb ?? ''
      this.disturbMode = options.disturbMode ?? ''
      super.start(options, index)
    }

    get eatAnimationCallback(): (() => void) | undefined {
      return this.eating.eatAnimationCallback
    }

    /** Within the item's time. `points` are where the bites end; the margins are what the target draws beyond its size. */
    startEatAnimation(
      target: Sprite,
      points: readonly number[],
      ...[width, height, left, right, vertical]: number[]
    ): void {
      this.eating.startEatAnimation({ target, points, width, height, left, right, vertical }, this.time)
    }

    protected disturbAbacus(abacus: Abacus): void {
      const { beadXPoints, contentWidth, contentHeight, spaceLeft, spaceRight } = abacus
      this.runDisturb(abacus, beadXPoints, contentWidth, contentHeight, spaceLeft, spaceRight)
    }

    protected disturbText(node: Label | Text): void {
      if (!this.disturb) return
      const target = this.addChild(this.copySprite(node)).set({ name: 'Copy_TextNode' })
      this.questionTextCopy = target
      node.visible = false
      const widthOf = (text: string) => widthIn(target, text) * target.scaleX
      const points = this.disturb === 'eat' ? eatenTexts(target.text).map(widthOf) : []
      // A power or a root reaches beyond its text.
      const ext = target.child('ext')
      const zero = ext ? widthOf('0') : 0
      const margins = [(ext?.child('smallSqrt') ? 2 : 0.7) * zero, 0.7 * zero, zero]
      this.runDisturb(target, points, target.displayWidth, target.displayHeight, ...margins)
    }

    /** The item's time is over; a wall of digits goes on. */
    protected endDisturbedItem(): void {
      this.eating.stop()
      if (this.moved) clearTween(this.moved)
      this.questionTextCopy?.destroy()
      this.moved = this.questionTextCopy = undefined
    }

    clearDisturbAnimations(): void {
      if (DisturbView.instance?.parent === this.digitDisturbBox) DisturbView.hide()
      this.endDisturbedItem()
    }

    private runDisturb(target: Sprite, points: readonly number[], ...measures: number[]): void {
      const { time } = this
      if (this.disturb === 'digit') DisturbView.show(this.digitDisturbBox, stage.width, stage.height)
      // An item without a time stays to be read.
      else if (time <= 0) return
      else if (this.disturb === 'eat') this.startEatAnimation(target, points, ...measures)
      else this.moveItem(target, time)
    }

    private moveItem(target: Sprite, time: number): void {
      const motion = motionOf(this.disturb, way)
      if (!motion) return
      const { from, to, fade } = motion
      const end = { x: target.x + to.x, y: target.y + to.y }
      this.moved = target.set({ x: target.x + from.x, y: target.y + from.y, alpha: fade === 'out' ? 1 : 0 })
      tween(target, end, time, ease[motion.ease])
      if (fade !== 'inOut') tween(target, { alpha: fade === 'in' ? 1 : 0 }, time, ease[motion.ease])
      else tween(target, { alpha: 1 }, time / 2, undefined, () => tween(target, { alpha: 0 }, time / 2))
    }
  }
  return DistractedFrame
})
