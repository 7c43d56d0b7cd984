/*
 * Describes three small displays that other code fills: a clock, a row of hearts and a full-screen
 * answer. The hearts are 39 wide at a pitch of 41 and start hidden. The answer panel takes mouse
 * input over its whole area and covers what lies below with a dark ground. Its questionNode and
 * beadNode share y 281, so one stands in for the other; the beads start hidden.
 */
import { layout } from '#stage'

/**
 * The clock's three labels meet without gaps: minutes from -40 to 40, the colon from 40 to 49,
 * seconds from 49 to 89, the width of timerBox. Minutes are wider and aligned right, so a longer
 * number grows to the left and the colon stays put. Widths given after the spread replace the 40
 * here.
 */
const digits = {
  width: 40,
  height: 34,
  font: 'SimHei',
  fontSize: 30,
  bold: true,
  color: '#000000',
  valign: 'middle',
} as const

/** The round's clock: minutes and seconds on a small plate. */
export const clockUI = layout({
  type: 'Dialog',
  props: { width: 100, height: 58 },
  child: [
    { type: 'Image', props: { var: 'bg', skin: 'img/clock.png', width: 100, height: 58 } },
    {
      type: 'Box',
      props: { var: 'timerBox', width: 89, height: 34, anchorX: 0.5, anchorY: 0.5, x: 50, y: 32 },
      child: [
        { type: 'Label', props: { ...digits, var: 'minute', x: -40, width: 80, align: 'right', text: '10' } },
        { type: 'Label', props: { ...digits, x: 40, width: 9, align: 'center', text: ':' } },
        { type: 'Label', props: { ...digits, var: 'second', x: 49, text: '00' } },
      ],
    },
  ],
})

/** The lives. Its hearts only show the design: the widget makes as many as it needs. */
export const heartsUI = layout({
  type: 'Dialog',
  props: { width: 200, height: 35 },
  child: [0, 1, 2, 3, 4].map(
    i =>
      ({
        type: 'Image',
        props: { skin: 'img/heart/red_heart.png', x: 41 * i, width: 39, height: 35, visible: false },
      }) as const,
  ),
})

/** Shows an answer to the whole class. */
export const answerPanelUI = layout({
  type: 'View',
  props: { width: 1920, height: 1080, mouseEnabled: true },
  child: [
    { type: 'Label', props: { var: 'norvelbg', bgColor: '#0a1f34', left: 0, right: 0, top: 0, bottom: 0 } },
    {
      type: 'Label',
      props: {
        var: 'answerTextLabel',
        top: 116,
        centerX: 0,
        font: 'SimHei',
        fontSize: 120,
        bold: true,
        color: '#14ff00',
        text: '答案',
      },
    },
    {
      type: 'Box',
      props: { var: 'questionNode', y: 281 },
      child: [
        {
          type: 'Text',
          props: {
            var: 'questionTextNode',
            fontSize: 300,
            color: '#ffffff',
            align: 'center',
            leading: 20,
            text: '123',
          },
        },
      ],
    },
    { type: 'Box', props: { var: 'beadNode', y: 281, visible: false } },
  ],
})
