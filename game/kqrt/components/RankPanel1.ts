/*
 * Shows the teams' standings in a scrolling list, with the player's own team, its members and its
 * latest gain above it. After the first rows, new data only replaces the stored ones; a repeating
 * timer copies them into what is drawn, so many updates within three seconds cost one redraw. The
 * list asks for its cells by index, and they are filled from that copy, not from the owner's rows.
 */
import { type Image, type Label, type Sprite, timers } from '#stage'
import type { TeamMember, TeamRankRow } from '../model/ranking.ts'
import { RankPanel1UI } from '../ui/RankPanel1UI.ts'

const redrawPeriod = 3000
const gainTime = 1500

const total = (score: number): string => `总分：${score}`

/** Where the teams of a competition stand, the player's own above all. */
export class RankPanel1 extends RankPanel1UI {
  /** The own team's total as it was last shown. */
  score = 0
  rankData: readonly TeamRankRow[] = []
  /** What the list shows. */
  private drawn: TeamRankRow[] = []

  /** The size is that on the screen. */
  constructor(width: number, height: number) {
    super()
    this.visible = false
    this.init(width, height)
  }

  init(width: number, height: number): void {
    const { rankList, rankListBox } = this
    const scale = width / this.width
    // The panel is scaled to the wanted width, so its own height is divided by the same factor: at
    // a scale of 2, a height of 1000 on the screen is 500 here. The boxes below are measured in
    // these inner units.
    this.set({ x: 0, y: 100, height: height / scale, scaleX: scale, scaleY: scale })
    this.rankPanel.height = this.height
    rankListBox.height = this.height - rankListBox.y - 5
    rankList.set({ items: [], height: rankListBox.height - 5, vScrollBarSkin: 'comp/vscroll.png' })
    if (rankList.scroll) rankList.scroll.barVisible = false
    rankList.drawCell = (cell, index) => this.updateItem(cell, index)
    this.teamScoreNum.visible = false
    timers.loop(redrawPeriod, this, this.updateRank)
  }

  /** Only the first rows are drawn at once. */
  setData(rows: readonly TeamRankRow[]): void {
    const isFirst = !this.rankData.length
    this.rankData = rows
    if (isFirst) this.updateRank()
  }

  updateRank(): void {
    // An empty list redraws nothing, so the last standing stays until rows come again.
    if (!this.rankData.length) return
    // The clone is deep, so member scores that the owner changes meanwhile can't show up in a cell
    // drawn between two periods.
    this.drawn = structuredClone([...this.rankData])
    const place = this.drawn.findIndex(({ self }) => self)
    if (place >= 0) this.showOwn(this.drawn[place], place)
    this.rankList.items = this.drawn.map(row => ({ ...row }))
  }

  updateItem(cell: (typeof this.rankList.cells)[number], index: number): void {
    const { totalScore, arr } = this.drawn[index]
    for (const [k, medal] of [cell.tag1, cell.tag2, cell.tag3].entries()) medal.visible = k === index
    cell.tag.visible = index >= 3
    cell.num.text = String(index + 1)
    cell.score.text = total(totalScore)
    this.showMembers([cell.user1, cell.user2, cell.user3], arr)
  }

  updateSelfInfo(slot: Sprite, { img, name, score }: TeamMember): void {
    const info = slot.child('info')
    if (img) slot.child<Image>('img')?.set({ skin: img })
    info?.child<Label>('name')?.set({ text: name })
    info?.child<Label>('score')?.set({ text: total(score) })
  }

  private showOwn({ totalScore, arr }: TeamRankRow, index: number): void {
    this.myTeamRankNum.text = String(index + 1)
    this.myTeamScore.text = total(totalScore)
    // The first total is compared with 0, so a team that comes in with 40 shows +40.
    if (totalScore !== this.score) {
      this.teamScoreNum.set({ text: `+${totalScore - this.score}`, visible: true })
      this.score = totalScore
      timers.once(gainTime, this, this.hideGain)
    }
    this.showMembers([this.teamUser1, this.teamUser2, this.teamUser3], arr)
  }

  private hideGain(): void {
    this.teamScoreNum.visible = false
  }

  private showMembers(slots: readonly Sprite[], members: readonly TeamMember[]): void {
    for (const [k, slot] of slots.entries()) {
      slot.visible = k < members.length
      if (slot.visible) this.updateSelfInfo(slot, members[k])
    }
  }
}
