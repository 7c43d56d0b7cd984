interface Place {
  x?: number
  y?: number
  width: number
  height: number
}

interface Colours {
  fillColor?: string
  lineColor?: string
  lineWidth?: number
}

/** Degrees between two corners of a round end. */
const step = 15

/** The outline of a bar with round ends. */
function pillCorners({ x = 0, y = 0, width, height }: Place): { x: number; y: number }[] {
  const radius = height / 2
  const end = (centre: number, from: number) =>
    Array.from({ length: 180 / step + 1 }, (_, i) => {
      const turn = ((from + i * step) * Math.PI) / 180
      return { x: x + centre + radius * Math.cos(turn), y: y + radius + radius * Math.sin(turn) }
    })
  return [...end(width - radius, -90), ...end(radius, 90)]
}

/** The same as a shape of a description. */
export function pill(place: Place, colours: Colours) {
  const points = pillCorners(place).flatMap(({ x, y }) => [x, y])
  return { type: 'Poly', props: { points: points.join(), ...colours } } as const
}
