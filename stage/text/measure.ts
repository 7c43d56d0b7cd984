import { holdPen, newPen, type Pen } from './pen.ts'

/** Scores, clocks and calculations change several times a second, so their letters are measured once. */
const figures = ' 0123456789+-×÷=.,:/%()'
export type FigureWidths = ReadonlyMap<string, number>
const onlyFigures = /^[ \d+\-×÷=.,:/%()\n]*$/
const knownWidths = new Map<string, FigureWidths>()
const arrivals = new Map<string, Promise<void>>()
let pen: Pen | undefined
let held = ''

export function isFigures(text: string): boolean {
  return onlyFigures.test(text)
}

export function textWidth(text: string, font: string): number {
  if (!isFigures(text)) return measured(text, font)
  const widths = figureWidths(font)
  let width = 0
  for (let i = 0; i < text.length; i++) width += widths.get(text[i]) ?? 0
  return width
}

export function figureWidths(font: string): FigureWidths {
  let widths = knownWidths.get(font)
  if (!widths) {
    widths = new Map([...figures].map(figure => [figure, measured(figure, font)]))
    knownWidths.set(font, widths)
  }
  return widths
}

/** When a font that comes from a file and is still on its way will be there; nothing for all others. */
export function arrivalOf(family: string): Promise<void> | undefined {
  const known = arrivals.get(family)
  if (known) return known
  const coming = [...document.fonts].filter(
    ({ family: name, status }) =>
      name.replace(/["']/g, '') === family && (status === 'unloaded' || status === 'loading'),
  )
  if (coming.length === 0) return undefined
  const arrival = Promise.allSettled(coming.map(face => face.load())).then(() => {
    arrivals.delete(family)
    knownWidths.clear()
    held = ''
  })
  arrivals.set(family, arrival)
  return arrival
}

function measured(text: string, font: string): number {
  pen ??= newPen()
  if (held !== font) holdPen(pen, font)
  held = font
  return pen.measureText(text).width
}
