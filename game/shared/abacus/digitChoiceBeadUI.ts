import { layout } from '#stage'

/** Above the number, since the beads reach down to the edge. */
const verdict = {
  visible: false,
  x: 960,
  y: 200,
  anchorX: 0.5,
  anchorY: 0.5,
  fontSize: 60,
  color: '#000000',
  zOrder: 50,
} as const

/** A number, and beads to choose from. */
export const digitChoiceBeadUI = layout({
  type: 'View',
  props: { width: 1920, height: 1080 },
  child: [
    { type: 'Label', props: { text: '数珠互译（看数选珠）', visible: false } },
    {
      type: 'Text',
      props: {
        var: 'questionTextNode',
        left: 0,
        right: 0,
        y: 270,
        fontSize: 100,
        leading: 20,
        align: 'center',
        color: '#000000',
      },
    },
    { type: 'Sprite', props: { var: 'cardsNode', y: 470 } },
    { type: 'Sprite', props: { var: 'optionsNode', y: 470 } },
    {
      type: 'Text',
      props: { ...verdict, var: 'resultRightNode', text: '你真棒，答对了！', color: '#027c0c' },
    },
    { type: 'Text', props: { ...verdict, var: 'resultWrongNode', text: '真遗憾，答错了' } },
    {
      type: 'Button',
      props: {
        var: 'btnAgainNode',
        name: 'btnAgainNode',
        visible: false,
        x: 834,
        y: 50,
        width: 242,
        height: 73,
        skin: 'img/btn-primary.png',
        stateNum: 2,
        sizeGrid: '20,26,20,26',
        label: '再看一次',
        labelSize: 40,
        labelFont: 'SimHei',
        labelColors: '#823838,#fff,#fff,#823838',
      },
    },
  ],
})
