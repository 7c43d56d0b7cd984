import { stage } from '#stage'
import { getLang } from '../../lang.ts'
import { MaskTipUI } from '../../ui/MaskTipUI.ts'

export interface MaskTipOptions {
  /** A picture above the title. */
  icon?: string
  titleColor?: string
}

/** Says why there is nothing to answer now. */
export class MaskTip extends MaskTipUI {
  constructor(title: string, subtitle: string, { icon, titleColor }: MaskTipOptions = {}) {
    super()
    this.name = 'maskTip'
    this.zOrder = 20
    this.width = stage.width
    this.height = stage.height
    this.titleLabel.text = getLang(title)
    this.subtitleLabel.text = getLang(subtitle)
    if (titleColor) this.titleLabel.color = titleColor
    if (icon) this.icon.set({ skin: icon, visible: true })
  }
}
