import type { Sprite } from './sprite.ts'

/** A press, move or release on its way from the topmost node hit up through the parents. */
export interface PointerInfo {
  readonly type: string
  /** The node hit. */
  readonly target: Sprite
  /** The node whose handler runs. */
  readonly currentTarget: Sprite
  readonly stageX: number
  readonly stageY: number
  /** Tells fingers apart. */
  readonly pointerId: number
  /** The nodes further up don't hear of it. */
  stop(): void
}

export interface KeyInfo {
  readonly type: string
  readonly keyCode: number
  readonly key: string
  stop(): void
}

/** Events of nodes and what their handlers are given. */
export interface NodeEvents {
  mousedown: PointerInfo
  mousemove: PointerInfo
  mouseup: PointerInfo
  click: PointerInfo
  mouseover: PointerInfo
  mouseout: PointerInfo
  /** Units to scroll down by. */
  wheel: number
  dragmove: undefined
  dragend: undefined
  complete: undefined
  keydown: KeyInfo
  resize: undefined
  /** Of the stage: the page came back from the background, or went there. */
  shown: undefined
  hidden: undefined
  /** Of a text input: something was typed; the Enter key was pressed. */
  input: undefined
  enter: undefined
}

const pointerTypes = new Set(['mousedown', 'mousemove', 'mouseup', 'click', 'mouseover', 'mouseout', 'wheel'])

export function isPointerEvent(type: string): boolean {
  return pointerTypes.has(type)
}
