import type { PointKind } from './catalogue.ts'

/** On the ground, in scene pixels. */
export interface Place {
  x: number
  y: number
}

/** From the cave to the wall. */
export interface MonsterPath {
  total: number
  path: readonly Place[]
}

/** Where a role may stand; its `pointId` is its place in the list, counted from 1. */
export interface RolePoint extends Place {
  kind: PointKind
}

export const pathIds = [1, 2, 3, 4, 5] as const
export type PathId = (typeof pathIds)[number]

/** The path that a room's settings name; the first if they name none. */
export const pathIdOf = (value: unknown): PathId => pathIds.find(id => id === value) ?? 1

const places = (list: string): Place[] =>
  list.split(/\s+/).map(pair => {
    const [x, y] = pair.split(',').map(Number)
    return { x, y }
  })

const corners: Record<PathId, string> = {
  1: '1879,607 1132,607 1132,475 641,475 641,607 333,607',
  2: '1879,618 1602,618 1602,728 1287,728 1287,412 861,412 861,728 538,728 538,618 333,618',
  3: `1879,618 1602,618 1602,512 1496,512 1496,406 1284,406 1284,512 1178,512 1178,618 1072,618
     1072,724 966,724 966,830 754,830 754,724 648,724 648,618 538,618 333,618`,
  4: '1879,618 1496,618 1496,406 1072,406 1072,830 648,830 648,618 333,618',
  5: '1879,618 1496,618 1496,830 1072,830 1072,406 648,406 648,618 333,618',
}

const onTheWall = '106,214 106,418 106,623 107,827'

const inTheField: Record<PathId, string> = {
  1: `765,603 978,602 956,385 1246,516 1315,723 414,723 1564,518 1728,723
     1405,516 1520,723 1114,385 508,515 1120,723 785,385 626,385 627,723`,
  2: `697,450 997,541 997,688 1069,836 1132,688 386,756 1132,541 1537,836
     1424,593 1334,836 1423,447 388,450 753,836 543,450 697,598 577,836`,
  3: `642,523 1068,523 748,633 1068,847 960,633 388,742 1173,417 1285,633
     1494,633 1173,742 1392,523 388,523 1392,297 517,523 856,738 517,742`,
  4: `790,557 922,708 1210,286 790,406 1339,286 394,738 1210,687 1339,687
     1652,738 922,406 1339,536 450,502 922,557 1210,536 790,708 537,738`,
  5: `790,545 922,696 791,286 1212,423 922,286 394,738 1212,725 1341,725
     1652,738 1341,423 1341,574 450,502 922,545 1212,574 790,696 537,738`,
}

/** `Math.hypot` is too slow for what every monster needs in every frame. */
export const between = (a: Place, b: Place): number => Math.sqrt((b.x - a.x) ** 2 + (b.y - a.y) ** 2)

export const pathThrough = (path: readonly Place[]): MonsterPath => ({
  total: path.slice(1).reduce((sum, to, i) => sum + between(path[i], to), 0),
  path,
})

export const monsterPath = (id: PathId): MonsterPath => pathThrough(places(corners[id]))

export const rolePoints = (id: PathId): RolePoint[] => [
  ...places(onTheWall).map(place => ({ ...place, kind: 's1' as const })),
  ...places(inTheField[id]).map(place => ({ ...place, kind: 's2' as const })),
]

/** Where a monster stands that has come this far; beyond the end, at the wall. A single point is no path. */
export function placeAt({ path }: MonsterPath, distance: number): Place | undefined {
  if (path.length < 2) return undefined
  let left = distance
  for (let i = 1; i < path.length; i++) {
    const from = path[i - 1]
    const to = path[i]
    const length = between(from, to)
    if (left <= length) {
      const share = length && left / length
      return { x: from.x + (to.x - from.x) * share, y: from.y + (to.y - from.y) * share }
    }
    left -= length
  }
  return { ...path[path.length - 1] }
}

/** How far along the path a place lies: on the first stretch that it is close to, else at the nearest corner. */
export function distanceAlong({ path }: MonsterPath, place: Place): number {
  const upTo = (corner: number): number => pathThrough(path.slice(0, corner + 1)).total
  const gaps = path.map(corner => between(corner, place))
  const stretch = path.slice(1).findIndex((to, i) => gaps[i] + gaps[i + 1] <= 1.1 * between(path[i], to))
  return stretch >= 0 ? upTo(stretch) + gaps[stretch] : upTo(gaps.indexOf(Math.min(...gaps)))
}
