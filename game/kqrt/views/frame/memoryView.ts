import { mixin } from '#shared/classes'
import type { Text } from '#stage'
import type { Gears } from '../../model/gears.ts'
import type { ViewLayout } from './answerView.ts'
import { type GearNodes, gearedView } from './gearedView.ts'

interface MemoryNodes extends GearNodes {
  readonly questionTextNode: Text
}

/** A view that flashes a question's items, and offers its keys only when the last one has gone. */
export const memoryView = mixin((Layout: ViewLayout<MemoryNodes>, gears: Gears) => {
  abstract class Remembering extends gearedView(Layout, gears) {
    /** Shows one item, and has `renderingAutoNext` follow when its time is over. */
    abstract rendering(item: string): void

    restart(): void {
      this.keyboardNode.visible = false
      this.questionTextNode.visible = true
      this.current = -1
      this.renderingAutoNext()
    }

    renderingAutoNext(): void {
      const { qa } = this.question
      if (this.current + 1 >= qa.length) {
        this.renderingComplete()
        return
      }
      this.exam.switchAudio.play()
      this.rendering(qa[++this.current])
    }

    renderingComplete(): void {
      this.questionTextNode.visible = false
      this.keyboardNode.visible = true
    }

    override stop(): void {
      super.stop()
      this.questionTextNode.set({ text: '', scaleX: 1, scaleY: 1, x: 0 })
      this.keyboardNode.visible = false
    }
  }
  return Remembering
})
