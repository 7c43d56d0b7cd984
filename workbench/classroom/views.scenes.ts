/*
 * Prepares the classroom scenes that need more than question blocks: a game setting, an exchanged
 * view or a keypad of its own. Shared objects are changed before practise is called, so the
 * practice starts with them. The changes to $_RANK and questionViews are not undone here.
 */
import { sessionData } from '#common/storage'
import type { QuestionBlock } from '#common/wire/questions'
import { eventInit, type KeyboardKey } from '#shared/keypad/keys'
import { typed } from '#shared/keypad/replyText'
import { stage } from '#stage'
import { $_RANK } from '../../game/vorpexExam/state/round.ts'
import { keyboardMindUI } from '../../game/vorpexExam/ui/keyboardMindUI.ts'
import { questionViews } from '../../game/vorpexExam/views/index.ts'
import { WatchBead2 } from '../../game/vorpexExam/views/watch/WatchBead2.ts'
import { practise } from '../hosts/classroomStage.ts'

export function withGears(blocks: readonly QuestionBlock[]): void {
  Object.assign($_RANK.gameSettings, { studentCanControlSpeed: true })
  practise(blocks)
}

/** In the place of the view that has replaced it. */
export function olderWatch(): void {
  Object.assign(questionViews, { watchBead: WatchBead2 })
  // Holds just for the synchronous part of practise; the last line puts an empty object back. The
  // question fits the type: 12 * 12 * 12 = 1728.
  sessionData.set('qparams', JSON.stringify({ type: 'sqrt3' }))
  const templates = { group: 'watchBead', id: 'watchBead', time: 8000 }
  practise([{ questions: [{ t: 'sqrt3', q: '1728', a: '12' }], templates }])
  sessionData.set('qparams', '{}')
}

class MindKeypad extends keyboardMindUI {
  onKeyboardBtnClick(key: KeyboardKey): void {
    const field = this.keyboardReplyNode
    // The ok key empties the field, and other keys go through typed together with the text so far.
    field.text = key === 'ok' ? '' : typed(field.text, key, { isFromLow: false, hasRemainder: false })
  }
}

export function mindKeypad(): void {
  eventInit(stage.addChild(new MindKeypad().set({ centerX: 0 })))
}
