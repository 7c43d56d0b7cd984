import { WebGLRenderer } from 'pixi.js'
import { applyDrawingOrders } from './node/drawingOrder.ts'
import { Sprite } from './node/sprite.ts'
import { timers } from './timers.ts'

export interface StageOptions {
  background: string
  parent?: HTMLElement
  /** Shows frame statistics in the corner. */
  stats?: boolean
}

class Stage extends Sprite {
  readonly designWidth = 1920
  deviceWidth = 0
  deviceHeight = 0
  private renderer: WebGLRenderer | undefined

  override get onStage(): boolean {
    return true
  }

  get background(): string {
    return this.renderer?.background.color.toHex() ?? ''
  }

  set background(value: string) {
    if (this.renderer) this.renderer.background.color = value
  }

  async start({ background, parent = document.body }: StageOptions): Promise<void> {
    const renderer = new WebGLRenderer()
    await renderer.init({ background, antialias: true, width: innerWidth, height: innerHeight })
    this.renderer = renderer
    parent.append(renderer.canvas)
    this.height = 1080
    this.width = (1080 * innerWidth) / innerHeight
    this.display.scale = innerHeight / 1080
    const frame = (now: number): void => {
      requestAnimationFrame(frame)
      timers.tick(now)
      applyDrawingOrders()
      renderer.render(this.display)
    }
    requestAnimationFrame(frame)
  }
}

export const stage = new Stage()

export function startStage(options: StageOptions): Promise<void> {
  return stage.start(options)
}
