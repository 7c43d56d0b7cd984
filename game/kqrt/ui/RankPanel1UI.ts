/*
 * Composes a dialog from small builders: `member` makes a player's tile, three tiles make a team,
 * and the team appears both in the panel at the top and in the list's cell. The names inside a
 * tile repeat in all tiles, so a search for `img` or `score` has to start from the right tile.
 */
import { layout } from '#stage'

/**
 * Ends in a slash; the skins below append the bare file name.
 */
const folder = 'component/rank-panel-1/'
const tile = `${folder}rp1-item-tag-1.png`
const white = { font: 'SimHei', color: '#ffffff' } as const
/**
 * These styles build on one another, so a change to `white` reaches `bold`, `middle` and
 * `caption`. Keys written after a spread win, as the green of `teamScoreNum` does.
 */
const bold = { ...white, bold: true } as const
const middle = { ...white, align: 'center', valign: 'middle' } as const
const caption = { ...middle, width: 50, height: 8, fontSize: 7 } as const

/**
 * The `info` strip runs from y 40 to 56, six past the tile's 50, and its two captions fill it at 1
 * to 9 and 8 to 16.
 */
const member = <Name extends string>(name: Name, x: number) =>
  ({
    type: 'Image',
    props: { var: name, name, x, width: 50, height: 50, skin: tile },
    child: [
      {
        type: 'Image',
        props: { name: 'img', x: 5, y: 5, width: 40, height: 40, skin: `${folder}defult-avator.png` },
      },
      {
        type: 'Image',
        props: { name: 'info', y: 40, width: 50, height: 16, skin: `${folder}rp1-info-bg-1.png` },
        child: [
          { type: 'Label', props: { ...caption, name: 'name', y: 1 } },
          { type: 'Label', props: { ...caption, name: 'score', y: 8 } },
        ],
      },
    ],
  }) as const

/**
 * Sized for three tiles: the last starts at 106 and ends at 156 of 160, and the strips end at 56
 * of 58.
 */
const members = { width: 160, height: 58 }

/**
 * With `right: 0` the tiles start at 220 - 160 = 60, in line with the score strip above them.
 */
const ownTeam = {
  type: 'Box',
  props: { var: 'myTeamPanel', x: 0, y: 5, width: 220, height: 80 },
  child: [
    { type: 'Label', props: { ...bold, x: 10, y: 1, fontSize: 11, text: '我的排名' } },
    {
      type: 'Image',
      props: { x: 15, y: 35, width: 30, height: 30, skin: tile },
      child: [
        { type: 'Label', props: { ...middle, var: 'myTeamRankNum', width: 30, height: 30, fontSize: 15 } },
      ],
    },
    {
      type: 'Image',
      props: { x: 60, y: 0, width: 155, height: 15, skin: `${folder}rp1-info-bg-4.png` },
      child: [
        {
          type: 'Label',
          props: { ...bold, var: 'myTeamScore', x: 6, centerY: 0, fontSize: 10, text: '总分：0' },
        },
        {
          type: 'Label',
          props: { ...bold, var: 'teamScoreNum', right: 5, centerY: 0, fontSize: 8, color: '#00f11c' },
        },
      ],
    },
    {
      type: 'Box',
      props: { ...members, right: 0, y: 20 },
      child: [member('teamUser1', 0), member('teamUser2', 53), member('teamUser3', 106)],
    },
  ],
} as const

/**
 * The medals lie on one another and over the numbered `tag`, and all four start visible; which one
 * a row shows is not decided in this layout.
 */
const medal = <Place extends number>(place: Place) =>
  ({
    type: 'Image',
    props: {
      var: `tag${place}`,
      name: `tag${place}`,
      x: 10,
      y: 25,
      width: 35,
      height: 25,
      skin: `${folder}tag-${place}.png`,
    },
  }) as const

/**
 * The list repeats this cell for its rows, so parts are told apart by `name` within a row; a `var`
 * can stand for one row's part at most. Rows follow at 75 + 5 = 80.
 */
const cell = {
  type: 'Box',
  props: { name: 'render', width: 215, height: 75 },
  child: [
    {
      type: 'Image',
      props: { name: 'rankItem', width: 215, height: 75, skin: `${folder}rp1-item-bg-2.png` },
    },
    {
      type: 'Box',
      props: { ...members, var: 'teamBox', name: 'teamBox', right: 5, y: 15 },
      child: [member('user1', 0), member('user2', 53), member('user3', 106)],
    },
    {
      type: 'Image',
      props: { var: 'tag', name: 'tag', x: 15, y: 25, width: 25, height: 25, skin: tile },
      child: [
        { type: 'Label', props: { ...middle, var: 'num', name: 'num', width: 25, height: 25, fontSize: 11 } },
      ],
    },
    { type: 'Label', props: { ...bold, var: 'score', name: 'score', x: 50, y: 4, fontSize: 9 } },
    medal(1),
    medal(2),
    medal(3),
  ],
} as const

/**
 * Keeps a rim of 16 unscaled on each side, so the corners hold their shape at both panel sizes.
 */
const stretched = { sizeGrid: '16,16,16,16' }

/** The player's own team above the list of all. */
export const RankPanel1UI = layout({
  type: 'Dialog',
  props: { width: 240, height: 600 },
  child: [
    {
      type: 'Image',
      props: { ...stretched, var: 'rankPanel', width: 235, height: 600, skin: `${folder}rp1-bg.png` },
    },
    ownTeam,
    {
      type: 'Image',
      props: {
        ...stretched,
        var: 'rankListBox',
        y: 90,
        width: 220,
        height: 505,
        skin: `${folder}rp1-list-bg.png`,
      },
      child: [
        {
          type: 'List',
          props: { var: 'rankList', x: 0, y: 5, width: 215, repeatX: 1, spaceY: 5 },
          child: [cell],
        },
      ],
    },
  ],
})
