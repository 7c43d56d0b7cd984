import { matchUI } from '../../ui/smallLayouts.ts'

/** Holds the place of the game of finding friends: an empty screen that never answers. */
export class Match extends matchUI {
  readonly templateId = 'match'

  init(): void {}
  start(): void {}
  hide(): void {}
  lockReply(): void {}
}
