import { Box, ease, Image, timers, tweens } from '#stage'

const red = 'img/heart/red_heart.png'
const grey = 'img/heart/grey_heart.png'
const size = { width: 39, height: 35 }
const gap = 2
/** Of a change: half of it to swell, half to shrink back. */
const changeTime = 300

/** Up to five hearts stand in a row, more than ten in rows of ten. */
export function heartGrid(hearts: number): { perRow: number; rows: number } {
  const perRow = hearts <= 5 ? hearts : hearts <= 10 ? 5 : 10
  return { perRow, rows: Math.ceil(hearts / (perRow || 1)) }
}

const span = (count: number, length: number): number => Math.max(0, count * (length + gap) - gap)

/** One heart for each life; grey ones are lost. */
export class Hearts extends Box {
  currentHeart: number
  private readonly hearts: readonly Image[]

  /** `emptied` hears when no life is left, also when there is none at the start. */
  constructor(
    heart: number,
    current: number,
    private readonly emptied: () => void,
  ) {
    super()
    const { perRow, rows } = heartGrid(heart)
    this.width = span(perRow, size.width)
    this.height = span(rows, size.height)
    this.hearts = Array.from({ length: heart }, (_, i) => {
      const x = (i % perRow) * (size.width + gap)
      const y = Math.floor(i / perRow) * (size.height + gap)
      return this.addChild(Object.assign(new Image(), { ...size, x, y }))
    })
    this.currentHeart = this.within(current)
    this.redrawView()
    if (this.currentHeart === 0) emptied()
  }

  /** A negative change takes lives. */
  vBlood(change: number): void {
    const before = this.currentHeart
    this.currentHeart = this.within(before + change)
    if (this.currentHeart === 0) this.emptied()
    this.hearts.slice(this.currentHeart, before).forEach(lose)
    timers.once(changeTime, this, this.redrawView)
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
    for (const [i, heart] of this.hearts.entries()) heart.skin = i < this.currentHeart ? red : grey
  }
}

function lose(heart: Image): void {
  const shrink = () => {
    heart.skin = grey
    tweens.to<Image>(heart, { scaleX: 1, scaleY: 1, alpha: 1 }, changeTime / 2, { ease: ease.quadOut })
  }
  const ends = { scaleX: 1.2, scaleY: 1.2, alpha: 0.8 }
  tweens.to<Image>(heart, ends, changeTime / 2, { ease: ease.quadOut, done: shrink })
}
