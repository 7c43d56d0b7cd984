import { type GameApiMessage, MessageLine } from '#common/bridge/line'
import type { ShellMethods } from '#common/bridge/methods'
import { element } from '../frame/element.ts'
import { sumsResult } from './results.ts'

/** Stands in for a game of the catalogue: it says what it is asked, and agrees to all of it. */
class StandInGame extends MessageLine<ShellMethods> {
  override otherWindow = window.parent

  receiveMessageCore({ method, id }: GameApiMessage): void {
    document.querySelector('output')?.append(` ${method}`)
    this.postDone(id, true)
  }
}

const game = new StandInGame()
game.init()

const buttons = {
  'End with a result': () => game.post('gameResult', sumsResult),
  'Open another game': () => game.post('changeGame', 'standIn'),
  'Take the back key': () => game.post('backAddEventListener', 'onBackKey'),
  Leave: () => game.post('back'),
}

for (const [label, onclick] of Object.entries(buttons)) {
  document.querySelector('nav')?.append(element('button', { type: 'button', onclick }, label))
}
if (!location.search.includes('hangs')) void game.post('loaded')
