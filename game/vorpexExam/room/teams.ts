import { randomInt } from '#common/numbers'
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
import type { RoomMember } from './members.ts'
import { drawOverflow, drawPlayer, write } from './slots.ts'

const isCard = (node: Sprite): node is PlayerCardUI => node instanceof PlayerCardUI
const isRow = (node: Sprite): node is PlayerRowUI => node instanceof LeftRowUI || node instanceof RightRowUI
const isOverflow = (node: Sprite): node is OverflowRowUI =>
  node instanceof LeftOverflowUI || node instanceof RightOverflowUI

/** The bands' pictures, in the order of the teams' colours. */
export const bandSkins = GroupColor.map((_, i) => `img/bg${i > 0 ? i + 1 : ''}-btn.png`)

export function paintTeam({ bg, extraBox, groupName }: TeamUI, group: number, name: string): void {
  const color = groupColorOf(group)
  bg.skin = bandSkins[GroupColor.indexOf(color)]
  groupName.strokeColor = color
  write(groupName, name)
  for (const row of extraBox.children.filter(node => isRow(node) || isOverflow(node))) row.bg.bgColor = color
}

/** Team mates who come together don't all light up in the same moment. */
export const setTeamCard = (card: PlayerCardUI, player?: RoomMember): void =>
  setMainItem(card, player, randomInt(499))

/** Shows a team: first on cards, then on rows, and who is left over on the last row together. */
export function drawTeam({ mainBox, extraBox }: TeamUI, players: readonly RoomMember[]): void {
  const cards = mainBox.children.filter(isCard)
  const rows = extraBox.children.filter(isRow)
  const places = cards.length + rows.length
  for (const [i, card] of cards.entries()) setTeamCard(card, players.at(i))
  for (const [i, row] of rows.entries()) drawPlayer(row, players.at(cards.length + i))

  const isLarge = players.length > places
  rows[rows.length - 1].visible = !isLarge
  for (const row of extraBox.children.filter(isOverflow)) {
    row.visible = isLarge
    drawOverflow(row, players.slice(places - 1))
  }
}
