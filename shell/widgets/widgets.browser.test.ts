/*
 * Mounts the touch button, the translated text and the keypad in a real page and sends them DOM
 * events. `show` mounts a component whose listeners write to `events`, `touch` plays a finger on
 * it, and the tests compare what was noted, in order. `page`, `element` and `events` are shared,
 * so each test starts with an empty list and ends with an empty body.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { type App, createApp, h } from 'vue'
import { clickAudio } from '../core/lib/clickAudio.ts'
import Keyboard from './Keyboard.vue'
import TvLang from './TvLang.vue'
import TvTouch from './TvTouch.vue'

let page: App
let element: HTMLElement
const events: string[] = []
const click = vi.spyOn(clickAudio, 'play').mockReturnValue()

function show(component: typeof TvTouch | typeof TvLang, props: Record<string, unknown> = {}): void {
  // Gives `onTouchstart`, `onTouchend` and `onTap`, which note their names in small letters.
  const note = Object.fromEntries(
    ['Touchstart', 'Touchend', 'Tap'].map(name => [`on${name}`, () => events.push(name.toLowerCase())]),
  )
  page = createApp({ render: () => h(component as typeof TvTouch, { ...note, ...props }, () => 'OK') })
  page.mount(document.body.appendChild(document.createElement('main')))
  element = document.querySelector<HTMLElement>('main > *') as HTMLElement
}

/** While the thumb that holds the phone rests on the screen. */
const touch = (type: 'touchstart' | 'touchend', x = 0, y = 0) => {
  const point = new Touch({ identifier: 1, target: element, clientX: x, clientY: y })
  // Comes first in `touches` and is alone there once the finger is lifted, so a component that
  // read `touches[0]` would measure from the thumb.
  const thumb = new Touch({ identifier: 0, target: document.body, clientX: 700 })
  const touches = type === 'touchstart' ? [thumb, point] : [thumb]
  const event = new TouchEvent(type, { cancelable: true, bubbles: true, touches, changedTouches: [point] })
  element.dispatchEvent(event)
  return event
}

beforeEach(() => {
  events.length = 0
  // Forgets the calls but keeps the mock, so no sound is played.
  click.mockClear()
})

afterEach(() => {
  page.unmount()
  document.body.replaceChildren()
})

describe('a touch', () => {
  // A tap may move less than 10 px along each axis. 9 and 9 still count, though that is over 12 px
  // diagonally.
  test.each([
    [9, 9, ['touchstart', 'tap', 'touchend']],
    [10, 0, ['touchstart', 'touchend']],
    [0, -10, ['touchstart', 'touchend']],
  ])('that ends %i, %i px further', (x, y, expected) => {
    show(TvTouch)
    touch('touchstart', 50, 50)
    expect(click).toHaveBeenCalledOnce()
    expect(touch('touchend', 50 + x, 50 + y).defaultPrevented).toBe(true)
    expect(events).toEqual(expected)
  })

  test('on a disabled button does nothing, nor does the click after it', () => {
    show(TvTouch, { disabled: true })
    touch('touchstart')
    expect(element.className).toBe('disabled')
    // Preventing the default keeps the browser from sending a click after the touch.
    expect(touch('touchend').defaultPrevented).toBe(true)
    expect(events).toEqual([])
    expect(click).not.toHaveBeenCalled()
  })

  test('can be silent and marked by a class of its own', async () => {
    show(TvTouch, { silent: true, activeClassName: 'pressed' })
    touch('touchstart')
    // Polled, because Vue renders the new class only later.
    await expect.poll(() => element.className).toBe('pressed')
    touch('touchend')
    await expect.poll(() => element.className).toBe('')
    expect(click).not.toHaveBeenCalled()
  })
})

test('a mouse press counts as a touch; a click alone does not', () => {
  show(TvTouch)
  // Sends a click without the mousedown and mouseup that a real press has.
  element.click()
  expect(events).toEqual([])
  const mouse = (type: string, clientX: number) =>
    element.dispatchEvent(new MouseEvent(type, { bubbles: true, clientX }))
  mouse('mousedown', 5)
  mouse('mouseup', 5)
  expect(events).toEqual(['touchstart', 'tap', 'touchend'])
  mouse('mousedown', 5)
  mouse('mouseup', 50)
  // The first three entries belong to the press before; this one ended 45 px away and is no tap.
  expect(events.slice(3)).toEqual(['touchstart', 'touchend'])
})

// 'langType' is itself the name of a prop, and its value must not be taken for a size.
test.each([
  [{ langType: 'RUS' }, '80%'],
  [{ langType: 'RUS', RUS: '95%' }, '95%'],
  [{ langType: 'langType' }, '100%'],
  [{}, '100%'],
])('the size of a text with %o is %s', (props, size) => {
  show(TvLang, props)
  expect(element.style.fontSize).toBe(size)
})

// Nobody feeds the told value back, so every key starts from the same `val`: with '1' deleting and
// clearing both tell ''. With '' only one of them tells anything. A locked keypad, or one that
// reaches 10 px past the left edge, stays silent.
test.each([
  [{ val: '1' }, ['1.', '', '', 'ok']],
  [{ val: '' }, ['.', '', 'ok']],
  [{ val: '1', isLocked: true }, []],
  [{ val: '1', style: 'margin-left: -10px; position: fixed; left: 0' }, []],
])('the keypad with %o tells %j', (props, told) => {
  const listeners = { 'onUpdate:val': (val: string) => events.push(val), onOk: () => events.push('ok') }
  page = createApp(Keyboard, { ...props, ...listeners }).component('tv-touch', TvTouch)
  page.mount(document.body.appendChild(document.createElement('main')))
  for (const label of ['.', '删除', '清空', '确认']) {
    const key = [...document.querySelectorAll('button')].find(each => each.textContent?.trim() === label)
    // This event doesn't bubble and no mouseup follows, so a key has to act on the press itself.
    key?.dispatchEvent(new MouseEvent('mousedown'))
  }
  expect(events).toEqual(told)
})
