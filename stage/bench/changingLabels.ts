/*
 * Draws the same grid of numbers with stage labels and with plain Pixi texts, and renews a part of
 * them at each tick.
 */
import { type Container, Text } from 'pixi.js'
import { Box, Label, stage } from '#stage'
import type { Scene } from './scene.ts'

const amount = 100
const changing = 20

const placeOf = (i: number): { x: number; y: number } => ({ x: (i % 10) * 190, y: Math.floor(i / 10) * 105 })
/**
 * Computed rather than random, so both kinds draw the same strings: label 0 at tick 1 gives 104729
 * % 100000 = 4729.
 */
const textOf = (i: number, count: number): string => String((i * 7919 + count * 104729) % 100000)

/** Labels of which some change at every tick, as the numbers of a running exam do. */
export const changingLabels: Scene = {
  name: `${amount} labels, ${changing} changing`,

  onStage() {
    const scene = stage.addChild(new Box())
    const labels = Array.from({ length: amount }, (_, i) =>
      scene.addChild(new Label()).set({
        fontSize: 48,
        color: '#3b2a20',
        text: textOf(i, 0),
        ...placeOf(i),
      }),
    )
    return {
      tick(count) {
        for (let i = 0; i < changing; i++) {
          // The changing block moves on by 20 each tick: tick 4 renews 80 to 99, tick 5 starts at
          // 0 again.
          const at = (count * changing + i) % amount
          labels[at].text = textOf(at, count)
        }
      },
      end: () => scene.destroy(),
    }
  },

  bare(root: Container) {
    const labels = Array.from({ length: amount }, (_, i) => {
      const label = new Text({ text: textOf(i, 0), style: { fontSize: 48, fill: '#3b2a20' } })
      return root.addChild(Object.assign(label, placeOf(i)))
    })
    return {
      tick(count) {
        for (let i = 0; i < changing; i++) {
          const at = (count * changing + i) % amount
          labels[at].text = textOf(at, count)
        }
      },
      end() {
        // The root is shared by the scenes, so only the labels go.
        for (const label of labels) label.destroy()
      },
    }
  },
}
