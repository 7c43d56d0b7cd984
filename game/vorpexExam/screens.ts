import type { RoundPlayer } from '#common/wire/room'
import type { Sprite } from '#stage'
import type { ClassroomInitParam } from './state/round.ts'

export interface ExamOptions {
  /** Given when the student comes back into a running round. */
  pkRoundPlayerVOList?: RoundPlayer[]
}

interface Screens {
  readyRoom(param: ClassroomInitParam, reason?: 'createRound' | 'reloadRoomInfo'): Sprite
  exam(param: ClassroomInitParam, options?: ExamOptions): Sprite
}

/** Makers of the two screens that make each other; the page's start fills them in. The caller adds to the stage. */
export const screens = {} as Screens
