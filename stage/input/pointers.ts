import { applyDrawingOrders } from '../node/drawingOrder.ts'
import type { Point } from '../node/geometry.ts'
import type { PointerInfo } from '../node/nodeEvents.ts'
import type { Sprite } from '../node/sprite.ts'
import { pointerMoved, pointerReleased } from './drag.ts'
import { topmostAt } from './hit.ts'

interface Root extends Sprite {
  mouseX: number
  mouseY: number
}

/** One finger or the mouse. Paths run from the node hit up to the stage. */
interface Pointer {
  readonly id: number
  over: readonly Sprite[]
  pressed: readonly Sprite[]
}

const pointers = new Map<number, Pointer>()

/** Takes back the click of the present presses: the finger turned out to scroll or drag. */
export function cancelClicks(): void {
  for (const pointer of pointers.values()) pointer.pressed = []
}

export function listenToPointers(canvas: HTMLCanvasElement, stage: Root): void {
  const stagePoint = (event: MouseEvent): Point => {
    const page = canvas.getBoundingClientRect()
    return {
      x: ((event.clientX - page.left) * stage.width) / page.width,
      y: ((event.clientY - page.top) * stage.height) / page.height,
    }
  }

  /** Brings the pointer to its place and tells the nodes that it left and entered. */
  const arrive = (event: PointerEvent): [Pointer, Point] => {
    const point = stagePoint(event)
    stage.mouseX = point.x
    stage.mouseY = point.y
    const pointer = pointers.get(event.pointerId) ?? { id: event.pointerId, over: [], pressed: [] }
    pointers.set(event.pointerId, pointer)
    pointerMoved(pointer.id, point)
    enter(pointer, point, pathAt(stage, point))
    return [pointer, point]
  }

  /** Moves and the release still come when the finger slides off the canvas. */
  const capture = (id: number): void => {
    try {
      canvas.setPointerCapture(id)
    } catch {
      // The finger has gone again already.
    }
  }

  canvas.addEventListener('pointerdown', event => {
    if (event.button !== 0) return
    capture(event.pointerId)
    const [pointer, point] = arrive(event)
    pointer.pressed = pointer.over
    travel('mousedown', pointer, point, pointer.over)
  })

  canvas.addEventListener('pointermove', event => {
    const [pointer, point] = arrive(event)
    travel('mousemove', pointer, point, pointer.over)
  })

  canvas.addEventListener('pointerup', event => {
    if (event.button !== 0) return
    const [pointer, point] = arrive(event)
    pointerReleased(pointer.id)
    travel('mouseup', pointer, point, pointer.over)
    const clicked = pointer.pressed.filter(node => pointer.over.includes(node))
    pointer.pressed = []
    travel('click', pointer, point, clicked)
  })

  /** The innermost node that scrolls takes the wheel. */
  const turned = (event: WheelEvent): void => {
    const lines = event.deltaMode === WheelEvent.DOM_DELTA_LINE
    pathAt(stage, stagePoint(event)).some(node =>
      node.event('wheel', lines ? event.deltaY * 40 : event.deltaY),
    )
  }

  // Also comes after the release of a finger.
  const leave = (event: PointerEvent): void => {
    const pointer = pointers.get(event.pointerId)
    if (!pointer) return
    pointers.delete(event.pointerId)
    pointerReleased(event.pointerId)
    enter(pointer, stagePoint(event), [])
  }
  canvas.addEventListener('pointercancel', leave)
  canvas.addEventListener('pointerleave', leave)
  canvas.addEventListener('wheel', turned, { passive: true })
  canvas.addEventListener('contextmenu', event => event.preventDefault())
}

/** Tells the nodes that the pointer has left, and then those that it came to, each for itself. */
function enter(pointer: Pointer, point: Point, path: readonly Sprite[]): void {
  const before = pointer.over
  pointer.over = path
  const left = before.filter(node => !path.includes(node))
  const entered = path.filter(node => !before.includes(node))
  for (const node of left) travel('mouseout', pointer, point, [node])
  for (const node of entered) travel('mouseover', pointer, point, [node])
}

/** Takes an event along a path until a handler stops it. */
function travel(type: string, { id }: Pointer, { x, y }: Point, path: readonly Sprite[]): void {
  let stopped = false
  for (const node of path) {
    if (stopped) return
    if (node.destroyed) continue
    const info: PointerInfo = {
      type,
      target: path[0],
      currentTarget: node,
      stageX: x,
      stageY: y,
      pointerId: id,
      stop() {
        stopped = true
      },
    }
    node.event(type, info)
  }
}

function pathAt(stage: Sprite, point: Point): Sprite[] {
  applyDrawingOrders()
  const path: Sprite[] = []
  // The stage itself hears of everything, wherever it happens.
  for (let node: Sprite | undefined = topmostAt(stage, point) ?? stage; node; node = node.parent)
    path.push(node)
  return path
}
