/*
 * Lays out the players of a room as a list of cards, five to a row, with a scroll bar for the
 * rest; the class on top only adds access to the first card's picture.
 */
import { type Image, layout } from '#stage'
import { named } from './named.ts'
import { GridCardUI } from './players.ts'

/**
 * View, panel and list share it. The hidden background is larger, overhanging by about 208 at each
 * side and 93 above and below.
 */
const size = { width: 1250, height: 800 } as const

const GridUI = layout({
  type: 'View',
  props: size,
  child: [
    {
      type: 'Panel',
      props: { var: 'ReadyRoomNode', ...size },
      child: [
        {
          type: 'Image',
          props: {
            ...named('bg'),
            skin: 'img/bg_4.png',
            visible: false,
            x: -208,
            y: -93,
            width: 1667,
            height: 987,
          },
        },
        {
          type: 'List',
          props: {
            ...named('uList'),
            ...size,
            vScrollBarSkin: 'img/vscroll_formula.png',
            repeatX: 5,
            spaceX: 15,
            spaceY: 30,
          },
          child: [{ type: GridCardUI, props: { name: 'render' } }],
        },
      ],
    },
  ],
})

/** A room without teams. */
export class UserListUI extends GridUI {
  /** The picture on the first card. */
  get headImg(): Image | undefined {
    // Undefined while the list has no cell, so callers must allow for that.
    return this.uList.cells.at(0)?.headImg
  }
}
