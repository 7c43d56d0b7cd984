import { ColorFilter, ease, tweens } from '#stage'
import type { Tween } from '#stage/tweens'
import { getLang } from '../../lang.ts'
import { nobody } from '../../state/ranking.ts'
import { $_RANK, $_USER, type RankRow } from '../../state/round.ts'
import { rankItemUI } from '../../ui/ranking.ts'
import { showFace } from '../../widgets/face.ts'
import { qucikAdapterFontSize } from '../../widgets/fitting.ts'
import { quicklyAdaptfontSize } from '../../widgets/translation.ts'
import { isWithin, placeOf, rowColor, studentSpan } from './rankPlaces.ts'

const moveTime = 300

/** A player's row in the live ranking. */
export class RankItem extends rankItemUI {
  /** Its own copy of the row that it shows. */
  studentInfo: RankRow = nobody
  private look = ''
  private color = ''
  private way: Tween | undefined

  /** A fixed row never changes its place or its colour. */
  readonly isFixed: boolean

  constructor(row?: Partial<RankRow>, { isFixed = false } = {}) {
    super()
    this.isFixed = isFixed
    for (const { lettering } of [this.rank, this.score, this.rightLabel, this.wrongLabel])
      lettering.expectFigures()
    this.scoreLabel.lettering.expectCopies()
    quicklyAdaptfontSize(this.scoreLabel)
    this.score.x = this.scoreLabel.textWidth + 2
    this.setVal(row, { startTween: false })
  }

  /** Whose row it is. */
  get id(): number {
    return this.studentInfo.id
  }

  get isDestroyed(): boolean {
    return this.destroyed
  }

  /** Shows a row and goes to its place. The panel does the two apart, so that it can spread the writing over frames. */
  setVal(row?: Partial<RankRow>, { startTween = true } = {}): void {
    if (!row) return
    this.write({ ...this.studentInfo, ...row })
    const { rank } = this.studentInfo
    if (this.isFixed) return
    const alpha = Number($_RANK.viewPoint === 'teacher' || isWithin(rank, studentSpan))
    if (startTween) this.moveTo(rank, alpha)
    else this.standAt(rank, alpha)
  }

  /** Tells whether the texts have changed by it. */
  write(row: RankRow): boolean {
    this.studentInfo = { ...row }
    const { id, name, avatar, right, wrong, score, rank } = row
    const look = [id, name, avatar, right, wrong, score, rank].join()
    if (look === this.look) return false
    this.look = look
    const isOwn = id === $_USER.id
    this.ownFrame.visible = isOwn
    const shownName = isOwn && $_RANK.mode !== 'test' ? `${name}${getLang('(我)')}` : name
    if (shownName !== this.nameLabel.text) {
      this.nameLabel.text = shownName
      qucikAdapterFontSize(this.nameLabel)
    }
    showFace(this.headImg, avatar)
    this.rightLabel.text = String(right)
    this.wrongLabel.text = String(wrong)
    this.rank.text = String(rank)
    this.score.text = String(score)
    this.paint(rowColor(this.isFixed ? { rank: 1, group: 0 } : row, !this.isFixed && $_RANK.groupCount > 1))
    return true
  }

  private paint(color: string): void {
    if (color === this.color) return
    this.color = color
    this.bg.filters = [dye(color)]
  }

  /** Stands at a rank's place from now on. */
  standAt(rank: number, alpha: number): void {
    this.way?.stop()
    this.set(this.endsAt(rank, alpha))
  }

  /** Glides to a rank's place. */
  moveTo(rank: number, alpha: number, done?: () => void): void {
    this.way?.stop()
    this.way = tweens.to<RankItem>(this, this.endsAt(rank, alpha), moveTime, { ease: ease.cubicOut, done })
  }

  private endsAt(rank: number, alpha: number) {
    const { y, scale } = placeOf(rank, $_RANK.groupCount > 1)
    return { y, alpha, scaleX: scale, scaleY: scale }
  }
}

/** Gives a white picture a colour. */
function dye(color: string): ColorFilter {
  const [red, green, blue] = [1, 3, 5].map(at => Number.parseInt(color.slice(at, at + 2), 16) / 255)
  return new ColorFilter([red, 0, 0, 0, 0, 0, green, 0, 0, 0, 0, 0, blue, 0, 0, 0, 0, 0, 1, 0])
}
