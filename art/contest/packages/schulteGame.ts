/*
 * Describes the honeycomb game's windows as data: the cell, the box with its rolling tip, the
 * answer keypad, the result, the question before leaving and the main view that holds them.
 * Controllers are lists of pages, each saying which properties its children take, and the page's
 * index is its meaning. Transitions move children by key frames. Both address children by the
 * names given in `child`, and the views find each other through the names in the export at the
 * end.
 */
import type { ComponentData, PackageFile } from '../../../stage/packages/format.ts'
import { range } from '../../draw/svg.ts'
import { button, centred, framed, image, ink, keys, nested, scale, text } from './parts.ts'

const skin = (name: string): string => `fui/schulteGame/${name}.png`
/**
 * `item` must be a key of the exported table below.
 */
const own = (name: string, item: string, props = {}) => nested(name, 'schulteGame', item, props)
const panel = (name: string, width: number, height: number) =>
  image(name, skin('panel'), { ...framed, width, height })
/**
 * The plain key is pale, so its label is dark; the other looks keep the white label of `button`.
 */
const wideButton = (name: string, look: string, label: string, x: number, y: number) =>
  button(name, skin(look), label, {
    sizeGrid: '40,40,50,40',
    x,
    y,
    width: 240,
    height: 110,
    ...(look === 'key' && { labelColors: ink }),
  })
/**
 * `x` must be the place where the node rests, since the move starts and ends there. For 173 it
 * runs 173, 151, 195, 161, 173.
 */
const shake = (x: number) => ({ x: keys({ 0: x, 1: x - 22, 3: x + 22, 5: x - 12, 7: x }) })

/**
 * Half of the cell's 346 by 300, with the anchor in the middle, so that the cell grows and shrinks
 * about its centre.
 */
const cellMiddle = { ...centred, x: 173, y: 150 }
/**
 * Picture and number get the same moves; moving one alone would pull the number off its cell.
 */
const both = <Moves>(moves: Moves) => ({ box: moves, info: moves })
/**
 * The page number doubles as the number in the picture's name.
 */
const cellLook = (page: number, color: string) => ({ box: { skin: skin(`cell-${page}`) }, info: { color } })

/**
 * A right answer leaves the cell at 0.86 of its size, and `NormalEffect` brings back size and
 * place for the next use. It doesn't change the look, which belongs to the `status` pages.
 */
const BeeBox: ComponentData = {
  type: 'View',
  props: { width: 346, height: 300 },
  child: [
    image('box', skin('cell-0'), cellMiddle),
    text('info', '', { ...cellMiddle, width: 300, height: 170, font: 'Arial', fontSize: 132, bold: true }),
  ],
  controllers: { color: [{}], status: [cellLook(0, ink), cellLook(1, '#cdbb94'), cellLook(2, '#ffffff')] },
  transitions: {
    RightEffect: { sound: 'fui/schulteGame_mm4l87.mp3', moves: both(scale({ 0: 1.05, 2: 1.18, 7: 0.86 })) },
    WrongEffect: { sound: 'fui/schulteGame_mm4l88.mp3', moves: both(shake(173)) },
    NormalEffect: { moves: both({ ...scale({ 0: 1 }), x: keys({ 0: 173 }) }) },
  },
}

/**
 * Shared by the plate and its words so that they vanish together: opaque up to frame 22, gone at
 * frame 29.
 */
const tipFade = { alpha: keys({ 0: 1, 22: 1, 29: 0 }) }

/**
 * The tip picture of 1200 by 100, scaled by 1.3 and 1.6, comes to the 1560 by 160 of the text
 * above it.
 */
const BoxWindow: ComponentData = {
  type: 'View',
  child: [
    own('centerBox', 'EmptyBox'),
    image('tipBg', skin('tip'), { ...centred, y: 380, scaleX: 1.3, scaleY: 1.6 }),
    text('gameRollTip', '', { ...centred, y: 380, width: 1560, height: 160, fontSize: 84, color: '#ffffff' }),
  ],
  transitions: { tipAni: { moves: { tipBg: tipFade, gameRollTip: tipFade } } },
}

