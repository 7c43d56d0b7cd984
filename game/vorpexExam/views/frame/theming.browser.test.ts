/*
 * Drives the theming helpers against a real stage in a browser, since positions, fonts and text
 * widths need actual rendering. The stage is started once, and tests that need a view add a fresh
 * one, which is destroyed afterwards. The chosen theme isn't reset between tests, so later ones
 * run with the last one set.
 */
import { afterEach, beforeAll, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { Box, Button, Label, layout, stage, startStage } from '#stage'
import { showTips } from '../../exam/widgets/statusLine.ts'
import { $_configs } from '../../state/address.ts'
import { setGlobalColorType } from '../../state/theme.ts'
import { initUIAndLanguage, scaleBead, scaleKeyboard } from './theming.ts'

/** A language in which every text is long, and has a second variant. */
vi.mock('../../lang.ts', () => ({
  FONT_TYPE: 'RUS',
  // The number at the end reveals which variant the caller asked for.
  getLang: (text: string, { TEP = 1 } = {}) => `${text} слово ${TEP}`,
}))

/**
 * Both buttons carry the same label, one inside the keypad and one outside, so a difference in
 * their translation can only come from where they stand.
 */
const viewUI = layout({
  type: 'View',
  props: { width: 1920, height: 1080 },
  child: [
    { type: 'Label', props: { var: 'title', text: '看', width: 100, fontSize: 40 } },
    {
      type: 'Panel',
      props: { var: 'keyboardNode', right: 0, width: 748, height: 1080 },
      child: [
        {
          type: 'Button',
          props: {
            x: 560,
            y: 700,
            width: 170,
            height: 350,
            label: '确定',
            labelSize: 60,
            var: 'keyboardBtnOkNode',
            skin: 'template/keyboard/img/keyboard-btn-2.png',
          },
        },
      ],
    },
    {
      type: 'Button',
      props: { var: 'btnConfirmNode', width: 242, height: 73, label: '确定', labelSize: 38 },
    },
  ],
})

beforeAll(async () => {
  await page.viewport(1440, 1080)
  // Relative skins such as img/keyboard3-btn-2.png resolve against this base.
  document.head.append(Object.assign(document.createElement('base'), { href: '/game/vorpexExam/' }))
  await startStage({ background: '#0a1f34' })
})
// The status line test counts everything on the stage, so leftovers would break it.
afterEach(() => stage.destroyChildren())

test.each([
  [0, 'img/keyboard3-btn-2.png', '#ffffff', 15],
  [1, 'template/keyboard/img/keyboard-btn-2.png', '#000', 0],
])('theme %i shows the key %s in its place, and labels in %s', (type, skin, color, right) => {
  setGlobalColorType(type)
  expect($_configs.bgcolorType).toBe(type)
  const view = stage.addChild(new viewUI())
  const { keyboardBtnOkNode: key, keyboardNode, title } = view
  // Taken before theming, because exchanging the skin must not move the key.
  const before = key.toParent({ x: 0, y: 0 })
  initUIAndLanguage(view)
  expect(key.toParent({ x: 0, y: 0 })).toEqual(before)
  expect([key.skin, title.color, title.font, keyboardNode.right]).toEqual([skin, color, 'Arial', right])
})

test('texts are translated once and for all, fitted to their nodes; the keypad has words of its own', () => {
  const view = stage.addChild(new viewUI())
  initUIAndLanguage(view)
  const { title, keyboardBtnOkNode, btnConfirmNode } = view
  // Fitting may break a line, so a break counts as a space here.
  const looks = () =>
    [title, keyboardBtnOkNode, btnConfirmNode].map(node =>
      node instanceof Button
        ? [node.label.replace('\n', ' '), node.labelSize]
        : [node.text.replace('\n', ' '), node.fontSize],
    )
  const first = looks()
  expect(first.map(([text]) => text)).toEqual(['看 слово 1', '确定 слово 2', '确定 слово 1'])
  expect(title.textWidth).toBeLessThanOrEqual(85)
  // Translating again would append a second "слово" and could shrink the font further.
  initUIAndLanguage(view)
  expect(looks()).toEqual(first)
})

test('a narrow screen gets a smaller keypad, once', () => {
  const view: Box & { keyboardNode?: Box; paddingRight?: number } = stage.addChild(new viewUI())
  expect(scaleKeyboard(view)).toBe(0.75)
  expect([view.keyboardNode?.top, view.paddingRight]).toEqual([67.5, 561])
  // The first call made 748 into 561; a second must not scale that again.
  expect(scaleKeyboard(view)).toBe(1)
})

test('an abacus shrinks to the room beside the keypad, and never grows', () => {
  // Paddings and the abacus's side spaces leave 1000 - 20 - 400 - 150 = 430. A width of 350 fits;
  // 850 doesn't, but takes 425 at half size.
  const view = Object.assign(new Box(), { width: 1000, paddingLeft: 20, paddingRight: 400 })
  const setScale = vi.fn()
  const abacus = (contentWidth: number) => ({ contentWidth, spaceLeft: 100, spaceRight: 50, setScale })
  expect(scaleBead(view, abacus(350))).toBe(1)
  expect(setScale).not.toHaveBeenCalled()
  expect(scaleBead(view, abacus(850))).toBe(0.5)
  expect(setScale).toHaveBeenCalledWith(0.5)
})

test('a new status line takes the place of the last', () => {
  showTips(stage, '正在加载')
  showTips(stage, '请重试')
  expect(stage.children.map(line => line instanceof Label && line.text)).toEqual(['请重试'])
})
