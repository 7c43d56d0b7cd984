/*
 * Builds one swimming fish from a layout pattern and sends it across the stage. The constructor
 * copies the pattern's clip, bubble and label, writes the text into the bubble and leaves the fish
 * hidden. It appears when cross() places it just outside one edge and tweens it past the other,
 * calling `done` at the end. choose() swaps only the bubble's picture and the text colour, so it
 * can be called at any time.
 */
import { randomInt } from '#common/numbers'
import { copySprite } from '#shared/copySprite'
import { Box, Clip, Image, Label, type Sprite, stage, tweens } from '#stage'
import type { ContestQuestion } from '../../model/records.ts'
import { writeFitted } from '../dressing.ts'

const folder = 'ui/find-friend'
const kinds = 10

function ofKind<Node>(node: unknown, Kind: new () => Node): Node {
  if (node instanceof Kind) return node
  throw new Error('The pattern of a fish lacks a part')
}

/** A copy of the layout's pattern that carries one question in its bubble. */
export class Fish extends Box {
  readonly fish: Clip
  readonly bubble: Image
  readonly num: Label

  constructor(
    pattern: Sprite,
    readonly question: ContestQuestion,
    text: string,
  ) {
    super()
    const { width, height, scaleX, scaleY, anchorX, anchorY } = pattern
    this.set({ width, height, scaleX, scaleY, anchorX, anchorY, visible: false, mouseThrough: true })
    const clip = ofKind(pattern.child('fish'), Clip)
    this.fish = this.addChild(new Clip()).set({
      name: clip.name,
      x: clip.x,
      y: clip.y,
      width: clip.width,
      height: clip.height,
      clipY: clip.clipY,
      interval: clip.interval,
      autoPlay: true,
      mouseEnabled: true,
      skin: `${folder}/clip_fish_${randomInt(1, kinds)}.png`,
    })
    this.bubble = this.addChild(ofKind(copySprite(ofKind(pattern.child('bubble'), Image)), Image))
    this.bubble.set({ width: 380, height: 125, mouseEnabled: true })
    const label = ofKind(pattern.child('num'), Label)
    this.num = this.addChild(copySprite(label)).set({
      width: label.width,
      height: label.height,
      mouseEnabled: false,
    })
    // The text gets the bubble's 380 less 40, so 340, as its limit.
    writeFitted(this.num, text, this.bubble.width - 40, label.fontSize)
    // It comes last because it needs both the bubble and the label.
    this.choose(false)
  }

  choose(isChosen: boolean): void {
    this.bubble.skin = `${folder}/bubble_${isChosen ? 1 : 0}.png`
    this.num.color = isChosen ? '#ffffff' : '#252064'
  }

  /** Two lanes share a row: the odd one leads to the left, the even one to the right. */
  cross(lane: number, duration: number, done: () => void): void {
    const facing = lane % 2 ? 1 : -1
    // An earlier crossing may have left scaleX negative, so only its size counts.
    const size = Math.abs(this.scaleX)
    const outside = (this.width * size) / 2
    const x = facing > 0 ? stage.width + outside : -outside
    this.set({ x, y: (Math.floor(lane / 2) + 1) * this.height, scaleX: facing * size, visible: true })
    // The label is mirrored a second time so that its text reads normally in a mirrored fish. A
    // mirrored label extends to the left of its x, hence the shift by its width.
    this.num.set({ scaleX: facing, x: facing > 0 ? 0 : this.num.width })
    tweens.to(this, { x: stage.width - x }, duration, { done })
  }
}
