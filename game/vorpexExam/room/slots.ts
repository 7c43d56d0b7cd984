import { getLevelColor, getLevelName } from '#shell/titles'
import { type Image, type Label, Sprite, timers } from '#stage'
import { getLang } from '../lang.ts'
import { $_USER, DEFAULT_AVATAR } from '../state/round.ts'
import { countStrToBit } from '../Util/textFit.ts'
import type { OverflowRowUI, PlayerCardUI, PlayerRowUI } from '../ui/players.ts'
import { pillCorners } from '../ui/shapes.ts'
import { qucikAdapterFontSize } from './fitting.ts'
import { type RoomMember, signatureOf } from './members.ts'

const ownColor = '#ff0000'
const cardColor = '#9e7b69'
/** Cards drawn in a frame: those of a whole class at once would hold up the picture. */
const perFrame = 2

/** What each card shows, or is about to show. */
const looks = new WeakMap<PlayerCardUI, string>()
const waiting = new Map<PlayerCardUI, RoomMember | undefined>()

/** Shows a player on a card, or a free place, within the next frames. */
export function drawCard(card: PlayerCardUI, player?: RoomMember): void {
  const look = player ? player.name + signatureOf([player]) : ''
  if (looks.get(card) === look) return
  looks.set(card, look)
  waiting.set(card, player)
  timers.everyTick(waiting, drawSome)
}

function drawSome(): void {
  for (const [card, player] of [...waiting].slice(0, perFrame)) {
    waiting.delete(card)
    if (!card.destroyed) drawNow(card, player)
  }
  if (waiting.size === 0) timers.clear(waiting, drawSome)
}

function drawNow(card: PlayerCardUI, player?: RoomMember): void {
  card.nameLabel.color = card.scoreLabel.color = player?.id === $_USER.id ? ownColor : cardColor
  drawPlayer(card, player)
  drawTitle(card, player)
}

export const drawRow = (row: PlayerRowUI, player?: RoomMember): void => drawPlayer(row, player)

/** Shows the players who have no place of their own: the first three, and how many of all are there. */
export function drawOverflow(row: OverflowRowUI, players: readonly RoomMember[]): void {
  const { headImg1, headImg2, headImg3, loadingBox1, loadingBox2, loadingBox3, readyLabel } = row
  const covers = [loadingBox1, loadingBox2, loadingBox3]
  for (const [i, headImg] of [headImg1, headImg2, headImg3].entries()) {
    const player = players.at(i)
    headImg.visible = player !== undefined
    covers[i].visible = player?.ready === false
    if (player) drawFace(headImg, player)
  }
  const present = players.filter(({ ready }) => ready).length
  readyLabel.text = `${getLang('就绪:')}${present}/${players.length}`
}

function drawPlayer(slot: PlayerCardUI | PlayerRowUI, player?: RoomMember): void {
  drawFace(slot.headImg, player)
  write(slot.nameLabel, player?.name ?? '')
  write(slot.scoreLabel, player ? `${getLang('积分:')}${player.score}` : '')
  slot.loadingBox.visible = player?.ready === false
  slot.readyLabel.visible = (player?.ready && player.linkAndReady) ?? false
}

function drawFace(headImg: Image, player?: RoomMember): void {
  headImg.skin = player ? player.avatar || DEFAULT_AVATAR : 'img/empty-avator.png'
  if (!player?.avatar || headImg.mask) return
  const radius = headImg.width / 2
  headImg.mask = new Sprite()
  headImg.mask.draw.circle(radius, radius, radius, '#ffffff')
}

/** A text is fitted once, not at every redraw. */
export function write(label: Label, text: string): void {
  if (text === label.text) return
  label.text = text
  qucikAdapterFontSize(label)
}

/** Where a title stands on its card: longer ones reach further to the left. */
export function titlePlace(title: string, fontSize: number): { x: number; width: number } {
  const more = (countStrToBit(title) / 2 - 4) * fontSize
  return { x: -43 - more, width: 177 + more }
}

/** How much of that is empty. */
const titleMargin = 92

function drawTitle({ tagBox, tagLabel }: PlayerCardUI, player?: RoomMember): void {
  const title = player ? getLang(getLevelName(player.score)) : ''
  if (title === tagLabel.text) return
  tagLabel.text = title
  tagBox.draw.clear()
  if (!player) return
  const { x, width } = titlePlace(title, tagLabel.fontSize)
  Object.assign(tagLabel, { x, width })
  const ground = { x: x + titleMargin, width: width - titleMargin, height: tagLabel.height }
  tagBox.draw.polygon(pillCorners(ground), getLevelColor(player.score), '#ffffff', 2)
}
