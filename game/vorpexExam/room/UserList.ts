import { stage } from '#stage'
import { $_RANK } from '../state/round.ts'
import type { PlayerCardUI } from '../ui/players.ts'
import { UserListUI } from '../ui/UserListUI.ts'
import { setMainItem } from './cards.ts'
import { type Grid, gridFor, placeGrid } from './grid.ts'
import type { RoomMember } from './members.ts'

/** In a contest only the name counts. */
function hidePoints({ nameLabel, scoreLabel }: PlayerCardUI): void {
  scoreLabel.visible = false
  nameLabel.y = 140
}

/** Units that the title plate and the ready button keep for themselves. */
const kept = { header: 114, button: 242 }

/** Everybody in one grid: the room has no teams. */
export class UserList extends UserListUI {
  reDrawPage(members: readonly RoomMember[]): void {
    const { uList } = this
    if (members.length !== uList.items.length) {
      this.reDrawList(gridFor(members.length))
      uList.items = members.map(() => ({}))
      if ($_RANK.matchId) uList.cells.forEach(hidePoints)
    }
    for (const [i, card] of uList.cells.entries()) setMainItem(card, members[i])
  }

  private reDrawList({ width, height, columns, scrolls }: Grid): void {
    const { uList } = this
    const { scale, x, y } = placeGrid({ width, height }, stage, kept)
    this.set({ width, height, x, y, scaleX: scale, scaleY: scale })
    uList.set({ width, height, repeatX: columns })
    // Without need to scroll a card may jump out of the grid.
    uList.clipping = scrolls
    if (!uList.scroll) return
    uList.scroll.barVisible = scrolls
    uList.scroll.overshoot = scrolls ? 50 : 0
    uList.scroll.returnTime = scrolls ? 200 : 0
  }
}
