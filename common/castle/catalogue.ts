/** Where a role may stand: "s1" on the wall, "s2" in the field. */
export type PointKind = 's1' | 's2'

export interface WallRow {
  id: number
  name: string
  hp: number
  maxhp: number
  avatar: string
  intro: string
}

export interface RoleRow {
  id: number
  name: string
  avatar: string
}

/**
 * One kind of monster, shared by all who look it up: `enemyRow` hands out the row itself, so a
 * monster's falling health must be kept elsewhere.
 */
export interface EnemyRow {
  /** The kind; `tid` on the wire. */
  id: number
  name: string
  avatar: string
  moveAni: string
  hp: number
  maxhp: number
  /** What it takes off the wall. */
  atk: number
  /** Scene pixels a second. */
  speed: number
  intro: string
  /** As drawn; known before its pictures are. */
  width: number
  height: number
}

const wall: WallRow = {
  id: 1,
  name: '城墙',
  hp: 100,
  maxhp: 100,
  avatar: 'img/game/castle/avatar-user-heart.png',
  intro: '城堡的守护巨人！虽然它不会动，但是超级坚固。坏蛋要过来，得先问问城墙答不答应！',
}

/**
 * The ids matter beyond the lookup: `pointKindOfRole` puts 1 and 2 on the wall and any higher id
 * in the field.
 */
const roles: readonly RoleRow[] = [
  { id: 1, name: '投石手', avatar: 'img/game/castle/avatar-user-put.png' },
  { id: 2, name: '重炮手', avatar: 'img/game/castle/avatar-user-cannon.png' },
  { id: 3, name: '行者', avatar: 'img/game/role/traveler/avatar-user-traveler.png' },
  { id: 4, name: '道士', avatar: 'img/game/role/taoist/avatar-user-taoist.png' },
  { id: 5, name: '寒冰法师', avatar: 'img/game/role/IceMage/avatar.png' },
  { id: 6, name: '驭灵师', avatar: 'img/game/role/windElf/avatar.png' },
  { id: 7, name: '烈焰使者', avatar: 'img/game/role/fireMage/avatar.png' },
]

/**
 * What the small and the large monster of a sort have in common; their names, sizes and strength
 * stand in `kinds`.
 */
type Looks = Pick<EnemyRow, 'avatar' | 'intro'>

const green: Looks = {
  avatar: 'img/game/castle/avatar-enemy-green.png',
  intro: '黏黏绿果冻！身体软软的像QQ糖。被它黏住的话，鞋子可能会被“借”走哦！',
}
const purple: Looks = {
  avatar: 'img/game/castle/avatar-enemy-purple.png',
  intro: '葡萄味捣蛋鬼！身体里有“神秘果汁”。小心，被它碰到会有点痒痒的！',
}
const scarecrow: Looks = { avatar: 'img/game/enemy/dcr/avatar.png', intro: '行动缓慢' }
/**
 * The number picks the folder: `food(3)` has the avatar `img/game/enemy/food3/move_1.png`.
 */
const food = (n: number): Looks => ({ avatar: `img/game/enemy/food${n}/move_1.png`, intro: '' })

/**
 * The last five are all plain numbers, so the type check won't notice two that are swapped.
 */
type Kind = [name: string, Looks, walk: string, hp: number, atk: number, speed: number, w: number, h: number]

/**
 * A row's place is its identity, for the id is made from the index: the fifth row, '稻草人', has the
 * id 5. New kinds belong at the end; a row put in between or taken out would shift the ids of all
 * that follow, and a `tid` would then mean another monster.
 */
const kinds: readonly Kind[] = [
  ['绿色史莱姆', green, 'greenMove', 10, 10, 200, 70, 74],
  ['紫色史莱姆', purple, 'purpleMove', 10, 10, 20, 70, 74],
  ['绿色史莱姆(大)', green, 'greenMove2', 50, 20, 20, 98, 104],
  ['紫色史莱姆(大)', purple, 'purpleMove2', 50, 20, 20, 98, 104],
  ['稻草人', scarecrow, 'dcrMove', 20, 10, 10, 76, 128],
  ['稻草人(大)', scarecrow, 'dcrMove2', 100, 20, 10, 101, 170],
  ['巧克力捣蛋鬼', food(1), 'food1Move', 10, 10, 20, 63, 89],
  ['巧克力大块头', food(1), 'food1Move2', 50, 20, 20, 88, 125],
  ['淘气炸鸡', food(2), 'food2Move', 8, 10, 40, 71, 89],
  ['炸鸡大亨', food(2), 'food2Move2', 30, 10, 60, 99, 125],
  ['汉堡小子', food(3), 'food3Move', 25, 10, 10, 82, 84],
  ['汉堡国王', food(3), 'food3Move2', 125, 10, 10, 115, 118],
  ['扭扭薯条兵', food(4), 'food4Move', 10, 10, 30, 74, 102],
  ['薯条大将', food(4), 'food4Move2', 50, 10, 30, 104, 143],
  ['硬头小法棍', food(5), 'food5Move', 16, 10, 16, 63, 119],
  ['法棍守卫\u200b', food(5), 'food5Move2', 80, 10, 16, 88, 167],
]

/**
 * Full health is the start, so the one `hp` of a row fills both fields. The twelfth row becomes id
 * 12 with `hp` and `maxhp` 125 and the animation `pkgames/enemy/food3Move2.ani`.
 */
const enemies: readonly EnemyRow[] = kinds.map(
  ([name, { avatar, intro }, walk, hp, atk, speed, width, height], index) => ({
    id: index + 1,
    name,
    avatar,
    moveAni: `pkgames/enemy/${walk}.ani`,
    hp,
    maxhp: hp,
    atk,
    speed,
    intro,
    width,
    height,
  }),
)

/** Who and what there is in the castle game; the names are shown as they stand, in every language. */
export const castle = { key: 'castle', building: [wall], role: roles, enemy: enemies } as const

/**
 * Looks for the id, not the place in the list; an unknown or absent id gives undefined, which the
 * caller has to deal with.
 */
export const roleRow = (id: number | undefined): RoleRow | undefined => roles.find(row => row.id === id)
/**
 * Ids count from 1: 0 and 17 find nothing, 16 is the last kind.
 */
export const enemyRow = (tid: number | undefined): EnemyRow | undefined => enemies.find(row => row.id === tid)

/** The two engines stand on the wall, everybody else in the field. */
export const pointKindOfRole = (roleId: number): PointKind => (roleId <= 2 ? 's1' : 's2')
