/*
 * Runs the element helpers against real layout and real touch events. Each test puts one piece of
 * markup in the page through `show`, which replaces what the test before it left there, and works
 * on the outermost element.
 */
import { expect, test, vi } from 'vitest'
import { elClickLite, eleOuterHeight, eleOuterWidth, inViewport } from './elements.ts'

function show(html: string): HTMLElement {
  document.body.innerHTML = html
  return document.body.firstElementChild as HTMLElement
}

test.each([
  ['<p id="it"></p>', 'it'],
  ['<p class="el-dropdown"><b id="link" class="el-dropdown-link"></b></p>', 'link'],
  ['<p class="el-date-editor"><i id="icon" class="el-input__icon"></i></p>', 'icon'],
])('a touch on %s is a click on "%s"', (html, id) => {
  const target = show(html)
  elClickLite('p')
  const [clicked, touched] = [vi.fn(), vi.fn()]
  // The click bubbles up to the outer element, so its target's id tells which inner trigger got
  // it. The touch listener is added after the one of `elClickLite`, which stops the event before
  // it gets here.
  target.addEventListener('click', event => clicked((event.target as Element).id, event.clientX))
  target.addEventListener('touchstart', touched)
  const changedTouches = [new Touch({ identifier: 1, target, clientX: 12 })]
  const goesOn = target.dispatchEvent(new TouchEvent('touchstart', { cancelable: true, changedTouches }))
  expect([clicked.mock.calls, touched.mock.calls, goesOn]).toEqual([[[id, 12]], [], false])
})

test.each([
  ['width: 10px; height: 10px', true],
  ['width: 0; height: 0', false],
  ['width: 10px; height: 101vh', false],
])('a box with "%s" is in view: %s', (style, isInView) => {
  expect(inViewport(show(`<div style="${style}"></div>`))).toBe(isInView)
})

// The width is 10 + 2.5 + 2.5 = 15 and the height 20 + 1 + 1 = 22.
test('outer sizes count the margins', () => {
  const box = show('<div style="width: 10px; height: 20px; margin: 1px 2.5px"></div>')
  expect([eleOuterWidth(box), eleOuterHeight(box)]).toEqual([15, 22])
})
