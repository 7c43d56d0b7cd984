import type { Container } from 'pixi.js'

/** One picture of work, drawn twice: on the stage's nodes and on the bare renderer. */
export interface Scene {
  name: string
  onStage(): Running
  bare(root: Container): Running
}

export interface Running {
  tick(count: number): void
  end(): void
}

/** Script times in milliseconds a frame. */
export interface Comparison {
  name: string
  stage: number
  bare: number
}

/** A picture of one round spot, as a data address. */
export function disc(size: number, color: string): string {
  const canvas = document.createElement('canvas')
  canvas.width = canvas.height = size
  const pen = canvas.getContext('2d')
  if (pen) {
    pen.fillStyle = color
    pen.arc(size / 2, size / 2, size / 2, 0, 2 * Math.PI)
    pen.fill()
  }
  return canvas.toDataURL()
}
