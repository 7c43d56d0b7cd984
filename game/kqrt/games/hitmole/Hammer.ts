import { type PointerInfo, stage } from '#stage'
import { HammerUI } from '../../ui/HitmoleUI.ts'

/** Swings wherever the stage is tapped. */
export class Hammer extends HammerUI {
  start(): void {
    stage.cursor = 'none'
    this.set({ visible: false, mouseEnabled: false })
    stage.on('click', this, this.swing)
    this.hit.on('complete', this, () => this.set({ visible: false }))
  }

  /** It still listens, for the next time that its view is shown. */
  end(): void {
    stage.cursor = ''
    this.visible = false
  }

  override destroy(): void {
    this.end()
    stage.off('click', this, this.swing)
    super.destroy()
  }

  private swing({ stageX, stageY }: PointerInfo): void {
    this.set({ x: stageX - this.width / 2, y: stageY - this.height / 3, visible: true })
    this.hit.play()
  }
}
