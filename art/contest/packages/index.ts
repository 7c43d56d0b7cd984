/*
 * Describes the windows around the honeycomb game as plain layout data: shared marks and a number
 * stepper, the welcome screen and the loading bar. The small builders from `parts.ts` make the
 * nodes, and the final table files each group under its package's atlas, next to the game's own
 * components. Nodes, transitions and nested items find each other by name, so a renamed component
 * or variable must be changed wherever it is mentioned.
 */
import type { PackageFile, TransitionData } from '../../../stage/packages/format.ts'
import { range } from '../../draw/svg.ts'
import { button, centred, image, keys, nested, scale, text } from './parts.ts'
import { schulteGame } from './schulteGame.ts'

type Components = PackageFile['components']

/**
 * `mark` has to be the name of a child in the same component. It is opaque by frame 3 but grows
 * until frame 10, and `backOut` carries it a little past full size before it settles.
 */
const popUp = (mark: string, sound: string): TransitionData => ({
  sound,
  moves: { [mark]: { alpha: keys({ 0: 0, 3: 1 }), ...scale({ 0: 0.3, 10: 1 }, 'backOut') } },
})

/**
 * Both marks start at alpha 0, and their middle anchors let them grow from the centre. Neither
 * pop-up hides a mark again or touches the other one; `hideAll` does that. In the stepper, 120 +
 * 320 + 120 fills the width of 560.
 */
const common: Components = {
  RinghtOrWrongView: {
    type: 'View',
    props: { width: 300, height: 300 },
    child: ['right', 'wrong'].map(mark =>
      image(mark, `fui/common/${mark}.png`, { ...centred, x: 150, y: 150, alpha: 0 }),
    ),
    transitions: {
      rightAni: popUp('right', 'fui/common_d5wy4u.mp3'),
      wrongAni: popUp('wrong', 'fui/common_d5wy4v.mp3'),
      hideAll: { moves: { right: { alpha: keys({ 0: 0 }) }, wrong: { alpha: keys({ 0: 0 }) } } },
    },
  },
  NumberStepper: {
    type: 'View',
    props: { width: 560, height: 200 },
    child: [
      text('tip', '', { width: 560, height: 70 }),
      button('btnSub', 'fui/common/step.png', '-', { y: 80, width: 120, height: 120, labelSize: 80 }),
      text('labNum', '0', { x: 120, y: 80, width: 320, height: 120, fontSize: 72 }),
      button('btnAdd', 'fui/common/step.png', '+', { x: 440, y: 80, width: 120, height: 120, labelSize: 80 }),
    ],
  },
  LabaComponent: { type: 'View', child: [image('laba', 'fui/common/laba.png')] },
}

const choice = (name: string, label: string, x: number, y: number) =>
  button(name, 'fui/schulteWelcome/button.png', label, { x, y })

/**
 * Four level buttons, 300 wide and 340 apart, run from 300 to 1620 and so sit in the middle of
 * 1920. The lower pairs reuse the x of the second and third.
 */
const schulteWelcome: Components = {
  WelcomeInfo: {
    type: 'View',
    props: { width: 1920, height: 1080 },
    child: [
      text('title', '舒尔特', { y: 140, width: 1920, fontSize: 130, bold: true }),
      ...range(4).map(i => choice(`btnLevel${i + 1}`, `第${i + 1}级`, 300 + i * 340, 400)),
      choice('btnType1', '练习', 640, 570),
      choice('btnType2', '竞速', 980, 570),
      choice('btnStart', '开始', 980, 800),
      choice('btnClose', '返回', 640, 800),
    ],
  },
  WelcomeView: {
    type: 'View',
    child: [
      image('welcomeBg', 'fui/schulteWelcome/ground.png', centred),
      nested('centerBox', 'schulteWelcome', 'WelcomeInfo', centred),
    ],
  },
}

const Loading: Components = {
  LoadFrame: {
    type: 'View',
    props: { width: 800, height: 340 },
    child: [
      image('loading', 'fui/Loading/bee.png', { x: 320 }),
      {
        type: 'ProgressBar',
        props: {
          var: 'loadPro',
          runtime: 'PercentBar',
          skin: 'fui/Loading/bar.png',
          sizeGrid: '0,12,0,12',
          y: 200,
          width: 800,
        },
      },
      text('proTip', '加载中···', { y: 260, width: 800 }),
    ],
  },
}

/** The components of the honeycomb game's windows, by the atlas of their package. */
export const components: Readonly<Record<string, Components>> = {
  'fui/common': common,
  'fui/schulteGame': schulteGame,
  'fui/schulteWelcome': schulteWelcome,
  'fui/Loading': Loading,
}
