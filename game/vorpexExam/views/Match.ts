import { matchUI } from '../ui/matchUI.ts'

/** Holds the place of the kind "match", whose questions can't be started. */
export class Match extends matchUI {
  init(): void {}
  hide(): void {}
  lockReply(): void {}
  unlockReply(): void {}
}
