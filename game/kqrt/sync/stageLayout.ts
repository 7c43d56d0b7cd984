/** What stands where on the stage. */

import { stage, timers } from '#stage'
import { Game } from '../Game.ts'
import { startText } from '../model/syncStatus.ts'
import type { SyncExamStage } from './SyncExamStage.ts'
import { SyncWatch } from './SyncWatch.ts'

const margin = 30
/** The share of the stage's width that the ranking may take. */
export const widestRanking = 0.2

export function initTemplate(this: SyncExamStage): void {
  const { width, height } = stage
  this.templateList = [new SyncWatch(this)]
  this.viewNode.set({ width, height })
  for (const view of this.templateList) this.viewNode.addChild(view).set({ width, height, visible: false })
}

/** As high as a wide screen allows, in the middle of a narrow one. */
export function scaleKeyboard(this: SyncExamStage): void {
  const { keyboardMind: keypad } = this
  const scale = Math.min(stage.width / stage.designWidth, 1)
  keypad.set({ scaleX: scale, scaleY: Game.isNarrow ? scale : (stage.height - 50) / keypad.height })
  keypad.set({ right: margin, top: (stage.height - keypad.displayHeight) / 2 })
}

/** The count-down stands beside the keypad, on a narrow screen above it. */
export function resetBaseLayout(this: SyncExamStage): void {
  const { countDownTimer: countDown, keyboardMind: keypad } = this
  if (this.currentTemplate?.keyName !== 'syncWatch') return
  countDown.scaleSize(0.4)
  countDown.set(Game.isNarrow ? { right: margin, top: margin } : { right: keypad.width + 50, top: 80 })
  const { h } = countDown.getWidthAndHeight()
  if (Game.isNarrow && (keypad.top ?? 0) < h + margin) keypad.top = h + 40
}

/** The ranking comes after the first question, whose place is free of it from the start. */
export function updateQuestionRegion(this: SyncExamStage): void {
  const awaited = this.isRanked ? widestRanking * stage.width : 0
  const x = 10 + (this.rankPanel?.displayWidth ?? awaited)
  const w = stage.width - 10 - x - this.keyboardMind.displayWidth + margin
  this.questionRegion = { x, y: 100, w, h: stage.height - 10 }
  this.currentTemplate?.fitWindow()
}

export function updateTopProgressBar(this: SyncExamStage): void {
  this.drawParts(this.timeLimits.length, this.partIndex)
}

export function updateTemplateInfo(this: SyncExamStage): void {
  this.modeNameNode.set({
    text: `${this.groupName}_${this.modeName}(第${this.current + 1}题)`,
    visible: true,
  })
}

/** With a count it tells the seconds until the contest begins, and goes after the last. */
export function showTips(this: SyncExamStage, text: string, count?: number): void {
  this.hideTips()
  if (count === 0) return
  this.tips.set({ zOrder: 100, visible: true, fontSize: 60, text: count ? startText(count) : text })
  this.tips.set({ centerX: 0, centerY: 0 })
  if (count) timers.chain(1000, this, this.showTips, [text, count - 1])
}

export function hideTips(this: SyncExamStage): void {
  timers.clear(this, this.showTips)
  this.tips.set({ visible: false, text: '' })
}

/** The question takes no more answers. */
export function hideNode(this: SyncExamStage): void {
  if (!this.isPractice) this.currentTemplate?.waiting()
  this.keyboardMind.visible = false
}
