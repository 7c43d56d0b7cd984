/*
 * Builds the exam's frame from a view holder, a header, two step buttons and a rest screen, which
 * is exported for the synchronised stage as well. The holder comes first, so the header and
 * buttons lie over any view put into it. The rest screen covers those in turn, but the waiting
 * text, score and question count follow it and stay on top. The holder is raised by viewLift and
 * ends at 1078; sheetOf in dormantNodes.ts writes the matching -2 out by hand, so the two must
 * change together.
 */
import { layout } from '#stage'

const screen = { width: 1920, height: 1080 } as const
/** The views lie so much above the stage's edge; their grounds reach further down by it. */
export const viewLift = 2
const white = { font: 'SimHei', color: '#ffffff' } as const
/**
 * Spread before a node's own props, so a label can still replace an entry, as teamRank does with
 * its colour.
 */
const headLine = { ...white, fontSize: 38, align: 'center' } as const
/** For what also stands before snow or sky. */
const outlined = { stroke: 5, strokeColor: '#24344E' } as const
/**
 * Wrapping is off because these labels have no width and grow to the right. From x 1508 the score
 * has 214 pixels before quesTips at 1722: three wide characters take 105, which leaves room for
 * about six digits.
 */
const teamLine = { ...white, fontSize: 35, bold: true, align: 'center', wordWrap: false } as const

/**
 * Both buttons start hidden and add their own var, left and label. With a width of 232, the first
 * reaches from 50 to 282 and the second starts at 320, so a wider button would soon meet its
 * neighbour.
 */
const stepButton = {
  visible: false,
  bottom: 30,
  width: 232,
  height: 72,
  skin: 'img/btn-primary.png',
  stateNum: 2,
  sizeGrid: '20,26,20,26',
  labelSize: 40,
  labelColors: '#823838,#fff,#fff,#823838',
} as const

/**
 * Place counts from 1, so the first heart sits at x 0 and the tenth at 720. The type parameter
 * keeps the number literal, which gives each heart a var type of its own, such as love_3.
 */
const heart = <Place extends number>(place: Place) =>
  ({
    type: 'Image',
    props: { var: `love_${place}`, name: `love_${place}`, x: 80 * (place - 1), y: 0, skin: 'img/love_1.png' },
  }) as const

/**
 * The box is shifted by -3, and all places inside shift with it, the progress bar's too. The
 * hearts' step of 80 shrinks to 64 on the screen through the scale of 0.8, so the tenth begins 576
 * pixels after the first. The team, player and tip labels stay hidden until they have something to
 * show.
 */
const header = {
  type: 'Box',
  props: { var: 'headBox', x: -3, y: 0, ...screen },
  child: [
    {
      type: 'ProgressBar',
      props: {
        var: 'progressNode',
        left: 0,
        right: 0,
        y: 0,
        height: 20,
        skin: 'img/progress.png',
        sizeGrid: '2,2,2,2',
        value: 0,
      },
    },
    {
      type: 'Label',
      props: { ...headLine, ...outlined, var: 'modeNameNode', x: 130, y: 50, text: '看心算' },
    },
    {
      type: 'Box',
      props: { var: 'loveBox', x: 687, y: 48, scaleX: 0.8, scaleY: 0.8 },
      child: [
        heart(1),
        heart(2),
        heart(3),
        heart(4),
        heart(5),
        heart(6),
        heart(7),
        heart(8),
        heart(9),
        heart(10),
      ],
    },
    {
      type: 'Label',
      props: {
        ...headLine,
        var: 'teamRank',
        x: 125,
        y: 101,
        color: '#0080ff',
        text: '团队信息加载中...',
        visible: false,
      },
    },
    {
      type: 'Label',
      props: { ...headLine, var: 'playerInfo', x: 454, y: 99, width: 0, height: 0, visible: false },
    },
    { type: 'Label', props: { ...headLine, var: 'tipsMsg', x: 129, y: 155, text: '...', visible: false } },
    {
      type: 'Image',
      props: { var: 'timeNodeBG', x: 0, y: 0, width: 291, height: 122, skin: 'img/timer-bg.png' },
      child: [
        {
          type: 'Label',
          props: { var: 'timeNode', x: 94, y: 23, fontSize: 70, color: '#466B65', text: '99:99' },
        },
      ],
    },
  ],
} as const

/**
 * The grass panel starts with width 0 and clips its 1489-pixel picture, so widening the panel
 * uncovers the grass without stretching it. The sprite's anchor of 0.9 and 0.7 makes its x and y
 * refer to a point near its lower right, which matters when it is moved along the edge of the
 * grass.
 */
const land = {
  type: 'Image',
  props: { var: 'intermissionLand', x: 0, y: 0, skin: 'img/bar_land.png' },
  child: [
    {
      type: 'Panel',
      props: { var: 'intermissionGrass', x: -32, y: -35, width: 0, height: 106 },
      child: [
        { type: 'Image', props: { var: 'grass', width: 1489, height: 106, skin: 'img/bar_grass.png' } },
      ],
    },
    {
      type: 'Clip',
      props: {
        var: 'barSprite',
        skin: 'img/bar_sprite.png',
        clipY: 6,
        scaleX: 0.7,
        scaleY: 0.7,
        anchorX: 0.9,
        anchorY: 0.7,
      },
    },
    {
      type: 'Label',
      props: {
        ...white,
        var: 'intermissionText',
        x: 0,
        y: 200,
        width: 1450,
        height: 60,
        fontSize: 55,
        align: 'center',
        valign: 'middle',
        text: '比赛还有',
      },
    },
  ],
} as const

/** Between two parts, here and on the synchronised stage. */
export const restScreen = {
  type: 'Box',
  props: { var: 'intermissionBox', x: 0, y: 0 },
  child: [
    { type: 'Label', props: { var: 'bg', x: 0, y: 0 } },
    {
      type: 'Box',
      props: { var: 'intermissionLandBox', x: 340, y: 437, width: 1450, height: 205 },
      child: [land],
    },
  ],
} as const

/** The frame of the exam: the views, the header above them, and the screen of the rest between two parts. */
export const examUI = layout({
  type: 'View',
  props: { x: 0, ...screen },
  child: [
    { type: 'Box', props: { var: 'viewNode', x: 0, y: -viewLift, ...screen, mouseThrough: true } },
    header,
    { type: 'Button', props: { ...stepButton, var: 'btnPrevNode', left: 50, label: '上一题' } },
    { type: 'Button', props: { ...stepButton, var: 'btnNextNode', left: 320, label: '下一题' } },
    restScreen,
    { type: 'Label', props: { ...white, var: 'waitTips', text: 'label' } },
    { type: 'Label', props: { ...teamLine, var: 'totalScore', x: 1508, y: 20, text: '总分：0' } },
    { type: 'Label', props: { ...teamLine, var: 'quesTips', x: 1722, y: 20, text: '1 / 15' } },
  ],
})
