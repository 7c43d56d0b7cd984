import type { Image, Label } from '#stage'
import { getLang } from '../lang.ts'
import { $_RANK, $_USER } from '../state/round.ts'
import type { OverflowRowUI, PlayerCardUI, PlayerRowUI } from '../ui/players.ts'
import { showFace } from '../widgets/face.ts'
import { qucikAdapterFontSize } from '../widgets/fitting.ts'
import type { RoomMember } from './members.ts'

const ownColor = '#ff0000'
/** The colour that the layout gave each name. */
const usualColors = new WeakMap<Label, string>()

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
  write(readyLabel, `${getLang('就绪:')}${present}/${players.length}`)
}

/** Shows what cards and rows have in common. */
export function drawPlayer(slot: PlayerCardUI | PlayerRowUI, player?: RoomMember): void {
  const { nameLabel, scoreLabel } = slot
  const usual = usualColors.get(nameLabel) ?? nameLabel.color
  usualColors.set(nameLabel, usual)
  nameLabel.color = scoreLabel.color = player?.id === $_USER.id ? ownColor : usual
  drawFace(slot.headImg, player)
  write(nameLabel, player?.name ?? '')
  write(scoreLabel, player ? `${getLang('积分:')}${player.score}` : '')
  // In a practice nobody has to connect.
  slot.loadingBox.visible = player?.ready === false && $_RANK.mode !== 'test'
  slot.readyLabel.visible = (player?.ready && player.linkAndReady) ?? false
}

function drawFace(headImg: Image, player?: RoomMember): void {
  if (player) showFace(headImg, player.avatar)
  else headImg.skin = 'img/empty-avator.png'
}

/** A text is fitted once, not at every redraw. */
export function write(label: Label, text: string): void {
  if (text === label.text) return
  label.text = text
  qucikAdapterFontSize(label)
}
