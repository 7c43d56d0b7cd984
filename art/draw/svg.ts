/**
 * Small words for writing vector drawings. A drawing is plain SVG text; paints and filters carry their
 * whole description in their name, and `drawing` adds the definitions of those that a text names.
 */

/** Colours from top to bottom; "#ffcf4a 30" puts one at 30 %. */
export const down = (...stops: string[]): string => paint('down', stops)
/** Colours from left to right. */
export const across = (...stops: string[]): string => paint('across', stops)
/** Colours from the middle of the shape outwards. */
export const round = (...stops: string[]): string => paint('round', stops)
/** Colours from a light at the upper left outwards, as on a ball. */
export const ball = (...stops: string[]): string => paint('ball', stops)
/** A filter that blurs by so many pixels. */
export const blur = (pixels: number): string => `url(#blur-${pixels})`

const frames = {
  down: 'linearGradient x1="0" y1="0" x2="0" y2="1"',
  across: 'linearGradient x1="0" y1="0" x2="1" y2="0"',
  round: 'radialGradient cx="0.5" cy="0.5" r="0.5"',
  ball: 'radialGradient cx="0.38" cy="0.3" r="0.72"',
}

function paint(kind: keyof typeof frames, stops: string[]): string {
  return `url(#${kind}-${stops.map(stop => stop.slice(1).replace(' ', '_')).join('-')})`
}

function definition(name: string): string {
  const [kind, ...stops] = name.split('-')
  if (kind === 'blur') {
    return `<filter id="${name}" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="${stops[0]}"/></filter>`
  }
  const frame = frames[kind as keyof typeof frames]
  const colours = stops.map((stop, i) => {
    const [colour, at = (i / (stops.length - 1)) * 100] = stop.split('_')
    const opacity = colour.length > 6 ? Number.parseInt(colour.slice(6), 16) / 255 : 1
    return `<stop offset="${at}%" stop-color="#${colour.slice(0, 6)}" stop-opacity="${opacity.toFixed(3)}"/>`
  })
  return `<${frame} id="${name}">${colours.join('')}</${frame.split(' ')[0]}>`
}

/** The whole document of a drawing of this size. */
export function drawing(width: number, height: number, body: string): string {
  const names = new Set(
    [...body.matchAll(/url\(#((?:down|across|round|ball|blur)-[\w.-]+)\)/g)].map(m => m[1]),
  )
  const defs = [...names].sort().map(definition).join('')
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}"><defs>${defs}</defs>${body}</svg>`
}

export type Attributes = Record<string, string | number>

export function tag(name: string, attributes: Attributes, body = ''): string {
  const text = Object.entries(attributes).map(([key, value]) => ` ${key}="${value}"`)
  return `<${name}${text.join('')}>${body}</${name}>`
}

export const rect = (
  x: number,
  y: number,
  w: number,
  h: number,
  r: number,
  fill: string,
  more: Attributes = {},
): string => tag('rect', { x, y, width: Math.max(0, w), height: Math.max(0, h), rx: r, fill, ...more })

export const circle = (cx: number, cy: number, r: number, fill: string, more: Attributes = {}): string =>
  tag('circle', { cx, cy, r, fill, ...more })

export const ellipse = (
  cx: number,
  cy: number,
  rx: number,
  ry: number,
  fill: string,
  more: Attributes = {},
): string => tag('ellipse', { cx, cy, rx, ry, fill, ...more })

export const path = (d: string, fill: string, more: Attributes = {}): string =>
  tag('path', { d, fill, ...more })

/** An open line with round ends and corners. */
export const stroke = (d: string, colour: string, width: number, more: Attributes = {}): string =>
  tag('path', {
    d,
    fill: 'none',
    stroke: colour,
    'stroke-width': width,
    'stroke-linecap': 'round',
    'stroke-linejoin': 'round',
    ...more,
  })

interface Place {
  /** In degrees. */
  turn?: number
  scale?: number
  scaleX?: number
  scaleY?: number
}

/** Moves a part to its place, then turns and scales it there. */
export function at(
  x: number,
  y: number,
  body: string,
  { turn = 0, scale = 1, scaleX, scaleY }: Place = {},
): string {
  const size = `${scaleX ?? scale} ${scaleY ?? scale}`
  return `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${size})">${body}</g>`
}

export const faded = (opacity: number, body: string): string => tag('g', { opacity }, body)

/** Shows a part only inside an outline; `name` is unique within its picture. */
export const clipped = (name: string, outline: string, body: string): string =>
  `<clipPath id="${name}">${outline}</clipPath><g clip-path="url(#${name})">${body}</g>`

/** A square picture cut to the disc that it is shown as. */
export const disc = (side: number, body: string): string =>
  clipped('disc', circle(side / 2, side / 2, side / 2, '#ffffff'), body)

/** Repeatable pseudo-random numbers from 0 to 1, so that a picture is the same in every build. */
export function dice(seed: number): () => number {
  let state = seed
  return () => {
    state = (state * 48271) % 2147483647
    return state / 2147483647
  }
}

export const range = (count: number): number[] => Array.from({ length: count }, (_, i) => i)
