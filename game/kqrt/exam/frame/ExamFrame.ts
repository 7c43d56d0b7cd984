import { log } from '#common/log'
import type { BeadFrame } from '#shared/abacus/BeadFrame'
import { Animation, Image, Label, type Rect, type Sprite, stage } from '#stage'
import { Game } from '../../Game.ts'
import type { KeypadView, TemplateView } from '../../model/contract.ts'
import { examUI } from '../../ui/examUI.ts'
import { boardColor } from '../../ui/questionNodes.ts'
import { partsFrame } from '../run/partsFrame.ts'
import { fitHeader } from './header.ts'
import { placesFor } from './places.ts'

const clockPlace = { right: 80, top: 50 }
const heartScale = 0.8

/** What stands around the views, and how it makes room for them. It knows nothing of questions. */
export class ExamFrame extends partsFrame(examUI) {
  /** The backdrop of a run without a group. */
  readonly changeBg = new Label()
  /** The status line, while it shows. */
  loadTips: Label | undefined
  readonly fairyHappy = new Animation()
  readonly fairySad = new Animation()
  private heartsPlace = { x: 0, y: 0 }

  /** Fits the layout to the stage. */
  placeFrame(): void {
    const { width, height } = stage
    this.set({ width })
    for (const node of [this.teamRank, this.playerInfo, this.waitTips, this.totalScore, this.quesTips])
      node.visible = false
    this.fairyHappy.source = 'anis/fairyHappy2.ani'
    this.fairySad.source = 'anis/fairySad.ani'
    this.viewNode.width = width
    this.headBox.set({ x: 0, y: 0, width, height, mouseThrough: true })
    this.teamRank.set({ x: this.modeNameNode.x, y: this.modeNameBottom + 20 })
    this.playerInfo.y = this.teamRank.y
    this.progressNode.set({ zOrder: 300, visible: false })
    this.timeNodeBG.set({ ...clockPlace, scaleX: 0.5, scaleY: 0.5 })
    // The clock shows nothing before it runs.
    this.timeNode.set({ x: 95, y: 30, padding: '-6,0,0,0', text: '' })
    this.loveBox.x = this.displayWidth - this.loveBox.width - 300
    this.heartsPlace = { x: this.loveBox.x, y: this.loveBox.y }
    this.initIntermissionGrass()
    this.addChild(this.changeBg).set({ width, height, bgColor: boardColor, zOrder: -1, visible: false })
  }

  /** The badge leaves the header here: from now on it only hides behind what covers it. */
  override initTopProgressBar(): void {
    super.initTopProgressBar()
    this.addChild(this.timeNodeBG)
  }

  /** The row has ten places; of more hearts it shows the last ten. */
  drawHearts(all: number, left: number): void {
    const hearts = this.loveBox.children.filter(heart => heart instanceof Image)
    const shown = Math.min(all, hearts.length)
    for (const [k, heart] of hearts.entries()) {
      heart.set({ visible: k < shown, skin: k < shown - left ? 'img/love_2.png' : 'img/love_1.png' })
    }
  }

  showWaitLabel(text: string, fontSize: number): void {
    this.waitTips.set({ text, fontSize, color: '#FFFFFF', centerX: 0, centerY: 0, visible: true })
  }

  /** Clock and hearts stand where they did at first, until the view that starts now gives them places. */
  resetHeader(id: string): void {
    this.loveBox.set({ ...this.heartsPlace, scaleX: heartScale, scaleY: heartScale })
    // The letters leave the clock as high as the view before has put it.
    if (id !== 'alphabetMemory') this.timeNodeBG.set(clockPlace)
  }

  resetBaseNodePoint(id: string, anchor?: Sprite): void {
    log.debug('[Exam resetBaseNodePoint] screenAdapt:', Game.screenAdapt)
    const { timeNodeBG, loveBox, modeNameBottom } = this
    const { badge, hearts } = placesFor(id, {
      width: stage.width,
      isNarrow: Game.isNarrow,
      badgeWidth: timeNodeBG.displayWidth,
      modeNameBottom,
      heartsWidth: loveBox.visible ? loveBox.displayWidth : undefined,
      anchor: { x: anchor?.x ?? 0, bottom: anchor ? anchor.y + anchor.displayHeight : 0 },
    })
    timeNodeBG.set(badge)
    if (hearts) loveBox.set(hearts)
  }

  /** To be called when the view has started: title and hearts make way for what it has beside them. */
  tidyHeader({ headNodes = [], hasSecondRow = false }: TemplateView): void {
    const { modeNameNode: title, loveBox, timeNodeBG } = this
    if (!title.visible) return
    title.set({ scaleX: 1, scaleY: 1 })
    const { titleScale, hearts } = fitHeader({
      width: stage.width,
      title: areaOf(title),
      hasSecondRow,
      hearts: loveBox.visible ? areaOf(loveBox) : undefined,
      fixed: [...(timeNodeBG.visible ? [timeNodeBG] : []), ...headNodes].map(areaOf),
    })
    title.set({ scaleX: titleScale, scaleY: titleScale })
    if (!hearts) return
    const scale = heartScale * hearts.scale
    loveBox.set({ x: hearts.x, y: hearts.y, scaleX: scale, scaleY: scale })
  }

  scaleKeyboard(view: KeypadView): number {
    const { keyboardNode: keypad } = view
    const scale = stage.width / stage.designWidth
    if (scale >= 1 || keypad.scaleX === scale) return 1
    log.debug('[Exam scaleKeyboard] scale:', scale)
    keypad.set({ scaleX: scale, scaleY: scale })
    keypad.top = (stage.height - keypad.displayHeight) / 4
    view.paddingRight = keypad.displayWidth
    return scale
  }

  scaleBead(view: { displayWidth: number; paddingRight: number }, abacus: BeadFrame): number {
    const { contentWidth, spaceLeft, spaceRight } = abacus
    return shrink(abacus, view.displayWidth - view.paddingRight - 150, contentWidth + spaceLeft + spaceRight)
  }

  scaleBeadFromHitmole(box: { height: number }, abacus: BeadFrame): number {
    return shrink(abacus, 0.8 * (box.height - 20), abacus.contentHeight)
  }

  showTips(text: string, color = '#FFFFFF'): void {
    this.hideTips()
    const tips = this.addChild(new Label()).set({ name: 'showTips-name01', text, color, fontSize: 30 })
    this.loadTips = tips.set({ x: 20, y: stage.height - tips.height - 20 })
  }

  hideTips(): void {
    this.loadTips?.destroy()
    this.loadTips = undefined
  }

  private get modeNameBottom(): number {
    return this.modeNameNode.y + this.modeNameNode.height
  }
}

/** On the stage. */
function areaOf(node: Sprite): Rect {
  const { x, y } = node.toStage({ x: 0, y: 0 })
  const end = node.toStage({ x: node.width, y: node.height })
  return { x, y, width: end.x - x, height: end.y - y }
}

function shrink(abacus: BeadFrame, free: number, needed: number): number {
  if (free >= needed) return 1
  const scale = free / needed
  log.debug('[Exam scaleBead] scale:', scale)
  abacus.setScale(scale)
  return scale
}
