/*
 * Drives an input with taps and keystrokes in a real browser and looks in the page for the HTML
 * field, which is there only while the input has the focus.
 */
import { afterEach, beforeAll, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { stage, startStage } from './stage.ts'
import { tap } from './testing.ts'
import { TextInput } from './textInput.ts'

beforeAll(() => startStage({ background: '#000000' }))
afterEach(() => stage.destroyChildren())

const field = () => document.querySelector('input')

test('only an editable input takes typing, up to its length, and its field goes with it', async () => {
  const input = stage.addChild(new TextInput().set({ width: 400, height: 100, maxChars: 3, prompt: 'name' }))
  const entered = vi.fn()
  input.on('enter', input, entered)
  tap(50, 50)
  expect(field()).toBeNull()

  input.editable = true
  tap(50, 50)
  // The field's maxLength of 3 drops the 'd'; Enter is reported but leaves the field open.
  await userEvent.keyboard('abcd{Enter}')
  expect([input.text, input.focus, entered.mock.calls.length]).toEqual(['abc', true, 1])
  input.text = ''
  expect(field()?.value).toBe('')
  input.destroy()
  expect(field()).toBeNull()
})
