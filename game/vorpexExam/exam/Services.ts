/*
 * Gives the exam one object through which views and widgets reach sounds, theming, translation and
 * tips. Most members only pass on what other modules provide. The tips carry state: label, mask
 * tip and status line are each remembered, so that a new one can replace the old and a later call
 * can remove it.
 */
import { Animation, type Label } from '#stage'
import { getLang } from '../lang.ts'
import type { ExamHost } from '../model/contract.ts'
import { boxOf, freePlace } from '../model/freePlaces.ts'
import {
  initUIAndLanguage,
  onTouchStart,
  scaleBead,
  scaleKeyboard,
  setLabelColor,
} from '../views/frame/theming.ts'
import { quicklyAdaptfontSize, replaceTextAll } from '../widgets/translation.ts'
import { type Asking, hintLabel } from './flow/hintLabel.ts'
import { Sounds } from './Sounds.ts'
import { MaskTip, type MaskTipColors } from './widgets/MaskTip.ts'
import { aniTip, hideTips, showTips } from './widgets/statusLine.ts'

/**
 * Services is a part of the exam, so its methods declare as this what they need from the other
 * parts, including the nodes' addChild.
 */
type Whole = Services & Asking & Pick<ExamHost, 'gameAction' | 'isAnswerDisabled'>

function robot(source: string): Animation {
  return new Animation().set({ source, scaleX: 0.6, scaleY: 0.6, zOrder: 1020 })
}

/** What the exam keeps ready for its views and widgets: sounds, robots, look, language and tips. */
export class Services {
  /**
   * Must be initialised before the fields below, which are shortcuts into this one set. Destroying
   * it therefore ends them too.
   */
  readonly sounds = new Sounds()
  readonly rightAudios = this.sounds.rightAudios
  readonly wrongAudios = this.sounds.wrongAudios
  /**
   * The first of the list, for callers that want a fixed sound and not a choice.
   */
  readonly rightAudio = this.sounds.rightAudios[0]
  readonly wrongAudio = this.sounds.wrongAudios[0]
  readonly anyRightAudio = this.sounds.anyRightAudio
  readonly anyWrongAudio = this.sounds.anyWrongAudio
  readonly nextAudio = this.sounds.nextAudio
  readonly switchAudio = this.sounds.switchAudio
  readonly clickBtn2Audio = this.sounds.clickBtn2Audio
  readonly writeAnswerAudio = this.sounds.writeAnswerAudio
  readonly fairyHappy = robot('anis/robotRight.ani')
  readonly fairySad = robot('anis/robotWrong.ani')

  /**
   * These functions are kept as fields so that views can call them on the exam without importing
   * them.
   */
  readonly initUIAndLanguage = initUIAndLanguage
  readonly onTouchStart = onTouchStart
  readonly scaleKeyboard = scaleKeyboard
  readonly scaleBead = scaleBead
  readonly setLabelColor = setLabelColor
  readonly quicklyAdaptfontSize = quicklyAdaptfontSize
  readonly replaceTextAll = replaceTextAll
  readonly getLang = getLang

  /** "估首商", for the view to show beside the question on screen. */
  labelText: Label | undefined
  maskTip: MaskTip | undefined
  /** The line in the lower right corner. */
  loadTips: Label | undefined

  /**
   * The old label goes first, so a question without a hint leaves labelText undefined and nothing
   * on screen.
   */
  labelTextAction(this: Whole, index = 0): void {
    this.labelText?.destroy()
    this.labelText = hintLabel(this, index)
    if (this.labelText) this.addChild(this.labelText)
  }

  /**
   * At most one mask tip exists at a time: the former is destroyed before the new one is added.
   * While a game runs, the tip is told to lie over the board.
   */
  showMaskTip(this: Whole, title: string, subtitle: string, icon?: string, colors?: MaskTipColors): void {
    this.hideMaskTip()
    this.maskTip = this.addChild(
      new MaskTip(title, subtitle, { ...colors, icon, isOverBoard: this.gameAction !== undefined }),
    )
  }

  /** The student has answered everything there is. */
  showDone(this: Whole): void {
    // Once answering is disabled the round is ending, and a tip about waiting for others would be
    // out of place.
    if (!this.isAnswerDisabled) this.showMaskTip('已完成作答', '等待其他学员作答结束')
  }

  /**
   * Can be called at any time, also when no tip is shown.
   */
  hideMaskTip(): void {
    this.maskTip?.destroy()
    this.maskTip = undefined
  }

  showTips(this: Whole, text: string, color?: string): void {
    // Calls the imported function, not this method of the same name; the text is translated on the
    // way.
    const tip = showTips(this, getLang(text), color)
    // During a game the usual corner may be occupied, so the tip moves to a place clear of the
    // boxes the game has taken.
    this.loadTips = this.gameAction ? tip.set(freePlace(boxOf(tip), this.gameAction.taken(), this)) : tip
  }

  hideTips(this: Whole): void {
    hideTips(this)
    this.loadTips = undefined
  }

  aniTip(this: Whole, text: string, color?: string): void {
    aniTip(this, text, color)
  }
}
