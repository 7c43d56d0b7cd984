import type { Rect, Sprite } from '#stage'
import { boxOf } from '../../model/freePlaces.ts'
import type { Exam } from '../Exam.ts'
import { badgeSize } from './FinalCountdown.ts'
import { lookOfRound } from './gameTypes.ts'

/** What stands around the questions and keeps its place: whatever else comes to the top looks here for a free one. */
export class Surroundings {
  /** `others` are the nodes that look for a place. */
  taken(this: Exam, ...others: readonly Sprite[]): Rect[] {
    const { teamBar, clock, timeNode, hearts, rank, answerStatusBox, modeNameNode, timeNode2 } = this
    const { btnAnswerNode, btnPrevNode, btnNextNode, previewHint } = this
    const nodes = [
      ...[teamBar, clock, timeNode, hearts, rank, answerStatusBox, modeNameNode, timeNode2],
      ...[btnAnswerNode, btnPrevNode, btnNextNode, previewHint],
    ]
    const boxes = nodes.flatMap(node => (node?.visible && !others.includes(node) ? boxOf(node) : []))
    return this.hasLastSeconds() ? [...boxes, this.badgePlace()] : boxes
  }

  /** Where the badge of the last seconds belongs. */
  badgePlace(this: Exam): Rect {
    return { ...badgeSize, x: (this.width - badgeSize.width) / 2, y: lookOfRound().countdownTop }
  }

  /** The badge may come at any moment. Over a duel's board it looks for a place itself. */
  private hasLastSeconds(this: Exam): boolean {
    return this.rank !== undefined && !this.gameAction && !['aitest', 'preview'].includes(this.mode)
  }
}
