import type { Image, Label } from '#stage'
import { getLang } from '../lang.ts'
import type { OverflowRowUI, PlayerCardUI, PlayerRowUI } from '../ui/players.ts'
import { showFace } from '../widgets/face.ts'
import { qucikAdapterFontSize } from '../widgets/fitting.ts'
import type { RoomMember } from './members.ts'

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
  drawFace(slot.headImg, player)
  write(slot.nameLabel, player?.name ?? '')
  write(slot.scoreLabel, player ? `${getLang('积分:')}${player.score}` : '')
  slot.loadingBox.visible = player?.ready === false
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
