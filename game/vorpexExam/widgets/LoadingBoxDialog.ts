import { log } from '#common/log'
import { Sprite, stage, timers } from '#stage'
import { getLang } from '../lang.ts'
import { showOnTop } from '../Util/overlay.ts'
import { LoadingBoxUI } from '../ui/LoadingBoxUI.ts'

const boxName = 'page_LoadingBoxDialog'

const beadColors = ['#ffb52e', '#3fae5a', '#4cb4e7']
/** Milliseconds of a bead's way up and down, and how much later than its neighbour each sets out. */
const hopTime = 900
const hopDelay = 150

export class LoadingBoxDialog extends LoadingBoxUI {
  /** They hop one after the other, so that a child sees that something is going on. */
  readonly beads = beadColors.map((color, i) => {
    const bead = this.mainBox.addChild(new Sprite())
    bead.draw.circle(0, 0, 24, color)
    return bead.set({ centerX: (i - 1) * 80 })
  })

  constructor({ text }: { text?: string } = {}) {
    super()
    this.name = boxName
    timers.everyTick(this, this.hop)
    this.tipLabel.text = text || getLang('加载中...')
    this.bgmask.on('click', this, () => log.debug('[LoadingBoxDialog] 点击遮罩层'))
    this.fit()
    this.hop()
    stage.on('resize', this, this.fit)
  }

  override destroy(): void {
    stage.off('resize', this, this.fit)
    super.destroy()
  }

  private hop(): void {
    for (const [i, bead] of this.beads.entries()) {
      const share = ((timers.now() - i * hopDelay) % hopTime) / hopTime
      bead.y = stage.height / 2 - 150 - 40 * Math.max(0, Math.sin(2 * Math.PI * share))
    }
  }

  private fit(): void {
    const { width, height } = stage
    for (const node of [this, this.mainBox, this.bgmask]) node.set({ width, height })
  }
}

const shown = () => stage.child<LoadingBoxDialog>(boxName)

/** Covers the page with a text, and with moving beads unless nothing more will happen; both may change later. */
export function showLoadingBox({ text, isBusy = true }: { text?: string; isBusy?: boolean } = {}): void {
  const box = shown() ?? showOnTop(new LoadingBoxDialog())
  for (const bead of box.beads) bead.visible = isBusy
  if (text) box.tipLabel.text = text
}

export function hideLoadingBox(): void {
  shown()?.destroy()
}
