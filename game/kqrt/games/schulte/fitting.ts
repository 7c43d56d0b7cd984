import { type Sprite, stage } from '#stage'

const shares = (): number[] => [stage.width / stage.designWidth, stage.height / 1080]

/** The scale at which the design just fits into the stage, and the one at which it just covers it. */
export const fitScale = (): number => Math.min(...shares())
export const coverScale = (): number => Math.max(...shares())

/** For a component that is anchored at its middle. */
export function centre(component: Sprite): void {
  component.set({ scaleX: fitScale(), scaleY: fitScale(), x: stage.width / 2, y: stage.height / 2 })
}
