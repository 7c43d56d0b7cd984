/*
 * Lays out the team match that WatchPK runs: two backgrounds, a box for the sum with its marks and
 * waiting text, the keypad and the ranking button. Several places and sizes are starting values
 * only, since WatchPK fits these nodes to the real stage in its init.
 */
import { keypadKeys } from '#shared/keypad/nodes'
import { layout } from '#stage'
import { keypad, marks } from './questionNodes.ts'

export const teamKeys = {
  key: 'ui/keyboard-key-bg-1.png',
  del: 'ui/keyboard-key-bg-del-1.png',
  ok: 'ui/keyboard-key-bg-ok-1.png',
  field: 'ui/input-txet-1.jpg',
  stateNum: 1,
  labelColor: '#ffffff',
}

const markScale = { scaleX: 0.8, scaleY: 0.8 }
/**
 * Taken apart so that each mark can be scaled to 0.8 and put inside quesBox; the spread copies
 * below leave these two nodes as they are.
 */
const [right, wrong] = marks({ x: 370, y: 537 }, { x: 390, y: 530 })

export const watchPKUI = layout({
  type: 'View',
  props: { width: 1920, height: 1080 },
  child: [
    { type: 'Image', props: { var: 'bg', skin: 'ui/pk-match-bg-1.png' } },
    { type: 'Image', props: { var: 'bg2', skin: 'ui/pk-match-bg-2.png', sizeGrid: '60,60,60,60' } },
    {
      type: 'Panel',
      props: { var: 'quesBox', x: 402, y: 115 },
      child: [
        { ...right, props: { ...right.props, ...markScale } },
        { ...wrong, props: { ...wrong.props, ...markScale } },
        { type: 'Label', props: { var: 'waitTips', centerX: 0, centerY: 0, fontSize: 60, bold: true } },
      ],
    },
    keypad({ height: 900 }, keypadKeys(10, teamKeys, 20)),
    {
      type: 'Image',
      props: { var: 'rank1Btn', width: 50, height: 50, skin: 'component/rank-panel-1/rp1-btn.png' },
    },
  ],
})
