import { type Class, mixin } from '#shared/classes'
import { type Clip, Image, type Label, Sprite, stage, type View } from '#stage'
import { pageColor } from '../../ui/questionNodes.ts'

/** Background and marks of the strip of parts. */
export const stripColors = { usual: ['#F7F1E1', '#5c5c5c'], team: ['#000000', '#FFFFFF'] } as const
const stripHeight = 15

interface RestNodes {
  readonly intermissionBox: Sprite
  readonly bg: Label
  readonly intermissionLandBox: Sprite
  readonly intermissionGrass: Sprite
  readonly grass: Sprite
  readonly barSprite: Clip
  readonly intermissionText: Label
}

/** A screen's layout with what shows its parts: the strip of those that are over, and the rest between two. */
export const partsFrame = mixin((Layout: Class<View & RestNodes>) => {
  return class extends Layout {
    /** The strip along the top edge that shows the finished parts. */
    readonly progressBg = new Sprite()
    readonly progressBar = new Sprite()
    readonly progressWidth = stage.width
    progressColor: readonly [string, string] = stripColors.usual
    /** The width of the rest screen's grass when it has grown in full. */
    barWidth = 0

    initIntermissionGrass(): void {
      const { width, height } = stage
      this.barWidth = this.grass.width
      this.intermissionBox.set({ x: 0, y: 0, width, height, visible: false, zOrder: 305 })
      this.bg.set({ width, height, bgColor: pageColor })
      this.bg.addChild(new Image()).set({ skin: 'ui/rest-sky.png', width: 2400, height: 330, centerX: 0 })
      this.intermissionLandBox.set({ centerX: 0, centerY: 0 })
    }

    initTopProgressBar(): void {
      for (const [k, node] of [this.progressBg, this.progressBar].entries()) {
        this.addChild(node).set({ x: 0, y: 0, height: stripHeight, zOrder: 301 + k, visible: false })
        node.draw.rect(0, 0, this.progressWidth, stripHeight, this.progressColor[0])
      }
    }

    drawParts(parts: number, finished: number): void {
      this.progressBg.visible = this.progressBar.visible = true
      const draw = this.progressBar.draw.clear()
      const width = this.progressWidth / (parts || 1)
      if (!parts) draw.rect(0, 0, width, stripHeight, this.progressColor[0])
      for (let part = 0; part < Math.min(finished, parts); part++)
        draw.rect(part * width, 0, width, stripHeight, '#34BF3B')
      for (let part = 1; part < parts; part++)
        draw.rect(part * width - 2, 0, 10, stripHeight, this.progressColor[1])
    }

    /** The runner stays at the edge of the grass. */
    drawRest(share: number): void {
      this.intermissionGrass.width = this.barSprite.x = this.barWidth * share
    }
  }
})

export type PartsFrame = InstanceType<ReturnType<typeof partsFrame>>
