/*
 * Lays out three views for questions that are heard: one answered on the keypad, one on a board
 * with a check button, one by pressing a face. All three end with the same replay nodes and
 * loading cover. The cover's zOrder of 200 puts it above the marks at 50 and the next-question
 * panel at 60, and it takes the mouse while it is visible.
 */
import { checkButton } from '#shared/abacus/checkButton'
import { layout } from '#stage'
import { answerNodes, divisibilityKeys, hiddenTitle, keypad, plate, screen } from './questionNodes.ts'

/**
 * Pinned to both edges, a label stays centred when the view is made wider than 1920.
 */
const across = { left: 0, right: 0, align: 'center' } as const

/** Covers the view while its clips don't come. */
const loadingCover = {
  type: 'Box',
  props: {
    var: 'loadingNode',
    visible: false,
    left: 0,
    right: 0,
    height: 1080,
    zOrder: 200,
    mouseEnabled: true,
  },
  child: [
    { type: 'Label', props: { ...across, text: '题目加载中', y: 380, fontSize: 100 } },
    plate('reloadAudiosNode', '重新加载', { centerX: 0, y: 522 }),
  ],
} as const

/**
 * These nodes go into all three views, so a change here shows in each. Both arguments replace
 * defaults that suit questions which are looked at.
 */
const hearAgain = answerNodes({ centerX: 0, y: 120 }, '再听一次')

/** Spoken numbers, and then the keypad. */
export const listenUI = layout({
  type: 'View',
  props: screen,
  child: [
    {
      type: 'Label',
      props: { ...across, var: 'noteNode', text: '请听题', y: 350, fontSize: 200, visible: false },
    },
    { type: 'Label', props: { ...across, var: 'showNumText', y: 350, fontSize: 200, visible: false } },
    keypad,
    ...divisibilityKeys({ centerX: 0, y: 359 }),
    ...hearAgain,
    loadingCover,
  ],
})

/** A spoken number, and an empty board. */
export const listenDrawBeadUI = layout({
  type: 'View',
  props: screen,
  child: [
    hiddenTitle('数珠互译（听数画影像）'),
    { type: 'Label', props: { var: 'questionNoteNode', text: '请听题', y: 150, fontSize: 160 } },
    checkButton,
    ...hearAgain,
    loadingCover,
  ],
})

/**
 * Scaled to 0.9, a face is 234 wide; centres at -187 and 187 leave 140 between the two. The
 * caption is wider than the picture but shares its middle: -70 + 400 / 2 = 130, half of 260.
 */
const report = <Name extends string>(name: Name, skin: string, text: string, centerX: number) =>
  ({
    type: 'Image',
    props: { var: name, name, skin, width: 260, height: 260, scaleX: 0.9, scaleY: 0.9, centerX, bottom: 200 },
    child: [
      {
        type: 'Label',
        props: { name: 'text', text, x: -70, y: 264, width: 400, fontSize: 50, align: 'center' },
      },
    ],
  }) as const

/** A spoken number for the student's own abacus, and two faces to tell how it went. */
export const listenPluckBeadUI = layout({
  type: 'View',
  props: screen,
  child: [
    hiddenTitle('数珠互译（听数拨珠）'),
    { type: 'Label', props: { ...across, var: 'questionNoteNode', centerY: -100, fontSize: 160 } },
    { ...checkButton, props: { ...checkButton.props, visible: false } },
    report('btnWrong', 'img/btn_wrong.png', '我拨错了', -187),
    report('btnRight', 'img/btn_right_2.png', '我拨对了', 187),
    ...hearAgain,
    loadingCover,
  ],
})
