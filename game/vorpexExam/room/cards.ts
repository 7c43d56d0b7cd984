import { getLevelColor, getLevelName } from '#common/titles'
import { ease, timers, tweens } from '#stage'
import { getLang } from '../lang.ts'
import { $_USER } from '../state/round.ts'
import type { PlayerCardUI } from '../ui/players.ts'
import { pillCorners } from '../ui/shapes.ts'
import { type RoomMember, signatureOf } from './members.ts'
import { drawPlayer } from './slots.ts'

const ownColor = '#ff0000'
const cardColor = '#9e7b69'
/** Milliseconds of the page's time for each card: those of a whole class at once would hold up the picture. */
const cardTime = 10

/** What each card shows, or is about to show. */
const looks = new WeakMap<PlayerCardUI, string>()
const waiting = new Map<PlayerCardUI, RoomMember | undefined>()

/** Shows a player on a card, or a free place, within the next frames. */
export function setMainItem(card: PlayerCardUI, player?: RoomMember): void {
  const look = player ? player.name + signatureOf([player]) : ''
  if ((looks.get(card) ?? '') === look) return
  looks.set(card, look)
  waiting.set(card, player)
  timers.everyTick(waiting, drawSome)
}

function drawSome(): void {
  let left = Math.ceil(timers.delta / cardTime)
  for (const [card, player] of waiting) {
    waiting.delete(card)
    if (card.destroyed) continue
    drawNow(card, player)
    if (--left <= 0) break
  }
  if (waiting.size === 0) timers.clear(waiting, drawSome)
}

function drawNow(card: PlayerCardUI, player?: RoomMember): void {
  const { loadingBox, readyLabel } = card
  const [wasAway, wasReady] = [loadingBox.visible, readyLabel.visible]
  card.nameLabel.color = card.scoreLabel.color = player?.id === $_USER.id ? ownColor : cardColor
  drawPlayer(card, player)
  drawTitle(card, player)
  if ((wasAway && !loadingBox.visible) || (!wasReady && readyLabel.visible)) hop(card)
}

/** Whoever has come or got ready jumps for joy. The pivot moves, since the place belongs to the grid. */
function hop(card: PlayerCardUI): void {
  const land = () => tweens.to(card, { pivotY: 0 }, 250, { ease: ease.bounceOut })
  tweens.stopAll(card)
  tweens.to(card, { pivotY: 18 }, 120, { ease: ease.quadOut, done: land })
}

/** The right end of every title, and how much longer its label and its ground are than the text. */
const titleEnd = 134
const labelMargin = 113
const groundMargin = 21

/** Longer titles reach further to the left. */
function drawTitle({ tagBox, tagLabel }: PlayerCardUI, player?: RoomMember): void {
  const title = player ? getLang(getLevelName(player.score)) : ''
  if (title === tagLabel.text) return
  tagLabel.text = title
  tagBox.draw.clear()
  if (!player) return
  const { textWidth, height } = tagLabel
  tagLabel.width = textWidth + labelMargin
  tagLabel.x = titleEnd - tagLabel.width
  const width = textWidth + groundMargin
  const ground = pillCorners({ x: titleEnd - width, width, height })
  tagBox.draw.polygon(ground, getLevelColor(player.score), '#ffffff', 2)
}
