import { Box, Image } from '#stage'

/** One heart for each life; grey ones are lost. */
export class Hearts extends Box {
  currentHeart: number

  /** `emptied` hears when no life is left, also when there is none at the start. */
  constructor(
    heart: number,
    current: number,
    private readonly emptied: () => void,
  ) {
    super()
    this.currentHeart = current
    for (let i = 0; i < heart; i++)
      this.addChild(Object.assign(new Image(), { x: i * 41, width: 39, height: 35 }))
    this.vBlood(0)
  }

  vBlood(change: number): void {
    this.currentHeart = Math.max(0, this.currentHeart + change)
    for (const [i, heart] of this.children.entries()) {
      if (heart instanceof Image) heart.skin = `img/heart/${i < this.currentHeart ? 'red' : 'grey'}_heart.png`
    }
    if (this.currentHeart === 0) this.emptied()
  }
}
