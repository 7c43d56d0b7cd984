import { layout } from '#stage'
import { tipAnimation, tipBox } from './gameNodes.ts'

/** The cloth on which numbers are paired with their beads. */
export const BeadDigitConnectUI = layout({
  type: 'View',
  props: { width: 1920, height: 1080 },
  child: [
    { type: 'Image', props: { var: 'bg', skin: 'ui/bg_1920x1080.jpg', visible: false } },
    {
      type: 'ProgressBar',
      props: {
        var: 'progressBar',
        skin: 'ui/progress.png',
        sizeGrid: '0,15,0,15',
        x: 135,
        y: 35,
        width: 1650,
        height: 30,
        value: 1,
      },
    },
    {
      type: 'Label',
      props: {
        var: 'tipLabel',
        text: '第1关',
        x: 767,
        y: 453,
        width: 385,
        height: 174,
        fontSize: 150,
        color: '#ffffff',
        align: 'center',
        valign: 'middle',
        visible: false,
      },
    },
    {
      type: 'Button',
      props: { var: 'pauseBtn', skin: 'ui/btn_pause.png', top: 10, right: 30, width: 90, height: 90 },
    },
    {
      type: 'Button',
      props: {
        var: 'playBtn',
        skin: 'ui/btn_play.png',
        x: 760,
        y: 340,
        scaleX: 2,
        scaleY: 2,
        visible: false,
      },
    },
    tipBox,
  ],
  animations: [tipAnimation],
})
