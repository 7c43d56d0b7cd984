/*
 * Turns a component's description into a live view whose looks and timelines are reached by name.
 * The children are built first, because controllers and transitions look them up on the component
 * as they are made. A name that leads to no `Sprite` throws, so a faulty description fails during
 * construction.
 */
import { build } from '../layout/build.ts'
import { View } from '../layout/view.ts'
import { Sprite } from '../node/sprite.ts'
import { effects } from '../sound/effects.ts'
import { Timeline } from '../timeline.ts'
import type { ComponentData, PageData, TransitionData } from './format.ts'

/** A part of a window, built from a package. Its children, controllers and transitions are members by their names. */
export class Component extends View {
  constructor(data: ComponentData) {
    super()
    build(this, data)
    for (const [name, pages] of Object.entries(data.controllers ?? {})) {
      Reflect.set(this, name, new Controller(this, pages))
    }
    for (const [name, transition] of Object.entries(data.transitions ?? {})) {
      Reflect.set(this, name, new Transition(this, transition))
    }
  }
}

/** Numbered looks of a component; it begins with the first. */
export class Controller {
  private _page = 0

  constructor(
    private readonly component: Component,
    private readonly pages: readonly PageData[],
  ) {
    // Goes through the setter, so the first page's properties are written at once.
    this.page = 0
  }

  get page(): number {
    return this._page
  }

  set page(index: number) {
    this._page = index
    // An index without a page is kept but writes nothing. What an earlier page wrote stays unless
    // this one writes it too.
    for (const [name, props] of Object.entries(this.pages[index] ?? {})) {
      Object.assign(childOf(this.component, name), props)
    }
  }
}

/** A timeline of a component, with its sound. */
export class Transition extends Timeline {
  private readonly sound: string | undefined

  constructor(component: Component, { moves, sound }: TransitionData) {
    const nodes = Object.values(moves).map((keyframes, target) => ({ target, keyframes }))
    // Keys and values come in the same order, so number 1 means the second child here and in
    // `nodes`.
    const children = new Map(Object.keys(moves).map((name, target) => [target, childOf(component, name)]))
    super(component, { name: '', action: 0, nodes }, children)
    this.sound = sound
  }

  override play(): void {
    super.play()
    if (this.sound) effects.play(this.sound)
  }
}

function childOf(component: Component, name: string): Sprite {
  const child: unknown = Reflect.get(component, name)
  if (child instanceof Sprite) return child
  throw new Error(`The component has no child "${name}"`)
}
