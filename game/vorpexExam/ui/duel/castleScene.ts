/*
 * Builds the castle board as plain data, taking the paths and the role points from the shared
 * castle module so that what is drawn follows the same numbers. Paths 2 to 5 get a paved road, and
 * paths 1 to 5 each get a box of corners and a box of points. These per-path boxes start hidden,
 * so the code that starts a game has to show what it needs by number. The order of children is the
 * order of depth: cave01 covers road ends and points, circleMask darkens what comes before it, and
 * the two marks after it stay bright.
 */
import { between, monsterPath, type PathId, type Place, rolePoints } from '#common/castle/paths'

/**
 * The file name must bring its ending, since the scene mixes .jpg and .png.
 */
const picture = (name: string) => `img/game/castle/${name}`

/** The tiles overlap a little, since no stretch of a road is a whole number of them long. */
const tile = { pitch: 106, size: 112, kerb: 6 }

/**
 * Returns tile centres from the first corner to the last. A stretch leaves out its start and
 * includes its end, so a corner shared by two stretches gets one tile, not two. The list must hold
 * at least one corner.
 */
function tilesAlong(corners: readonly Place[]): Place[] {
  // After slice(1) the index i is one behind, so corners[i] is the start of the stretch that ends
  // at to.
  const stretches = corners.slice(1).flatMap((to, i) => {
    const from = corners[i]
    // Rounding to whole tiles changes the pitch slightly: 1000 / 106 gives 9 tiles about 111
    // apart, still less than their size of 112. A stretch shorter than half a pitch gives 0 and
    // adds no tile.
    const count = Math.round(between(from, to) / tile.pitch)
    // Counting from k + 1 puts the last tile exactly on the end corner: 6 tiles over 600 pixels
    // lie at 100, 200 and so on to 600.
    return Array.from({ length: count }, (_, k) => ({
      x: from.x + ((to.x - from.x) * (k + 1)) / count,
      y: from.y + ((to.y - from.y) * (k + 1)) / count,
    }))
  })
  // The starting corner belongs to no stretch, so it is added here.
  return [corners[0], ...stretches]
}

/** The first path is painted on its meadow; the others are paved. */
function road<Id extends PathId>(id: Id) {
  // Children are placed relative to their box, so the origin is subtracted from the tiles and
  // given to the box; the sum is the path's own position.
  const origin = { x: 299, y: 322 }
  const look = { skin: picture('grid.png'), width: tile.size, height: tile.size, anchorX: 0.5, anchorY: 0.5 }
  const tiles = tilesAlong(monsterPath(id).path).map(({ x, y }) => ({ x: x - origin.x, y: y - origin.y }))
  // 112 + 2 * 6 = 124, so 6 pixels of kerb show around a tile.
  const side = tile.size + 2 * tile.kerb
  const kerb = { width: side, height: side, fillColor: '#c9a765' }
  // All kerbs come before all tiles; in pairs, the next kerb would cover the edge of the tile
  // before it. A Rect has no centre anchor here and is shifted by half its side, 62. The type
  // parameter Id keeps names such as path_2 exact in the type.
  return {
    type: 'Box',
    props: { var: `path_${id}`, ...origin, visible: false, cacheAs: 'bitmap' },
    child: [
      ...tiles.map(
        ({ x, y }) => ({ type: 'Rect', props: { ...kerb, x: x - side / 2, y: y - side / 2 } }) as const,
      ),
      ...tiles.map(place => ({ type: 'Image', props: { ...look, ...place } }) as const),
    ],
  } as const
}

/**
 * Turns places into sprites without a picture that mark positions, in the order of the list. The
 * name carries a place's kind, if it has one.
 */
const spots = (places: readonly (Place & { kind?: string })[], origin: Place) =>
  places.map(
    ({ x, y, kind = '' }) =>
      ({ type: 'Sprite', props: { name: kind, x: x - origin.x, y: y - origin.y } }) as const,
  )

function corners<Id extends PathId>(id: Id) {
  // The different y for path 1 doesn't move its corners in the scene, because spots subtracts the
  // same origin that the box adds.
  const origin = { x: 333, y: id === 1 ? 475 : 486 }
  return {
    type: 'Box',
    props: { var: `moveBox_${id}`, ...origin, visible: false },
    child: spots(monsterPath(id).path, origin),
  } as const
}

function points<Id extends PathId>(id: Id) {
  // A point at y 400 becomes 350 inside the box at y 50. The box is 1 by 1, so its children reach
  // beyond it.
  const origin = { x: 0, y: 50 }
  return {
    type: 'Box',
    props: { var: `userPointBox_${id}`, ...origin, width: 1, height: 1, visible: false },
    child: spots(rolePoints(id), origin),
  } as const
}

/**
 * The extra props are spread last and so win over the ones before them. Without a width and height
 * the picture keeps its own size.
 */
const image = <Name extends string>(name: Name, file: string, x: number, y: number, more = {}) =>
  ({ type: 'Image', props: { var: name, skin: picture(file), x, y, ...more } }) as const

/** What the mark of a free point is copied from: a ring on the ground and an arrow above it. */
function mark<Name extends string>(name: Name, side: number, ring: object, arrow: object) {
  // Both marks use the same inner names, so find the ring and the arrow within their box. The ring
  // is placed by its centre and the arrow by its corner: in circle1 the ring's centre is x 100 and
  // the arrow's is 62 + 76 / 2 = 100.
  return {
    type: 'Box',
    props: { var: name, width: side, height: side, visible: false },
    child: [
      { type: 'Image', props: { name: 'lightCircle', anchorX: 0.5, anchorY: 0.5, ...ring } },
      { type: 'Image', props: { name: 'row', skin: picture('row3.png'), ...arrow } },
    ],
  } as const
}

/** The meadow between wall and cave; it is scaled and dragged as one piece. */
export const castleScene = {
  type: 'Box',
  props: { var: 'gameBox', width: 3000, height: 1080, cacheAs: 'normal' },
  child: [
    { type: 'Label', props: { y: -865, width: 3000, height: 1945, bgColor: '#6ac37a' } },
    image('bg_1', 'bg.jpg', 10, 10, { width: 1909, height: 1080, visible: false }),
    image('bg_2', 'bg-2.jpg', 0, -926, { width: 3013, height: 2031, visible: false }),
    image('cave02', 'cave-02.png', 1594, -322),
    road(2),
    road(3),
    road(4),
    road(5),
    {
      ...image('cityWall', 'cityWall.png', 0, -325, { width: 299, height: 1436 }),
      // A tablet's screen reaches above the wall's end.
      child: [{ type: 'Image', props: { skin: 'img/game/castle/cityWall.png', y: -1435 } }],
    },
    corners(1),
    corners(2),
    corners(3),
    corners(4),
    corners(5),
    points(1),
    points(2),
    points(3),
    points(4),
    points(5),
    image('cave01', 'cave-01.png', 1488, -486),
    {
      type: 'Label',
      props: {
        var: 'circleMask',
        y: -988,
        width: 4103,
        height: 2612,
        bgColor: '#000000',
        alpha: 0.6,
        mouseEnabled: false,
      },
    },
    mark(
      'circle2',
      147,
      { skin: picture('light_circle.png'), x: 73, y: 23, width: 140, height: 140 },
      { x: 48, y: -65, width: 52, height: 62 },
    ),
    mark(
      'circle1',
      200,
      { skin: picture('light_circle2.png'), x: 100, y: 50, width: 190, height: 190 },
      { x: 62, y: -68, width: 76, height: 92 },
    ),
  ],
} as const
