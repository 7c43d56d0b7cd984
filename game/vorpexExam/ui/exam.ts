/*
 * Lays out the fixed frame around a question: grounds, clock, score, title and the row of buttons,
 * with viewNode as the empty place for the question itself. Depth is set by zOrder more than by
 * order: the grounds lie at -2, the answer button at 2, the loading tip at 5 and the step buttons
 * at 21. Most parts start hidden, and the code that runs the exam shows the ones its mode needs.
 * The pk progress box is designed 1000 wide and scaled to 600.
 */
import { layout } from '#stage'

/**
 * Shared by the four buttons that move between questions. They are 242 wide at a pitch of 262
 * (left 430, 692, 954, 1216), so 20 pixels lie between neighbours; a new width needs new left
 * values.
 */
const stepButton = {
  visible: false,
  bottom: 40,
  width: 242,
  height: 73,
  skin: 'img/btn-primary.png',
  stateNum: 2,
  sizeGrid: '20,26,20,26',
  labelSize: 38,
  labelFont: 'SimHei',
  labelColors: '#823838,#823838,#ffffff',
  // Also above a message that the question can't be shown.
  zOrder: 21,
} as const

/**
 * The extra height makes room for a label of two lines; as the bottom stays at 40, the button
 * grows upwards. It starts both hidden and disabled, so showing it is not enough to make it
 * usable.
 */
const forcingButton = { ...stepButton, height: 110, disabled: true } as const
/**
 * Gives the texts of the frame one look. Where another colour is needed, it must come after the
 * spread, as in count.
 */
const titleStyle = { font: 'SimHei', fontSize: 38, color: '#614b4a' } as const
/**
 * Zero on all four sides stretches a ground over the whole view. Both grounds start hidden, so one
 * of them has to be chosen and shown.
 */
const whole = { left: 0, right: 0, top: 0, bottom: 0, visible: false } as const
/**
 * Centred in the 48 pixel box: 2 + 44 + 2.
 */
const mark = { y: 2, width: 44, height: 44 } as const
/**
 * A count stands 52 to the right of its mark's left edge, so 8 pixels after it: 0 and 52, then 130
 * and 182. The white colour replaces the brown of titleStyle because it comes later.
 */
const count = { ...titleStyle, y: 4, text: '0', color: '#ffffff' } as const

/** The frame of the exam: the questions' views with the title above them. */
export const examUI = layout({
  type: 'View',
  props: { width: 1920, height: 1080 },
  child: [
    { type: 'Image', props: { var: 'bgImage', ...whole, skin: 'img/bg_mind.png', zOrder: -2 } },
    { type: 'Label', props: { var: 'norvelbg', ...whole, bgColor: '#0a1f34', zOrder: -2 } },
    { type: 'Box', props: { var: 'viewNode', width: 1920, height: 1080, mouseThrough: true } },
    { type: 'Label', props: { var: 'timeNode', right: 40, top: 58, ...titleStyle } },
    { type: 'Label', props: { var: 'timeNode2', visible: false, ...titleStyle } },
    {
      type: 'Box',
      props: { var: 'answerStatusBox', visible: false, right: 20, top: 50, width: 250, height: 48 },
      child: [
        { type: 'Image', props: { ...mark, skin: 'img/true.png' } },
        { type: 'Label', props: { ...count, var: 'rightCount', x: 52 } },
        { type: 'Image', props: { ...mark, skin: 'img/false.png', x: 130 } },
        { type: 'Label', props: { ...count, var: 'wrongCount', x: 182 } },
      ],
    },
    { type: 'Label', props: { var: 'modeNameNode', left: 130, top: 50, text: ' ', ...titleStyle } },
    { type: 'Button', props: { ...stepButton, var: 'btnPrevNode', left: 430, label: '上一题' } },
    { type: 'Button', props: { ...stepButton, var: 'btnNextNode', left: 692, label: '下一题' } },
    {
      type: 'Button',
      props: {
        var: 'btnAnswerNode',
        visible: false,
        left: 130,
        bottom: 40,
        width: 242,
        height: 73,
        zOrder: 2,
        skin: 'img/btn-answer.png',
        stateNum: 1,
        label: '查看答案',
        labelSize: 38,
        labelFont: 'SimHei',
        labelColors: '#614b4a',
      },
    },
    {
      type: 'Button',
      props: { ...forcingButton, var: 'btnNextNodeRight', left: 954, label: '答对后进入\n下一题' },
    },
    {
      type: 'Button',
      props: { ...forcingButton, var: 'btnNextNodeWrong', left: 1216, label: '答错后进入\n下一题' },
    },
    {
      type: 'Label',
      props: {
        var: 'loadingTip01',
        ...titleStyle,
        visible: false,
        centerX: 0,
        bottom: 60,
        zOrder: 5,
        text: '正在智能匹配合适的题目',
      },
    },
    {
      type: 'Box',
      props: {
        var: 'pkProgressBox',
        visible: false,
        centerX: 0,
        top: 30,
        width: 1000,
        height: 60,
        scaleX: 0.6,
        scaleY: 0.6,
      },
      child: [
        {
          type: 'Label',
          props: { ...titleStyle, var: 'time', width: 200, height: 60, valign: 'middle', text: '剩余时间' },
        },
        {
          type: 'ProgressBar',
          props: {
            var: 'pkProgressBar',
            x: 210,
            y: 10,
            width: 790,
            height: 40,
            skin: 'img/progress_time.png',
          },
        },
      ],
    },
  ],
})
