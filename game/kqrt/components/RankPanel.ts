import { ease, timers, tweens } from '#stage'
import type { RankRow } from '../model/ranking.ts'
import { RankPanelUI } from '../ui/stageLayouts.ts'
import { RankItem, yOfPlace } from './RankItem.ts'

/** The rows fly in from the left, one after the other. */
const entry = { from: -300, time: 600, gap: 50 }
/** So many rows that nobody sees are brought up to date in one frame. */
const unseenPerFrame = 4
const rowHeight = 50

/** The player's own place above the rows of the whole group. */
export class RankPanel extends RankPanelUI {
  /** In the order of the list; only their places change. */
  readonly rankItems: RankItem[] = []
  readonly easeOutBack = ease.backOut
  /** Rows out of sight, with what they are still to show; first those that are to glide into it. */
  private unseen: [RankItem, RankRow][] = []
  /** Rows that are in sight or on their way there; only these are looked at in every frame. */
  private readonly near = new Set<RankItem>()
  private nearAt = Number.NaN
  private isRenewed = false

  /** The owner changes the list's records, and then calls `renewData`. */
  constructor(readonly StudentRankList: readonly RankRow[]) {
    super()
    this.init()
    this.vPanel.scroll?.makeSpringy()
    timers.everyTick(this, this.showRowsInSight)
  }

  init(): void {
    this.resetMyData()
    const isInSight = this.sight()
    for (const [k, record] of this.StudentRankList.entries()) {
      const row = new RankItem(record).set({ x: entry.from })
      this.rankItems.push(row)
      if (isInSight(row.y)) this.vPanel.addChild(row)
      timers.once(entry.gap * k, this, () =>
        row.parent ? this.animateRankItem(row, entry.from, 0, entry.time) : row.set({ x: 0 }),
      )
    }
  }

  renewData(): void {
    this.resetMyData()
    const byId = new Map(this.StudentRankList.map(record => [record.id, record]))
    const isInSight = this.sight()
    this.unseen = []
    this.isRenewed = true
    for (const row of this.rankItems) {
      const record = byId.get(row.studentInfo.id)
      if (!record) continue
      if (row.parent || this.near.has(row)) row.setVal(record)
      else if (isInSight(yOfPlace(record.rank))) this.unseen.unshift([row, record])
      else this.unseen.push([row, record])
    }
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

  override destroy(): void {
    for (const row of this.rankItems) row.destroy()
    super.destroy()
  }

  /** A dozen of some hundreds are seen. The others leave the list, since even a hidden row costs time in each frame. */
  private showRowsInSight(): void {
    const isInSight = this.sight()
    const { scrolled } = this.vPanel
    if (scrolled !== this.nearAt) for (const row of this.rankItems) this.near.add(row)
    this.nearAt = scrolled
    let coming: RankItem | undefined
    for (const row of this.near) {
      if (isInSight(row.y)) coming ??= row.parent ? undefined : row
      else if (!isInSight(row.removeSelf().calculateTargetY())) this.near.delete(row)
    }
    // One chore a frame: a row's first drawing is its dearest.
    if (this.isRenewed) this.isRenewed = false
    else if (coming) this.vPanel.addChild(coming)
    else if (this.unseen.length > 0) this.renewUnseen()
    else this.keepNextRow()
  }

  private keepNextRow(): void {
    for (const { staticBox } of this.near) {
      if (staticBox.cacheAs === 'bitmap') continue
      staticBox.cacheAs = 'bitmap'
      return
    }
  }

  private renewUnseen(): void {
    const isInSight = this.sight()
    for (const [row, record] of this.unseen.splice(0, unseenPerFrame)) {
      row.setVal(record, { startTween: isInSight(yOfPlace(record.rank)) })
      this.near.add(row)
    }
  }

  /** Tells whether a row at this height would be seen now. */
  private sight(): (y: number) => boolean {
    const { scrolled, height } = this.vPanel
    return y => y + rowHeight > scrolled && y < scrolled + height
  }
}
