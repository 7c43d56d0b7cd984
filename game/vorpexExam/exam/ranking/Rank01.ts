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
/** Below the last row. */
const endSpace = 30
/** Milliseconds for each row that changes: one in a frame, more when frames are very long anyway. */
const rowTime = 34

/** The live ranking at the left edge. However many players there are, only rows that can be seen are on the stage. */
export class Rank01 extends rank01UI {
  /** All of them, in the order of their making. */
  readonly rankItems: readonly RankItem[]
  private readonly itemsByPlayer: ReadonlyMap<number, RankItem>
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
    // Now, since making a row takes longer than a busy frame has time for.
    this.rankItems = rows.map(row => this.newItem(row))
    this.itemsByPlayer = new Map(this.rankItems.map(item => [item.id, item]))
    this.renewData()
    this.writeNext(Number.POSITIVE_INFINITY)
    this.enter()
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

  override destroy(): void {
    for (const item of this.rankItems) item.destroy()
    super.destroy()
  }

  private arrange(): void {
    const moves = rankMoves(this.rows, this.ranks, this.span)
    this.coming = moves.filter(({ row }) => !this.itemsByPlayer.get(row.id)?.parent)
    const late = new Set(this.coming.map(({ row }) => row))
    for (const row of this.rows) {
      const item = this.itemsByPlayer.get(row.id)
      if (!item) continue
      if (late.has(row)) this.unwritten.delete(item)
      else {
        this.ranks.set(row.id, row.rank)
        this.unwritten.set(item, row)
      }
    }
    // All set out together: else two would stand in one place while another place is empty.
    for (const move of moves) if (!late.has(move.row)) this.lead(move)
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

  /** Those who come into view go first, and those who can't be seen last. */
  private *toWrite(): Generator<[RankItem, RankRow]> {
    for (let move = this.coming.shift(); move; move = this.coming.shift()) {
      const item = this.lead(move)
      if (item) yield [item, move.row]
    }
    for (const isShown of [true, false]) {
      for (const [item, row] of this.unwritten) {
        if (Boolean(item.parent) !== isShown) continue
        this.unwritten.delete(item)
        if (!isShown) item.standAt(row.rank, Number(this.isTeacherView))
        yield [item, row]
      }
    }
  }

  private lead({ row, from, to }: RankMove): RankItem | undefined {
    this.ranks.set(row.id, row.rank)
    const item = this.itemsByPlayer.get(row.id)
    if (!item) return undefined
    if (!item.parent) {
      item.standAt(from, Number(isWithin(from, this.span)))
      this.vPanel.addChild(item)
    }
    const stays = isWithin(to, this.span)
    if (from !== to) item.moveTo(to, Number(stays), () => stays || item.removeSelf())
    return item
  }

  private newItem(row: RankRow): RankItem {
    const item = new RankItem(row)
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
    for (const [k, item] of this.shown.entries()) {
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
    for (const item of this.shown) if (!isWithin(this.ranks.get(item.id) ?? 0, span)) item.removeSelf()
    this.arrange()
  }

  private get shown(): RankItem[] {
    return this.rankItems.filter(({ parent }) => parent)
  }
}
