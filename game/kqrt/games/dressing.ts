/** What the games that play before a picture have in common. */

import { type Animation, type Button, type Label, type Sprite, stage } from '#stage'
import type { ExamHost } from '../model/contract.ts'
import { SoundManager } from '../SoundManager.ts'

/** Writes a text in the largest size that is narrower than `width`. */
export function writeFitted(label: Label, text: string, width: number, fontSize = 80): void {
  label.set({ text, fontSize })
  if (label.textWidth <= width) return
  while (label.textWidth >= width && label.fontSize > 1) label.fontSize--
}

export function playOnce(animation: Animation): void {
  animation.visible = true
  animation.play(0, false)
}

export function putAway(animation: Animation): void {
  animation.stop()
  animation.set({ index: 0, visible: false })
}

/** Moves a 16:9 layout to the stage's middle; on a wider stage its background grows to the edges. */
export function centreLayout(view: Sprite & { bg: Sprite }): void {
  const { width, height, designWidth } = stage
  for (const child of view.children) child.x += (width - designWidth) / 2
  if (view.bg.x <= 0) return
  const scale = width / (width - 2 * view.bg.x)
  view.bg.set({ scaleX: scale, scaleY: scale, x: 0, y: (height - height * scale) / 2 })
}

/** The picture's own side; it may not have arrived yet. */
const speakerSide = 150

export function placeSpeaker(button: Button, { timeNodeBG: badge }: ExamHost): void {
  button.set({ x: stage.width - speakerSide - 50, y: badge.y + badge.height + 20, zOrder: 10, visible: true })
}

/** A selected speaker stands for paused music. */
export function toggleMusic(button: Button): void {
  if (button.selected) SoundManager.resumeMusic()
  else SoundManager.pauseMusic()
  button.selected = !button.selected
}