/** The keypad row by row: the end of each key's name, and its label. */
const keyRows = [
  { 7: '7', 8: '8', 9: '9', del: '删除' },
  { 4: '4', 5: '5', 6: '6', clear: '清空' },
  { 1: '1', 2: '2', 3: '3', again: '重来' },
  { 0: '0', 39: '-', dot: '.', ok: '确定' },
]
/**
 * Keys not listed here get the plain look and a dark label.
 */
const keyLooks: Record<string, string> = { del: 'key-del', clear: 'key-del', ok: 'key-ok' }

/**
 * Keys stand 170 apart, so the last column ends at 710 and leaves the same 40 as on the left.
 * Within a row, numeric names come first in ascending order, whatever order they are written in,
 * and the worded ones follow. The moves of the reply start and end at its resting place, x = 40
 * and y = 30; change them together.
 */
const AnswerBox: ComponentData = {
  type: 'View',
  props: { width: 750, height: 900 },
  child: [
    panel('boardBox', 750, 900),
    text('keyboardReplyNode', '', { x: 40, y: 30, width: 670, height: 130, overflow: 'hidden' }),
    ...keyRows.flatMap((row, y) =>
      Object.entries(row).map(([name, label], x) =>
        button(`num_${name}`, skin(keyLooks[name] ?? 'key'), label, {
          x: 40 + x * 170,
          y: 180 + y * 170,
          labelSize: label.length > 1 ? 50 : 84,
          ...(!keyLooks[name] && { labelColors: ink }),
        }),
      ),
    ),
    image('tipPng', skin('star'), { ...centred, x: 680, y: 95, alpha: 0 }),
  ],
  controllers: { status: [ink, '#2c8f46', '#d23c38'].map(color => ({ keyboardReplyNode: { color } })) },
  transitions: {
    win: { moves: { keyboardReplyNode: { y: keys({ 0: 30, 4: 5, 10: 30 }) } } },
    lose: { moves: { keyboardReplyNode: shake(40) } },
    tip: { moves: { tipPng: { alpha: keys({ 0: 1, 9: 1, 12: 0 }), rotation: keys({ 0: 0, 12: 144 }) } } },
    hideTip: { moves: { tipPng: { alpha: keys({ 0: 0 }) } } },
  },
}

/**
 * One window for both outcomes, with `cWin` choosing the title: 0 for lost, 1 for won. Page n of
 * `stars` lights the first n stars, so page 2 leaves the third at 0.25. The buttons are outside
 * `centerBox` and stay still while it grows.
 */
const GameLose: ComponentData = {
  type: 'View',
  props: { width: 900, height: 700 },
  child: [
    panel('bg', 900, 700),
    {
      type: 'Box',
      props: { var: 'centerBox', ...centred, x: 450, y: 270, width: 900, height: 460 },
      child: [
        text('title', '', { width: 900, height: 130, fontSize: 90, bold: true }),
        ...range(3).map(i => image(`star${i}`, skin('star'), { x: 270 + i * 130, y: 150 })),
        text('time', '', { y: 280, width: 900 }),
        text('rightNum', '', { y: 370, width: 450 }),
        text('wrongNum', '', { x: 450, y: 370, width: 450 }),
      ],
    },
    wideButton('btnReplay', 'key-ok', '再来一次', 60, 530),
    wideButton('btnShare', 'key', '分享', 330, 530),
    wideButton('btnExit', 'key-del', '退出', 600, 530),
  ],
  controllers: {
    stars: range(4).map(won =>
      Object.fromEntries(range(3).map(i => [`star${i}`, { alpha: i < won ? 1 : 0.25 }])),
    ),
    cWin: [{ title: { text: '再接再厉' } }, { title: { text: '挑战成功' } }],
  },
  transitions: { loseAni: { moves: { centerBox: scale({ 0: 0.4, 12: 1 }, 'backOut') } } },
}

