/*
 * Adds a command line to the panel: typed orders go to the current board, and past ones can be
 * recalled with the arrow keys. Keys are caught on the stage, so typing works without focus in the
 * input, while a focused input handles its own text. Running a command records it, ends browsing
 * and empties the input.
 */
import { type KeyInfo, stage, timers } from '#stage'
import type { DuelBoard } from '../../model/duel.ts'
import { getAudioDuration, testAudio } from './audioTest.ts'
import { PanelSpeech } from './PanelSpeech.ts'

const longestHistory = 100
const codes = { backspace: 8, enter: 13, up: 38, down: 40, delete: 46, firstSign: 32, lastSign: 126 }

/** The panel with a developer's input for commands to the board. */
export abstract class PanelConsole extends PanelSpeech {
  /** The oldest first. */
  readonly commandHistory: string[] = []
  /** -1 unless the history is being browsed. */
  commandHistoryIndex = -1
  readonly testAudio = testAudio
  readonly getAudioDuration = getAudioDuration

  getGameTemplate(): DuelBoard | undefined {
    return this.exam.gameTemplate
  }

  protected initConsole(): void {
    this.adminInput.set({ visible: true }).on('enter', this, this.onAdminInputEnter)
    stage.on('keydown', this, this.onKeyDown)
  }

  onAdminInputEnter(): void {
    const { commandHistory: history } = this
    const command = this.adminInput.text.trim()
    // Orders are split at commas and empty ones dropped, so "a,,b" runs a and then b. Without a
    // board, or one that takes test orders, nothing runs, yet the command is still recorded.
    if (command === 'test-audio') void this.testAudio()
    else for (const order of command.split(',').filter(Boolean)) this.getGameTemplate()?.testOrder?.(order)
    // A command repeated directly is kept once.
    if (command && command !== history.at(-1)) history.push(command)
    if (history.length > longestHistory) history.shift()
    // No entry has index -1, so this also empties the input.
    this.browse(-1)
    timers.once(50, this, this.focusAdminInput)
  }

  focusAdminInput(): void {
    if (this.adminInput.visible) this.adminInput.focus = true
  }

  /** Whatever is typed anywhere goes into the input. */
  onKeyDown({ keyCode, key, stop }: KeyInfo): void {
    const { adminInput: input, commandHistoryIndex: index } = this
    const last = this.commandHistory.length - 1
    if (!input.visible) return
    if (keyCode === codes.up) {
      // The first press recalls the newest entry; further ones go back and stop at the oldest.
      if (last >= 0) this.browse(index < 0 ? last : Math.max(0, index - 1))
    } else if (keyCode === codes.down) {
      if (index >= 0) this.browse(index + 1 >= last ? -1 : index + 1)
    } else if (input.focus) return
    else if (keyCode === codes.enter) this.onAdminInputEnter()
    else if (keyCode === codes.backspace || keyCode === codes.delete) input.text = input.text.slice(0, -1)
    // The keys of "-", "/" and "," have codes far beyond those of their signs.
    else if ((keyCode >= codes.firstSign && keyCode <= codes.lastSign) || /^[!-~]$/.test(key)) {
      const sign = key || String.fromCharCode(keyCode)
      // Named keys such as "F1" can have codes within the range of signs; their longer names keep
      // them out.
      if (sign.length === 1) input.text += sign
    } else return
    // Reached only by keys that were handled here; the others pass on.
    stop()
  }

  override destroy(): void {
    // The stage outlives the panel and would go on calling it.
    stage.off('keydown', this, this.onKeyDown)
    super.destroy()
  }

  private browse(index: number): void {
    this.commandHistoryIndex = index
    this.adminInput.text = this.commandHistory[index] ?? ''
  }
}
