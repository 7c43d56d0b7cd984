import type { Sprite } from '#stage'
import { GroupColor, groupColorOf } from '../state/teams.ts'
import {
  LeftOverflowUI,
  LeftRowUI,
  type OverflowRowUI,
  PlayerCardUI,
  type PlayerRowUI,
  RightOverflowUI,
  RightRowUI,
} from '../ui/players.ts'
import type { TeamUI } from '../ui/teams.ts'
import { setMainItem } from './cards.ts'
import { nameOf, type RoomMember } from './members.ts'
import { drawOverflow, drawPlayer, write } from './slots.ts'

const isCard = (node: Sprite): node is PlayerCardUI => node instanceof PlayerCardUI
const isRow = (node: Sprite): node is PlayerRowUI => node instanceof LeftRowUI || node instanceof RightRowUI
const isOverflow = (node: Sprite): node is OverflowRowUI =>
  node instanceof LeftOverflowUI || node instanceof RightOverflowUI

/** Shows a team in its colour: first on cards, then on rows, and who is left over on the last row together. */
export function drawTeam(
  { bg, mainBox, extraBox, groupName }: TeamUI,
  group: number,
  players: readonly RoomMember[],
): void {
  const color = groupColorOf(group)
  const number = GroupColor.indexOf(color) + 1
  bg.skin = `img/bg${number > 1 ? number : ''}-btn.png`
  groupName.strokeColor = color
  write(groupName, nameOf(players, group))

  const cards = mainBox.children.filter(isCard)
  const rows = extraBox.children.filter(isRow)
  const places = cards.length + rows.length
  for (const [i, card] of cards.entries()) setMainItem(card, players.at(i))
  for (const [i, row] of rows.entries()) drawPlayer(row, players.at(cards.length + i))
  for (const { bg } of extraBox.children.filter(node => isRow(node) || isOverflow(node))) bg.bgColor = color

  const isLarge = players.length > places
  rows[rows.length - 1].visible = !isLarge
  for (const row of extraBox.children.filter(isOverflow)) {
    row.visible = isLarge
    drawOverflow(row, players.slice(places - 1))
  }
}
