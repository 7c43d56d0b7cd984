/*
 * Picks the shapes out of a node's described children and draws them in their order onto the
 * parent's drawing; other children are passed over.
 */
import type { Point } from '../node/geometry.ts'
import type { Drawing } from '../shapes.ts'
import type { LayoutNode, ShapeNode } from './description.ts'

/**
 * Typed as unknown so that `includes` also accepts a node whose type is a class.
 */
const shapes: readonly unknown[] = ['Rect', 'Circle', 'Pie', 'Poly'] satisfies ShapeNode['type'][]

export function isShape(node: LayoutNode): node is ShapeNode {
  return shapes.includes(node.type)
}

export function drawShapes(draw: Drawing, nodes: readonly LayoutNode[]): void {
  for (const shape of nodes.filter(isShape)) drawShape(draw, shape)
}

function drawShape(draw: Drawing, { type, props }: ShapeNode): void {
  const { x = 0, y = 0, fillColor, lineColor, lineWidth } = props
  const look = [fillColor, lineColor, lineWidth] as const
  if (type === 'Rect') draw.rect(x, y, props.width, props.height, ...look)
  else if (type === 'Circle') draw.circle(x, y, props.radius, ...look)
  else if (type === 'Pie') draw.pie(x, y, props.radius, props.startAngle, props.endAngle, ...look)
  else draw.polygon(cornersOf(props.points, x, y), ...look)
}

function cornersOf(points: string, x: number, y: number): Point[] {
  const numbers = points.split(',').map(Number)
  // Pairs become corners moved by x and y: "10,0,20,5" at (100, 50) gives (110, 50) and (120, 55).
  return numbers.flatMap((across, i) => (i % 2 === 0 ? { x: x + across, y: y + numbers[i + 1] } : []))
}
