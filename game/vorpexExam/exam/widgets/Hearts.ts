/*
 * Keeps a count of lives and draws it as red and grey hearts. `init` builds one picture for each
 * life and sizes the box; after that only the count and the pictures' skins change. `vBlood`
 * applies a gain or loss with an animation, while `setHeart` takes a finished count and redraws at
 * once. Both pass through `within`, so the count stays from 0 to `heart`, and both report to
 * `onHeartChange`. Only `vBlood` calls `onHeartEmpty` and brings up the tip.
 */
import { ease, Image, Sprite, timers, tweens } from '#stage'
import { page } from '../../Util/page.ts'
import { heartsUI } from '../../ui/hud.ts'
import { MaskTip } from './MaskTip.ts'

/** One heart for each life; grey ones are lost. */
export class Hearts extends heartsUI {
  readonly normalSkin = 'img/heart/red_heart.png'
  readonly breakSkin = 'img/heart/grey_heart.png'
  /** The most lives, and those that are left. */
  heart = 0
  currentHeart = 0
  heartWidth = 39
  heartHeight = 35
  heartSpacing = 2
  heartsPerRow = 5
  rows = 1
  /** Of a change: half of it to swell, half to shrink back. */
  animationDuration = 300
  lifeDepletedTip: MaskTip | undefined
  /**
   * In order of lives: the picture at index i is red while i is below `currentHeart`.
   */
  private images: readonly Image[] = []

  constructor(
    heart: number,
    public onHeartChange?: (current: number, most: number) => void,
    public onHeartEmpty?: () => void,
    current = heart,
  ) {
    super()
    // `getWidth` and `getHeight` are fields, set right after `super()`, so `init` can't run any
    // earlier than here.
    this.init(heart, current)
  }

  get isLifeMode(): boolean {
    return this.heart > 0
  }

  /**
   * Also serves to start over; it tells neither callback of the new count.
   */
  init(heart: number, current = heart): void {
    // The old pictures are children of this box and would stay visible under the new ones.
    for (const image of this.images) image.destroy()
    this.heart = heart
    // `within` measures against `this.heart`, so the new maximum has to be set first.
    this.currentHeart = this.within(current)
    const { heartsPerRow, rows } = this.calculateLayout(heart)
    this.heartsPerRow = heartsPerRow
    this.rows = rows
    const { heartWidth: width, heartHeight: height, heartSpacing: gap } = this
    // In rows of five, heart 6 (the seventh) has column 1 and row 1: x = 41, y = 37.
    this.images = Array.from({ length: heart }, (_, i) => {
      const place = {
        x: (i % heartsPerRow) * (width + gap),
        y: Math.floor(i / heartsPerRow) * (height + gap),
      }
      return this.addChild(new Image().set({ width, height, ...place }))
    })
    this.set({ width: this.getWidth(), height: this.getHeight() })
    this.redrawView()
  }

  /** Up to five hearts stand in a row, more than ten in rows of ten. */
  calculateLayout(hearts: number): { heartsPerRow: number; rows: number } {
    // 7 hearts make 2 rows of 5 places, 12 hearts 2 rows of 10.
    const heartsPerRow = hearts <= 5 ? hearts : hearts <= 10 ? 5 : 10
    // With no hearts, `|| 1` avoids 0 / 0, and `rows` is 0 instead of NaN.
    return { heartsPerRow, rows: Math.ceil(hearts / (heartsPerRow || 1)) }
  }

  /** A negative change takes lives. */
  vBlood(change: number): void {
    const before = this.currentHeart
    this.currentHeart = this.within(before + change)
    this.onHeartChange?.(this.currentHeart, this.heart)
    // This holds again for each further loss at zero, so the callback can come more than once.
    // Without a callback there is no tip either.
    if (this.isEmpty() && this.onHeartEmpty) {
      this.onHeartEmpty()
      if (this.isLifeMode) this.showLifeDepletedTip()
    }
    this.playHeartChangeAnimation(before, this.currentHeart)
  }

