import { afterEach, beforeAll, expect, test } from 'vitest'
import { snapshot } from './snapshot.ts'
import { stage, startStage } from './stage.ts'
import { Label } from './text.ts'

beforeAll(() => startStage({ background: '#000000' }))
afterEach(() => stage.destroyChildren())

function label(properties: Partial<Label>): Label {
  return Object.assign(stage.addChild(new Label()), { font: 'Arial', color: '#ffffff', ...properties })
}

test('spaces at the end of a line keep their width and move a right-aligned line to the left', async () => {
  const text = label({ fontSize: 100, align: 'right', text: '12' })
  const bare = text.width
  text.text = '12  \n12'
  const spaces = text.width - bare
  expect(spaces).toBeGreaterThan(40)
  const seen = await snapshot()
  const upper = seen.extent(0, 100)
  const lower = seen.extent(120, 220)
  expect(lower.map((x, i) => x - upper[i]).map(Math.round)).toEqual([Math.round(spaces), Math.round(spaces)])
})
