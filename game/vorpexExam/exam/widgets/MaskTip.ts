import { stage } from '#stage'
import { getLang } from '../../lang.ts'
import { isLightTheme } from '../../state/theme.ts'
import { MaskTipUI } from '../../ui/MaskTipUI.ts'
import { qucikAdapterFontSize } from '../../widgets/fitting.ts'

export interface MaskTipColors {
  titleColor?: string
  subTitleColor?: string
}

interface MaskTipLook extends MaskTipColors {
  /** A picture above the title. */
  icon?: string
  titleWidth?: number
  /** A duel game stays bright; the words get an outline instead. */
  isOverBoard?: boolean
}

/** Says why there is nothing to answer now. */
export class MaskTip extends MaskTipUI {
  constructor(title: string, subtitle: string, look: MaskTipLook = {}) {
    super()
    const { icon, titleColor = '#FFFFFF', subTitleColor = '#FFFFFF', titleWidth = 400, isOverBoard } = look
    // A light screen stays grey under the shade.
    const outline = { stroke: isOverBoard || isLightTheme() ? 3 : 0, strokeColor: '#000000' }
    this.set({ name: 'maskTip', zOrder: 20, width: stage.width, height: stage.height })
    this.shade.visible = !isOverBoard
    this.titleLabel.set({
      ...outline,
      color: titleColor,
      x: -titleWidth / 2,
      width: titleWidth,
      text: getLang(title),
    })
    qucikAdapterFontSize(this.titleLabel)
    this.subtitleLabel.set({ ...outline, color: subTitleColor, text: getLang(subtitle) })
    if (icon) this.icon.set({ skin: icon, visible: true })
  }
}