  /** Shows another player's lives. */
  setHeart(count: number): void {
    this.currentHeart = this.within(count)
    this.redrawView()
    this.onHeartChange?.(this.currentHeart, this.heart)
  }

  getCurrentHeart = (): number => this.currentHeart
  getMaxHeart = (): number => this.heart
  isEmpty = (): boolean => this.currentHeart <= 0
  isFull = (): boolean => this.currentHeart >= this.heart
  isLifeModeEnabled = (): boolean => this.isLifeMode
  getWidth = (): number => this.span(this.heartsPerRow, this.heartWidth)
  getHeight = (): number => this.span(this.rows, this.heartHeight)

  /** All lives are back afterwards. */
  setHeartStyle(width: number, height: number, spacing = 2): void {
    this.heartWidth = width
    this.heartHeight = height
    this.heartSpacing = spacing
    this.init(this.heart)
  }

  setAnimationDuration(duration: number): void {
    this.animationDuration = duration
  }

  /** Covers the exam, but for its clock, lives and ranking; from now on it takes no taps. */
  showLifeDepletedTip(): void {
    this.hideLifeDepletedTip()
    const look = { icon: this.breakSkin, titleColor: '#FF4444', titleWidth: 300 }
    const tip = new MaskTip('生命值耗尽', '您已无法继续答题，请等待其他用户作答结束', look)
    this.lifeDepletedTip = tip.set({ name: 'lifeDepletedTip', zOrder: 99 })
    if (page.exam instanceof Sprite) page.exam.set({ mouseEnabled: false }).addChild(tip)
  }

  hideLifeDepletedTip(): void {
    this.lifeDepletedTip?.destroy()
    this.lifeDepletedTip = undefined
  }

  redrawView(): void {
    for (const [i, image] of this.images.entries())
      image.skin = i < this.currentHeart ? this.normalSkin : this.breakSkin
  }

  override destroy(): void {
    this.hideLifeDepletedTip()
    // A late `vBlood` or `setHeart` then reaches no one.
    this.onHeartChange = this.onHeartEmpty = undefined
    super.destroy()
  }

  private within(count: number): number {
    return Math.max(0, Math.min(count, this.heart))
  }

  private span(count: number, length: number): number {
    // Gaps lie only between hearts: 5 of 39 give 5 * 39 + 4 * 2 = 203. The `max` keeps a count of
    // 0 at length 0 instead of -2.
    return count * length + Math.max(count - 1, 0) * this.heartSpacing
  }

  private playHeartChangeAnimation(before: number, now: number): void {
    if (before === now) return
    // From 3 lives to 2 this is `slice(2, 3)`, the third heart. The other slice is then empty, so
    // one call runs just one of the two loops.
    for (const lost of this.images.slice(now, before)) this.swell(lost, 0.8, ease.quadOut, this.breakSkin)
    for (const won of this.images.slice(before, now)) {
      won.set({ skin: this.normalSkin, scaleX: 0, scaleY: 0, alpha: 0 })
      this.swell(won, 1, ease.backOut, this.normalSkin)
    }
    // Sets every skin by the count once more when the animation's time is over.
    timers.once(this.animationDuration, this, this.redrawView)
  }

  /** The heart grows, takes its new picture, and shrinks back. */
  private swell(image: Image, alpha: number, way: typeof ease.quadOut, skin: string): void {
    const half = this.animationDuration / 2
    const shrink = () => {
      image.skin = skin
      tweens.to<Image>(image, { scaleX: 1, scaleY: 1, alpha: 1 }, half, { ease: ease.quadOut })
    }
    // A second change may come within the first one's animation; two tweens would then drive the
    // same scale.
    tweens.stopAll(image)
    tweens.to<Image>(image, { scaleX: 1.2, scaleY: 1.2, alpha }, half, { ease: way, done: shrink })
  }
}
