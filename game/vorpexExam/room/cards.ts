import { getLevelColor, getLevelName } from '#common/titles'
import { countStrToBit } from '#shared/text/textFit'
import { timers } from '#stage'
import { getLang } from '../lang.ts'
import { $_USER } from '../state/round.ts'
import { fontSizeChangeByBitAuto } from '../Util/fontSize.ts'
import type { PlayerCardUI } from '../ui/players.ts'
import { type RoomMember, signatureOf } from './members.ts'
import { drawPlayer } from './slots.ts'

/** Milliseconds of each frame for the cards: those of a whole class at once would hold up the picture. */
const drawingTime = 8
/** Of a long frame, so that a slow tablet's cards don't stay empty for many of them. */
const drawingShare = 0.25

/** What each card shows, or is about to show. */
const looks = new WeakMap<PlayerCardUI, string>()
const waiting = new Map<PlayerCardUI, () => void>()

/** Shows a player on a card, or a free place, within the next frames. A waiting mark goes `linger` milliseconds later. */
export function setMainItem(card: PlayerCardUI, player?: RoomMember, linger = 0): void {
  const look = player ? player.name + signatureOf([player]) : ''
  if (looks.get(card) === look) return
  // A new card shows no made-up points or title while it waits for its turn.
  if (!looks.has(card)) {
    card.scoreLabel.text = ''
    card.tagBox.visible = false
  }
  looks.set(card, look)
  waiting.set(card, () => drawNow(card, player, linger))
  timers.everyTick(waiting, drawSome)
}

function drawSome(): void {
  const end = performance.now() + Math.max(drawingTime, timers.delta * drawingShare)
  for (const [card, draw] of waiting) {
    waiting.delete(card)
    if (card.destroyed) continue
    draw()
    if (performance.now() > end) break
  }
  if (waiting.size === 0) timers.clear(waiting, drawSome)
}

function drawNow(card: PlayerCardUI, player: RoomMember | undefined, linger: number): void {
  const { loadingBox } = card
  const wasAway = loadingBox.visible
  timers.clearAll(loadingBox)
  drawPlayer(card, player)
  drawTitle(card, player)
  if (!player?.ready) return
  // The page may know of points that the room's list doesn't.
  if (player.id === $_USER.id) player.score = $_USER.score
  else if (wasAway && linger)
    timers.once(linger, loadingBox.set({ visible: true }), () => loadingBox.set({ visible: false }))
}

/** The label of a title of four characters, and the most that a card has room for. */
const usual = { x: -43, width: 177, fontSize: 16, characters: 4 }
const mostCharacters = 11
/** The mask's own width; longer titles stretch it. */
const maskWidth = 162

/** Longer titles reach further to the left. */
function drawTitle({ tagBox, tagLabel, tagMask }: PlayerCardUI, player?: RoomMember): void {
  tagBox.visible = player !== undefined
  const text = player ? getLang(getLevelName(player.score)) : ''
  if (!player || text === tagLabel.text) return
  const { fontSize } = usual
  tagLabel.set({ text, fontSize })
  fontSizeChangeByBitAuto(tagLabel, text, fontSize, { max_width: mostCharacters * fontSize })
  // Two letters are about as wide as a Chinese character; bold ones are wider.
  const characters = countStrToBit(text) === 2 * text.length ? text.length : tagLabel.textWidth / fontSize
  const more = (characters - usual.characters) * fontSize
  tagLabel.set({ x: usual.x - more, width: usual.width + more, bgColor: getLevelColor(player.score) })
  tagMask.width = maskWidth + Math.max(0, more)
}
