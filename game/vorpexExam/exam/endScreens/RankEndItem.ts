/*
 * Fills one row of the final ranking from a player's record, and frames it when the player is the
 * viewer.
 */
import { timeFormat } from '#common/time'
import { $_USER, type RankRow } from '../../state/round.ts'
import { RankEndItemUI } from '../../ui/rankEnd.ts'
import { showFace } from '../../widgets/face.ts'
import { qucikAdapterFontSize } from '../../widgets/fitting.ts'
import { showStanding } from './endScreen.ts'

/** A player's row at the end of a round. */
export class RankEndItem extends RankEndItemUI {
  constructor(readonly rankItem: RankRow) {
    super()
    const { id, avatar, usetime } = rankItem
    showStanding(this, rankItem)
    // `usetime` is in milliseconds, so 75250 is passed on as 75.25 seconds. Only a missing time
    // gives "-"; 0 is formatted like any other.
    this.timeLabel.text = usetime === undefined ? '-' : timeFormat(usetime / 1000)
    qucikAdapterFontSize(this.timeLabel)
    showFace(this.headImg, avatar)
    this.ownFrame.visible = id === $_USER.id
  }
}
