import { layout } from '#stage'
import { PlayerCardUI } from './players.ts'

/** A room without teams. */
export const UserListUI = layout({
  type: 'View',
  child: [
    {
      type: 'List',
      props: { var: 'uList', vScrollBarSkin: 'img/vscroll_formula.png', repeatX: 5, spaceX: 15, spaceY: 30 },
      child: [{ type: PlayerCardUI }],
    },
  ],
})
