/*
 * Builds layout nodes and key frames for the component descriptions. Each node builder sets its
 * defaults first and spreads the caller's `props` last, so a caller can replace anything, even the
 * name or the skin. `keys` turns a table of frame numbers into a list, which comes out in
 * ascending order however the table was written.
 */
import type { ease } from '../../../stage/ease.ts'
import type { Kinds, LayoutNode } from '../../../stage/layout/description.ts'
import { itemAddress } from '../../../stage/packages/format.ts'

/** Small words for describing components. */

export const ink = '#5a3410'
export const centred = { anchorX: 0.5, anchorY: 0.5 }
/** The borders of the framed panel and of keys. */
export const framed = { sizeGrid: '60,60,70,60' }

export const image = (name: string, skin: string, props: Kinds['Image'][1] = {}): LayoutNode => ({
  type: 'Image',
  props: { var: name, skin, ...props },
})

export const text = (name: string, words: string, props: Kinds['Label'][1]): LayoutNode => ({
  type: 'Label',
  props: {
    var: name,
    text: words,
    font: 'SimHei',
    fontSize: 48,
    color: ink,
    align: 'center',
    valign: 'middle',
    ...props,
  },
})

/**
 * Expects a skin with two states; a picture with a single one needs `stateNum: 1` from the caller.
 */
export const button = (name: string, skin: string, label: string, props: Kinds['Button'][1]): LayoutNode => ({
  type: 'Button',
  props: {
    var: name,
    skin,
    label,
    stateNum: 2,
    labelSize: 48,
    labelBold: true,
    labelColors: '#ffffff',
    labelPadding: '0,0,10,0',
    ...props,
  },
})

/** Another component inside this one. */
export const nested = (
  name: string,
  from: string,
  item: string,
  props: Kinds['View'][1] = {},
): LayoutNode => ({
  type: 'View',
  props: { var: name, runtime: itemAddress(from, item), ...props },
})

/** Key frames that lead from each value to the next, by frame. */
export const keys = (values: Record<number, number>, tweenMethod: keyof typeof ease = 'sineOut') =>
  Object.entries(values).map(([index, value]) => ({ index: Number(index), value, tween: true, tweenMethod }))

/**
 * Gives both axes equal keys, to be spread into a move beside others such as `alpha`.
 */
export const scale = (...how: Parameters<typeof keys>) => ({ scaleX: keys(...how), scaleY: keys(...how) })
