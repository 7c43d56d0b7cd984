import { layout } from '#stage'

const stepButton = {
  ...{ visible: false, bottom: 40, width: 242, height: 73, skin: 'img/btn-primary.png', stateNum: 2 },
  ...{ sizeGrid: '20,26,20,26', labelSize: 38, labelFont: 'SimHei', labelColors: '#823838,#823838,#ffffff' },
  // Also above a message that the question can't be shown.
  zOrder: 21,
} as const

const titleStyle = { font: 'SimHei', fontSize: 38, color: '#614b4a' } as const

/** The frame of the exam: the questions' views with the title above them. */
export const examUI = layout({
  type: 'View',
  props: { width: 1920, height: 1080 },
  child: [
    { type: 'Box', props: { var: 'viewNode', width: 1920, height: 1080, mouseThrough: true } },
    {
      type: 'Button',
      props: {
        var: 'btnAnswerNode',
        visible: false,
        left: 130,
        bottom: 40,
        width: 242,
        height: 73,
        skin: 'img/btn-answer.png',
        stateNum: 1,
        label: '查看答案',
        labelSize: 38,
        labelFont: 'SimHei',
        labelColors: '#614b4a',
        zOrder: 2,
      },
    },
    { type: 'Button', props: { ...stepButton, var: 'btnPrevNode', left: 430, label: '上一题' } },
    { type: 'Button', props: { ...stepButton, var: 'btnNextNode', left: 692, label: '下一题' } },
    { type: 'Label', props: { var: 'modeNameNode', left: 130, top: 50, ...titleStyle } },
    { type: 'Label', props: { var: 'timeNode2', visible: false, ...titleStyle } },
  ],
})
