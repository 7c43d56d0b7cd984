import { ease, timers, tweens } from '#stage'
import type { RankRow } from '../model/ranking.ts'
import { RankPanelUI } from '../ui/stageLayouts.ts'
import { RankItem } from './RankItem.ts'

/** The rows fly in from the left, one after the other. */
const entry = { from: -300, time: 600, gap: 50 }

/** The player's own place above the rows of the whole group. */
export class RankPanel extends RankPanelUI {
  /** In the order of the list; only their places change. */
  readonly rankItems: RankItem[] = []
  readonly easeOutBack = ease.backOut

  /** The owner changes the list's records, and then calls `renewData`. */
  constructor(readonly StudentRankList: readonly RankRow[]) {
    super()
    this.init()
    const { scroll } = this.vPanel
    if (scroll) Object.assign(scroll, { barVisible: false, returnTime: 200, overshoot: 50 })
    timers.everyTick(this, this.showRowsInSight)
  }

  init(): void {
    this.resetMyData()
    for (const [k, record] of this.StudentRankList.entries()) {
      const row = this.vPanel.addChild(new RankItem(record).set({ x: entry.from, visible: false }))
      this.rankItems.push(row)
      timers.once(entry.gap * k, row, () => this.animateRankItem(row, entry.from, 0, entry.time))
    }
  }

  renewData(): void {
    this.resetMyData()
    const byId = new Map(this.StudentRankList.map(record => [record.id, record]))
    for (const row of this.rankItems) row.setVal(byId.get(row.studentInfo.id))
  }

  resetMyData(): void {
    const own = this.StudentRankList.find(({ isSelf }) => isSelf)
    if (!own) return
    this.rightLabel.text = String(own.right)
    this.wrongLabel.text = String(own.wrong)
    this.myrankLabel.text = String(own.rank)
  }

  animateRankItem(row: RankItem, from: number, to: number, ms: number): void {
    tweens.to(row.set({ x: from }), { x: to }, ms, { ease: this.easeOutBack })
  }

  /** A dozen of some hundreds are seen; the others cost no drawing. */
  private showRowsInSight(): void {
    const { scrolled, height } = this.vPanel
    for (const row of this.rankItems) row.visible = row.y + row.height > scrolled && row.y < scrolled + height
  }
}
