import { stage } from '#stage'
import { $_RANK } from '../state/round.ts'
import type { PlayerCardUI } from '../ui/players.ts'
import { UserListUI } from '../ui/UserListUI.ts'
import { setMainItem } from './cards.ts'
import { gridFor, placeGrid } from './grid.ts'
import type { RoomMember } from './members.ts'

/** In a contest only the name counts. */
function hidePoints({ nameLabel, scoreLabel }: PlayerCardUI): void {
  scoreLabel.visible = false
  nameLabel.y = 140
}

/** Everybody in one grid: the room has no teams. */
export class UserList extends UserListUI {
  constructor() {
    super()
    if (this.uList.scroll) this.uList.scroll.barVisible = false
  }

  // Unlike the teams' views, this one is laid out and filled by its room.
  init(): void {}
  reDrawList(): void {}

  /** `kept`: the units that the title plate and the ready button keep for themselves. */
  layOut(count: number, kept: { header: number; button: number }): void {
    const { uList, ReadyRoomNode } = this
    const { width, height, columns, scrolls } = gridFor(count)
    const { scale, x, y } = placeGrid({ width, height }, stage, kept)
    for (const node of [this, ReadyRoomNode, uList]) node.set({ width, height })
    this.set({ x, y, scaleX: scale, scaleY: scale })
    uList.repeatX = columns
    // Only what scrolls needs cutting.
    ReadyRoomNode.clipping = false
    uList.clipping = scrolls
    if (!uList.scroll) return
    uList.scroll.barVisible = scrolls
    uList.scroll.overshoot = scrolls ? 50 : 0
    uList.scroll.returnTime = scrolls ? 200 : 0
  }

  fill(members: readonly RoomMember[]): void {
    const { uList } = this
    if (members.length !== uList.items.length) {
      // The list would write all cells within one frame; the cards are drawn over several instead.
      uList.items = members.map(({ id }) => ({ id }))
      if ($_RANK.matchId) uList.cells.forEach(hidePoints)
    }
    for (const [i, card] of uList.cells.entries()) setMainItem(card, members[i])
  }
}
