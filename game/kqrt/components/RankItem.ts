import { sizeOf, type TextNode, wordsOf } from '#shared/text/textTools'
import { Button, ease, Label, type Sprite, Text, TextInput, tweens } from '#stage'
import type { RankRow } from '../model/ranking.ts'
import { DEFAULT_AVATAR, fontSizeChangeByBitAuto } from '../Util/textFitting.ts'
import { RankItemUI } from '../ui/stageLayouts.ts'

/** Of the first three places, and of all others. */
const bandColors = ['#be9a00', '#6d18a6', '#18a6a6']
const usualColor = '#29a618'
const moveTime = 300

export const yOfPlace = (rank: number): number => (rank <= 3 ? 65 * (rank - 1) : 195 + 60 * (rank - 4))

/** The size that a text had when it was first fitted. */
const baseSizes = new WeakMap<TextNode, number>()

const showsText = (node: Sprite): node is TextNode =>
  [Button, Label, Text, TextInput].some(Kind => node instanceof Kind)

/** A player in the live ranking; it stands at the height of the player's place. */
export class RankItem extends RankItemUI {
  readonly studentInfo: RankRow = {
    id: 0,
    rank: 0,
    right: 0,
    wrong: 0,
    score: 0,
    group: 0,
    avatar: DEFAULT_AVATAR,
    name: '',
    groupName: '',
    action: [],
    isSelf: false,
  }
  /** It is filled, but never coloured or moved. */
  readonly isFixed: boolean
  readonly easeOutCubic = ease.cubicOut
  private move: ReturnType<typeof tweens.to> | undefined

  constructor(record: RankRow, { isFixed = false } = {}) {
    super()
    this.isFixed = isFixed
    for (const { lettering } of [this.rank, this.score, this.rightLabel, this.wrongLabel])
      lettering.expectFigures()
    this.scoreLabel.lettering.expectCopies()
    Object.assign(this.studentInfo, record)
    this.setVal({}, { startTween: false })
  }

  setVal(record: Partial<RankRow> = this.studentInfo, { startTween = true } = {}): void {
    const info = this.studentInfo
    if (Object.entries(info).every(([field, value]) => Reflect.get(record, field) === value)) return
    Object.assign(info, record)
    const name = info.name + (info.isSelf ? '(我)' : '')
    if (name !== this.nameLabel.text) this.qucikAdapterFontSize(this.nameLabel.set({ text: name }))
    this.headImg.skin = info.avatar || DEFAULT_AVATAR
    this.rightLabel.text = String(info.right)
    this.wrongLabel.text = String(info.wrong)
    this.rank.text = String(info.rank)
    this.score.text = String(info.score || 0)
    if (!this.isFixed) this.takePlace(startTween)
  }

  calculateTargetY(): number {
    return yOfPlace(this.studentInfo.rank)
  }

  /** Shrinks every text in and under a node that is too long for it. */
  qucikAdapterFontSize(node: Sprite): void {
    if (!showsText(node)) {
      for (const child of node.children) this.qucikAdapterFontSize(child)
      return
    }
    const size = baseSizes.get(node) ?? sizeOf(node)
    baseSizes.set(node, size)
    fontSizeChangeByBitAuto(node, wordsOf(node), size, { max_width: 0.95 * node.width, isAcceptCN: true })
  }

  /** For an owner who lets rows be chosen. */
  onClick(): void {}

  onMouseOver(): void {
    document.body.style.cursor = 'pointer'
  }

  onMouseOut(): void {
    document.body.style.cursor = ''
  }

  private takePlace(glides: boolean): void {
    const { rank } = this.studentInfo
    const scale = rank <= 3 ? 1 : 0.9
    const place = { y: this.calculateTargetY(), scaleX: scale, scaleY: scale, alpha: 1 }
    this.bg.bgColor = bandColors[rank - 1] ?? usualColor
    this.move?.stop()
    if (glides) this.move = tweens.to(this, place, moveTime, { ease: this.easeOutCubic })
    else this.set(place)
  }
}
