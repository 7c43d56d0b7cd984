import { Box, ease, Image, timers, tweens } from '#stage'

const normalSkin = 'img/heart/red_heart.png'
const breakSkin = 'img/heart/grey_heart.png'
const heartWidth = 39
const heartHeight = 35
const heartSpacing = 2
/** Of a change: half of it to swell, half to shrink back. */
const animationDuration = 300

/** Up to five hearts stand in a row, more than ten in rows of ten. */
export function calculateLayout(hearts: number): { heartsPerRow: number; rows: number } {
  const heartsPerRow = hearts <= 5 ? hearts : hearts <= 10 ? 5 : 10
  return { heartsPerRow, rows: Math.ceil(hearts / (heartsPerRow || 1)) }
}

const span = (count: number, length: number): number =>
  Math.max(0, count * (length + heartSpacing) - heartSpacing)

/** One heart for each life; grey ones are lost. */
export class Hearts extends Box {
  currentHeart: number
  private readonly hearts: readonly Image[]

  /** `onHeartEmpty` hears when no life is left, also when there is none at the start. */
  constructor(
    heart: number,
    current: number,
    private readonly onHeartEmpty: () => void,
  ) {
    super()
    const { heartsPerRow, rows } = calculateLayout(heart)
    this.width = span(heartsPerRow, heartWidth)
    this.height = span(rows, heartHeight)
    this.hearts = Array.from({ length: heart }, (_, i) => {
      const x = (i % heartsPerRow) * (heartWidth + heartSpacing)
      const y = Math.floor(i / heartsPerRow) * (heartHeight + heartSpacing)
      return this.addChild(new Image().set({ width: heartWidth, height: heartHeight, x, y }))
    })
    this.currentHeart = this.within(current)
    this.redrawView()
    if (this.currentHeart === 0) onHeartEmpty()
  }

  /** A negative change takes lives. */
  vBlood(change: number): void {
    const before = this.currentHeart
    this.currentHeart = this.within(before + change)
    if (this.currentHeart === 0) this.onHeartEmpty()
    this.hearts.slice(this.currentHeart, before).forEach(lose)
    timers.once(animationDuration, this, this.redrawView)
  }

  /** Shows another player's lives. */
  setHeart(count: number): void {
    this.currentHeart = this.within(count)
    this.redrawView()
  }

  private within(count: number): number {
    return Math.max(0, Math.min(count, this.hearts.length))
  }

  private redrawView(): void {
    for (const [i, heart] of this.hearts.entries())
      heart.skin = i < this.currentHeart ? normalSkin : breakSkin
  }
}

function lose(heart: Image): void {
  const shrink = () => {
    heart.skin = breakSkin
    tweens.to<Image>(heart, { scaleX: 1, scaleY: 1, alpha: 1 }, animationDuration / 2, { ease: ease.quadOut })
  }
  const ends = { scaleX: 1.2, scaleY: 1.2, alpha: 0.8 }
  tweens.to<Image>(heart, ends, animationDuration / 2, { ease: ease.quadOut, done: shrink })
}
