import type { RoomListener } from '../socket/roomEvents.ts'

/** The exam as the shell and the room reach it. */
export interface ExamPage extends RoomListener {
  onBtnPrevNodeClick(): void
  onBtnNextNodeClick(): void
}

/** The live screens; each enters itself when it is made, and leaves when it is destroyed. */
export const page: { exam?: ExamPage; readyRoom?: RoomListener } = {}
