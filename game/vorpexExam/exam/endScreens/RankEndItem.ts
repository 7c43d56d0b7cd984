import { timeFormat } from '#common/time'
import { $_USER, type RankRow } from '../../state/round.ts'
import { RankEndItemUI } from '../../ui/rankEnd.ts'
import { showFace } from '../../widgets/face.ts'
import { qucikAdapterFontSize } from '../../widgets/fitting.ts'

const medals = 3

/** A player's row at the end of a round. */
export class RankEndItem extends RankEndItemUI {
  constructor(readonly rankItem: RankRow) {
    super()
    const { id, name, avatar, rank, right, wrong, score, usetime } = rankItem
    this.nameLabel.text = name
    this.rightLabel.text = String(right)
    this.wrongLabel.text = String(wrong)
    this.timeLabel.text = usetime === undefined ? '-' : timeFormat(usetime / 1000)
    this.rank.text = String(rank)
    this.score.text = String(score)
    for (const label of [this.nameLabel, this.rightLabel, this.wrongLabel, this.timeLabel])
      qucikAdapterFontSize(label)
    showFace(this.headImg, avatar)
    this.rank.visible = rank > medals
    this.rankImg.visible = rank <= medals
    if (rank <= medals) this.rankImg.skin = `img/classpk/rank-${rank}.png`
    this.ownFrame.visible = id === $_USER.id
  }
}
