import type { KeyInfo } from '../node/nodeEvents.ts'
import type { Sprite } from '../node/sprite.ts'

/** Keys pressed anywhere in the page reach the stage; a stopped one does nothing else. */
export function listenToKeys(stage: Sprite): void {
  addEventListener('keydown', event => {
    const info: KeyInfo = {
      type: 'keydown',
      keyCode: event.keyCode,
      key: event.key,
      stop() {
        event.preventDefault()
        event.stopPropagation()
      },
    }
    stage.event('keydown', info)
  })
}