/**
 * The close picture has a single state, hence `stateNum: 1`. It stands out 20 beyond the top and
 * right edges.
 */
const AlertView: ComponentData = {
  type: 'View',
  props: { width: 800, height: 500 },
  child: [
    panel('bg', 800, 500),
    text('title', '要离开游戏吗？', { y: 130, width: 800, fontSize: 72, bold: true }),
    wideButton('btnCancel', 'key', '取消', 120, 320),
    wideButton('btnOK', 'key-ok', '确定', 440, 320),
    button('btnClose', skin('close'), '', { stateNum: 1, x: 720, y: -20 }),
  ],
}

/**
 * Every page sets all four children, so nothing stays open from the page before. The mask goes
 * with the result panel, and any change of page puts the leaving question away.
 */
const statusPage = (answerBox: boolean, losePanel: boolean) => ({
  answerBox: { visible: answerBox },
  losePanel: { visible: losePanel },
  maskPanel: { visible: losePanel },
  alertView: { visible: false },
})

/**
 * Later children lie on top: the mask covers the ground, hearts and bar, while the windows and the
 * button after it stay above. The right-or-wrong mark is up there too, and has its mouse turned
 * off so that it doesn't catch clicks. Pages of `cStatus` are 0 for play, 1 for the keypad and 2
 * for the result; `cTips` has 0 for smallest first and 1 for largest first.
 */
const GameView: ComponentData = {
  type: 'View',
  props: { width: 1920, height: 1080 },
  child: [
    // The exam shows the game 2 above the stage, and its ground reaches the lower edge.
    image('bg', skin('ground'), { centerX: 0, top: 0, height: 1082 }),
    {
      type: 'Box',
      props: { var: 'loves', right: 300, y: 50 },
      child: range(3).map(i =>
        image(`love${i + 1}`, '', { runtime: 'IconLoader', x: i * 70, width: 61, height: 61 }),
      ),
    },
    text('indexNum', '', { color: '#ffffff' }),
    image('gameTipBg', skin('tip'), {
      centerX: 0,
      bottom: 16,
      sizeGrid: '0,50,0,50',
      width: 760,
      scaleX: 0.76,
      scaleY: 0.76,
    }),
    text('gameTip', '', { centerX: 0, bottom: 16, height: 76, fontSize: 46, bold: true, color: '#ffffff' }),
    {
      type: 'ProgressBar',
      props: {
        var: 'bar',
        runtime: 'PercentBar',
        skin: skin('bar'),
        sizeGrid: '0,12,0,12',
        ...centred,
        y: 28,
        width: 1920,
      },
    },
    {
      type: 'Box',
      props: { var: 'maskPanel', left: 0, right: 0, top: 0, bottom: 0, bgColor: '#000000', alpha: 0.5 },
    },
    own('answerBox', 'AnswerBox', centred),
    own('losePanel', 'GameLose', centred),
    own('alertView', 'AlertView', centred),
    nested('rightOrWrong', 'common', 'RinghtOrWrongView', { centerX: 0, centerY: 0, mouseEnabled: false }),
    // Closing the window deals the honeycomb anew, and the corner above belongs to the way back.
    button('btnClose', skin('again'), '', { stateNum: 1, x: 24, y: 150, scaleX: 0.8, scaleY: 0.8 }),
  ],
  controllers: {
    cStatus: [statusPage(false, false), statusPage(true, false), statusPage(false, true)],
    cBar: [false, true].map(visible => ({ bar: { visible } })),
    cTips: ['从小到大依次点击', '从大到小依次点击'].map(words => ({ gameTip: { text: words } })),
  },
}

export const schulteGame: PackageFile['components'] = {
  AlertView,
  AnswerBox,
  BeeBox,
  BoxWindow,
  EmptyBox: { type: 'View', child: [image('bg', '')] },
  GameLose,
  GameView,
}
