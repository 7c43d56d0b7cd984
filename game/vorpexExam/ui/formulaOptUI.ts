/*
 * Describes a choice question: a large question text, a band for the answers below it, and a
 * button to confirm. cardBox and answerBox take the same band at y 604, with answerBox on top, so
 * they are two ways to fill one place. The texts are empty until a question is loaded.
 */
import { layout } from '#stage'
import { hiddenTitle, marks, screen } from './questionNodes.ts'

/**
 * Left and right together set the width, so the three boxes follow the view's width.
 */
const box = { left: 60, right: 60, height: 350 } as const
/**
 * Named from answer_0 to answer_3. The layout gives just the row, 0 or 200, and no x, so the two
 * options of a row have to be set apart later.
 */
const option = (k: number, y: number) =>
  ({ type: 'Text', props: { name: `answer_${k}`, y, fontSize: 60 } }) as const

/** A question about the rules, and four answers. */
export const formulaOptUI = layout({
  type: 'View',
  props: screen,
  child: [
    hiddenTitle('口诀选择'),
    {
      type: 'Box',
      props: { ...box, var: 'questionBox', y: 185 },
      child: [{ type: 'Text', props: { var: 'quesText', name: 'quesText', y: 64, fontSize: 220 } }],
    },
    { type: 'Box', props: { ...box, var: 'cardBox', y: 604 } },
    {
      type: 'Box',
      props: { ...box, var: 'answerBox', y: 604 },
      child: [option(0, 0), option(1, 0), option(2, 200), option(3, 200)],
    },
    {
      type: 'Button',
      props: {
        var: 'btnConfirm',
        right: 277,
        y: 910,
        width: 228,
        height: 90,
        skin: 'img/btn_sure.png',
        stateNum: 1,
        label: '确定',
        labelSize: 48,
        labelFont: 'SimHei',
        labelBold: true,
        labelColors: '#ffffff',
      },
    },
    { type: 'Label', props: { var: 'tisText', text: '(不定项选择题)', y: 1025, fontSize: 30 } },
    ...marks,
  ],
})
