/*
 * Stacks a bar of 125 over a main panel of 1795, which together fill the height of 1920. The main
 * panel is empty here, so its contents have to be added to it at run time. The play and close
 * buttons, the win box and the tip box follow in the list and therefore lie above it. In the win
 * box, `winBg` is centred on 450, 450 and, at 1500 wide, reaches 300 past each side of the 900
 * box.
 */
import { layout } from '#stage'
import { tipAnimation, tipBox, twoStateButton } from './gameNodes.ts'

/**
 * Shared by the two readings in the bar, which differ in member, text and x. It is spread last, so
 * a key added here overrides the same key at either label.
 */
const reading = { font: 'SimHei', fontSize: 50, color: '#ffffff', y: 35 } as const
/**
 * Keeps the two numbers of the win box in one column, 311 wide from x 330; just y differs, 450 and
 * 554.
 */
const points = {
  text: '0',
  font: 'SimHei',
  fontSize: 57,
  color: '#6b3f25',
  x: 330,
  width: 311,
  align: 'center',
} as const

/** 24 points, upright; the game places its parts anew for the stage. */
export const Index24UI = layout({
  type: 'View',
  props: { width: 1080, height: 1920 },
  child: [
    {
      type: 'Panel',
      props: { var: 'topPanel', width: 1080, height: 125 },
      child: [
        { type: 'Label', props: { var: 'scoreLabel', text: '分数:0', x: 130, ...reading } },
        { type: 'Label', props: { var: 'usetimeLabel', text: '用时:00:00', x: 400, ...reading } },
        { type: 'Button', props: { var: 'pauseBtn', skin: 'game24ui/btn_pause.png', right: 5, y: 5 } },
        {
          type: 'Button',
          props: {
            var: 'bgMusicBtn',
            skin: 'game24ui/button.png',
            label: '关闭背景',
            labelSize: 40,
            labelColors: '#ffffff',
            right: 140,
            y: 18,
          },
        },
      ],
    },
    { type: 'Panel', props: { var: 'mainPanel', y: 125, width: 1080, height: 1795 } },
    { type: 'Button', props: { var: 'playBtn', skin: 'game24ui/btn_play.png', centerX: 0, centerY: 0 } },
    {
      type: 'Button',
      props: {
        var: 'closeBtn',
        skin: 'game24ui/btn_abacus_close.png',
        x: 20,
        y: 20,
        scaleX: 0.7,
        scaleY: 0.7,
      },
    },
    {
      type: 'Box',
      props: { var: 'winPop', y: 90, width: 900, height: 900 },
      child: [
        {
          type: 'Image',
          props: {
            var: 'winBg',
            skin: 'game24ui/end_1.png',
            x: 450,
            y: 450,
            width: 1500,
            height: 1500,
            anchorX: 0.5,
            anchorY: 0.5,
          },
        },
        { type: 'Image', props: { var: 'winImage', skin: 'game24ui/win.png', width: 900, height: 900 } },
        // Found by name: the view's member `score` holds its points.
        { type: 'Label', props: { name: 'score', y: 450, ...points } },
        { type: 'Label', props: { var: 'scoreTop', name: 'scoreTop', y: 554, ...points } },
        twoStateButton('game24ui/btn_replay.png', { var: 'replayBtn', x: 190, y: 710 }),
        twoStateButton('game24ui/btn_ranking2.png', { var: 'rankingsBtn', x: 480, y: 710 }),
      ],
    },
    tipBox,
  ],
  animations: [tipAnimation],
})
