/** The layouts of the views whose answer is a typed number. */

import { darkLabels, keypadKeys } from '#shared/keypad/nodes'
import { layout } from '#stage'
import {
  againButton,
  backedKeypad,
  cream,
  gearBox,
  hiddenTitle,
  keypad,
  marks,
  nextPanel,
  plainButton,
} from './questionNodes.ts'

/**
 * One object serves as the root props of each layout below, and reactionCountUI spreads it into
 * its background as well, so changing a number here resizes them together.
 */
const screen = { width: 1920, height: 1080 } as const
const white = '#ffffff'

/**
 * The abacuses are not laid out here: BeadToDigit takes them from a pool and adds them to the view
 * at y 300 while it runs.
 */
export const beadToDigitUI = layout({
  type: 'View',
  props: screen,
  child: [
    nextPanel,
    keypad({ right: -2 }),
    gearBox('速度：', { x: 622, y: 26 }),
    againButton(),
    ...marks(),
    hiddenTitle('数珠互译（看影像写数字）'),
  ],
})

/**
 * containerBox starts without children or a size. The two marks get their own places here, where
 * the other layouts of this group take the defaults of marks().
 */
export const clearScreenUI = layout({
  type: 'View',
  props: screen,
  child: [
    backedKeypad({ height: 903, top: 96, right: 14 }),
    ...marks({ x: 653, y: 686 }, { x: 681, y: 685 }),
    { type: 'Box', props: { var: 'containerBox' } },
  ],
})

export const watchUI = layout({
  type: 'View',
  props: screen,
  child: [
    backedKeypad({ height: 902, top: 69 }),
    againButton(),
    nextPanel,
    ...marks(),
    hiddenTitle('看心算'),
  ],
})

/**
 * nextPanel is shared with other layouts, so the cream background and the black label go into
 * spread copies; writing to the constant would recolour the panel everywhere. The child list is
 * rebuilt from the first child alone, so a second child given to nextPanel would not appear here.
 */
export const watchBeadUI = layout({
  type: 'View',
  props: screen,
  child: [
    backedKeypad({ height: 1080, top: 0 }, keypadKeys(180, { ...darkLabels, labelColor: '#333333' }, 20)),
    {
      type: 'Box',
      props: { var: 'UIQuestion' },
      child: [
        {
          type: 'Text',
          props: { var: 'UIQuestionText', fontSize: 100, leading: 20, align: 'right', color: '#000000' },
        },
      ],
    },
    againButton(),
    {
      ...nextPanel,
      props: { ...nextPanel.props, bgColor: cream },
      child: [{ type: 'Label', props: { ...nextPanel.child[0].props, color: '#000000' } }],
    },
    ...marks(),
    hiddenTitle('看珠算'),
  ],
})

/**
 * Left and right of 0 stretch a label over its parent's full width, so the centred text needs no
 * x, however long it is.
 */
const across = { left: 0, right: 0, align: 'center', color: white } as const

/**
 * loadingNode starts hidden while noteNode is in sight; code that shows the one has to see to the
 * other, since both texts stand in nearly the same place.
 */
export const listenUI = layout({
  type: 'View',
  props: screen,
  child: [
    keypad({ height: 902 }),
    { type: 'Label', props: { var: 'noteNode', text: '请听题', ...across, top: 350, fontSize: 200 } },
    {
      type: 'Box',
      props: { var: 'loadingNode', visible: false, left: 0, right: 0, height: 1080 },
      child: [
        { type: 'Label', props: { text: '题目加载中', ...across, top: 380, fontSize: 100 } },
        plainButton('reloadAudiosNode', '重新加载', { x: 0, y: 0 }),
      ],
    },
    gearBox('间隔速度：', { x: 504, y: 39 }),
    againButton({ x: 0, y: 60 }, '再听一次'),
    ...marks(),
    hiddenTitle('听心算'),
  ],
})

/**
 * The generic Name and the const result keep a literal such as 'btn_left' in the type, where a
 * plain string parameter would widen it. No y is needed, because the button is as high as
 * speedBox, 95.
 */
const step = <Name extends string>(name: Name, label: string, x: number) =>
  ({
    type: 'Button',
    props: {
      var: name,
      name,
      label,
      x,
      width: 95,
      height: 95,
      skin: 'img/btn-speed-bg.png',
      stateNum: 2,
      labelSize: 34,
      labelColors: '#3A2313',
    },
  }) as const

/**
 * The x values in speedBox follow from the button width of 95: the pair at 190 and 295 leaves a
 * gap of 10 (190 + 95 = 285), and so does the pair at 495 and 600. That leaves 390 to 495 for
 * speedText, so a longer figure than '0.8' may need the right pair moved.
 */
export const lightUI = layout({
  type: 'View',
  props: screen,
  child: [
    {
      type: 'Label',
      props: {
        var: 'questionLabelNode',
        y: 300,
        fontSize: 300,
        align: 'center',
        valign: 'middle',
        color: white,
      },
    },
    keypad({ height: 902 }),
    gearBox(),
    {
      type: 'Box',
      props: { var: 'speedBox', visible: false, x: 400, y: 160, height: 95 },
      child: [
        { type: 'Label', props: { text: '间隔时间：', centerY: 0, fontSize: 38, color: white } },
        step('btn_left_big', '-1', 190),
        step('btn_left', '-0.1', 295),
        {
          type: 'Label',
          props: { var: 'speedText', text: '0.8', x: 412, centerY: 0, fontSize: 44, color: white },
        },
        step('btn_right', '+0.1', 495),
        step('btn_right_big', '+1', 600),
      ],
    },
    againButton(),
    nextPanel,
    ...marks(),
    hiddenTitle('闪电算'),
  ],
})

/**
 * The full width lets align centre a number that fits. Memory changes width, x and scale for each
 * item, so these values hold only until the first one is shown.
 */
export const memoryUI = layout({
  type: 'View',
  props: screen,
  child: [
    {
      type: 'Text',
      props: {
        var: 'questionTextNode',
        y: 280,
        width: 1920,
        fontSize: 300,
        leading: 20,
        align: 'center',
        color: white,
      },
    },
    keypad(),
    gearBox(),
    againButton(),
    nextPanel,
    ...marks(),
    hiddenTitle('数码秒记'),
  ],
})

/**
 * The background stays hidden until code makes it visible, and the two boxes at the end start
 * empty.
 */
export const reactionCountUI = layout({
  type: 'View',
  props: screen,
  child: [
    { type: 'Image', props: { var: 'bg', ...screen, skin: 'ui/bg-1.png', visible: false } },
    backedKeypad({ height: 908, top: 76, right: 2 }, keypadKeys(22, darkLabels, 22)),
    ...marks(),
    { type: 'Box', props: { var: 'gridContainer' } },
    { type: 'Box', props: { var: 'contentBox' } },
  ],
})
