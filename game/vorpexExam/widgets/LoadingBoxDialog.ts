import { stage } from '#stage'
import { getLang } from '../lang.ts'
import { showOnTop } from '../Util/overlay.ts'
import { LoadingBoxUI } from '../ui/LoadingBoxUI.ts'

const boxName = 'page_LoadingBoxDialog'

class LoadingBoxDialog extends LoadingBoxUI {
  constructor() {
    super()
    this.name = boxName
    this.tipLabel.text = getLang('加载中...')
    this.fit()
    stage.on('resize', this, this.fit)
  }

  override destroy(): void {
    stage.off('resize', this, this.fit)
    super.destroy()
  }

  private fit(): void {
    const { width, height } = stage
    for (const node of [this, this.mainBox, this.bgmask]) Object.assign(node, { width, height })
  }
}

const shown = () => stage.child<LoadingBoxDialog>(boxName)

/** Covers the page with a text; while it is covered, only the text changes. */
export function showLoadingBox({ text }: { text?: string } = {}): void {
  const box = shown() ?? showOnTop(new LoadingBoxDialog())
  if (text) box.tipLabel.text = text
}

export function hideLoadingBox(): void {
  shown()?.destroy()
}
