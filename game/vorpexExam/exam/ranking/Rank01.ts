import { ease, stage, timers, tweens } from '#stage'
import { $_RANK, $_USER, type RankRow } from '../../state/round.ts'
import { $_color } from '../../state/theme.ts'
import { rank01UI } from '../../ui/ranking.ts'
import { quicklyAdaptfontSize } from '../../widgets/translation.ts'
import { RankItem } from './RankItem.ts'
import {
  bottomOf,
  isWithin,
  panelScale,
  type RankMove,
  rankMoves,
  type Span,
  spanInView,
  studentSpan,
} from './rankPlaces.ts'

const enterTime = 600
const enterPause = 50
const reserve = 8
/** Below the last row. */
const endSpace = 30
/** Milliseconds for each row that changes: one in a frame, more when frames are very long anyway. */
const rowTime = 34

/**
 * The live ranking at the left edge. However many players there are, only the rows that can be seen exist; one that
 * leaves is used again for the next that comes.
 */
export class Rank01 extends rank01UI {
  /** By player. */
  private readonly shown = new Map<number, RankItem>()
  /** Rows out of sight, the longest unused first. One that comes back for its own player needs no new texts. */
  private readonly spare = new Map<number, RankItem>()
  /** Ranks by player, as the rows show them. */
  private readonly ranks = new Map<number, number>()
  /** Players who come into view as soon as their rows are written. */
  private coming: RankMove[] = []
  /** Rows with texts that may be out of date, the longest waiting first. */
  private readonly unwritten = new Map<RankItem, RankRow>()
  private isRenewed = false
  private isWriting = false
  private span: Span
  private readonly isTeacherView = $_RANK.viewPoint === 'teacher'

  /** `selectStudent` hears which player the teacher taps. */
  constructor(
    private rows: readonly RankRow[],
    top = 0,
    private readonly selectStudent?: (id: number) => void,
  ) {
    super()
    const hasTeams = $_RANK.groupCount > 1
    this.y = top
    // Rows come and go all the time; as a group of its own it spares the whole exam being laid out anew with them.
    this.display.isRenderGroup = true
    const scale = panelScale(rows.length, top, stage)
    this.scaleX = this.scaleY = scale
    this.height = this.vPanel.height = (stage.height - top) / scale
    this.hLabel.height = bottomOf(rows.length, hasTeams) + endSpace
    for (const label of [this.myrankText, this.myrankLabel, this.rightLabel, this.wrongLabel])
      label.color = $_color.baseLabelColor
    quicklyAdaptfontSize(this.myrankText)
    this.myrankLabel.x = this.myrankText.textWidth + 4

    this.vPanel.scroll?.makeSpringy()
    this.myrankBox.visible = !this.isTeacherView
    // A student's rows end at the screen's edges, and cutting them would cost every frame two more passes.
    this.mouseEnabled = this.vPanel.clipping = this.isTeacherView
    this.span = this.isTeacherView ? this.spanInView() : studentSpan
    if (this.isTeacherView) timers.everyTick(this, this.follow)
    this.renewData()
    this.writeNext(Number.POSITIVE_INFINITY)
    this.enter()
    // Made ahead, since making a row takes longer than a busy frame has time for.
    const next = rows
      .slice(this.shown.size, this.shown.size + reserve)
      .map(({ id, rank }) => this.take(id, rank))
    for (const item of next) this.release(item)
  }

  /** The rows that can be seen. */
  get rankItems(): RankItem[] {
    return [...this.shown.values()]
  }

  /** Brings counters and rows in line with the ranking. */
  renewData(rows = this.rows): void {
    this.rows = rows
    this.isRenewed = true
    const own = this.rows.find(({ id }) => id === $_USER.id)
    if (own) {
      this.myrankLabel.text = String(own.rank)
      this.rightLabel.text = String(own.right)
      this.wrongLabel.text = String(own.wrong)
    }
    this.arrange()
  }

  private arrange(): void {
    const moves = rankMoves(this.rows, this.ranks, this.span)
    this.coming = moves.filter(({ row }) => !this.shown.has(row.id))
    const late = new Set(this.coming.map(({ row }) => row))
    for (const row of this.rows) if (!late.has(row)) this.ranks.set(row.id, row.rank)
    // All set out together: else two would stand in one place while another place is empty.
    for (const move of moves) if (!late.has(move.row)) this.unwritten.set(this.lead(move), move.row)
    // News in every frame would else put the writing off for good.
    if (!this.isWriting) timers.everyTick(this, this.writeSome)
    this.isWriting = true
  }

  /** A few rows a frame: a slow phone can't write the texts of a whole class within one. */
  private writeSome(): void {
    // The frame that brought the news has had work enough, unless every one of a slow phone's does.
    if (!this.isRenewed || timers.delta > rowTime) this.writeNext(Math.ceil(timers.delta / rowTime))
    this.isRenewed = false
  }

  private writeNext(count: number): void {
    let written = 0
    for (const [item, row] of this.toWrite()) if (item.write(row) && ++written === count) return
    timers.clear(this, this.writeSome)
    this.isWriting = false
  }

  /** Those who come into view go first. */
  private *toWrite(): Generator<[RankItem, RankRow]> {
    for (let move = this.coming.shift(); move; move = this.coming.shift()) yield [this.lead(move), move.row]
    for (const [item, row] of this.unwritten) {
      this.unwritten.delete(item)
      yield [item, row]
    }
  }

  private lead({ row, from, to }: RankMove): RankItem {
    this.ranks.set(row.id, row.rank)
    const item = this.shown.get(row.id) ?? this.take(row.id, from)
    const stays = isWithin(to, this.span)
    if (from !== to) item.moveTo(to, Number(stays), () => stays || this.release(item))
    return item
  }

  private take(id: number, rank: number): RankItem {
    const [longest] = this.spare.keys()
    const before = this.spare.has(id) ? id : longest
    const item = this.spare.get(before) ?? this.vPanel.addChild(this.newItem())
    this.spare.delete(before)
    item.id = id
    item.visible = true
    item.standAt(rank, Number(isWithin(rank, this.span)))
    this.shown.set(id, item)
    return item
  }

  private release(item: RankItem): void {
    item.visible = false
    this.unwritten.delete(item)
    this.shown.delete(item.id)
    this.spare.set(item.id, item)
  }

  private newItem(): RankItem {
    const item = new RankItem()
    if (!this.isTeacherView) return item
    item.on('click', this, () => this.selectStudent?.(item.id))
    item.on('mouseover', this, this.point, ['pointer'])
    return item.on('mouseout', this, this.point, ['default'])
  }

  private point(cursor: string): void {
    stage.cursor = cursor
  }

  /** The rows swing in from the left, one after the other. */
  private enter(): void {
    for (const [k, item] of this.rankItems.entries()) {
      item.x = -300
      tweens.to<RankItem>(item, { x: 0 }, enterTime, { ease: ease.backOut, delay: k * enterPause })
    }
  }

  private spanInView(): Span {
    return spanInView(this.vPanel.scroll?.value ?? 0, this.vPanel.height)
  }

  /** Scrolling brings other rows into view. */
  private follow(): void {
    const span = this.spanInView()
    if (span.join() === this.span.join()) return
    this.span = span
    for (const item of this.rankItems) {
      if (!isWithin(this.ranks.get(item.id) ?? 0, span)) this.release(item)
    }
    this.arrange()
  }
}
