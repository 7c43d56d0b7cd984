/*
 * Describes a 1920 by 1080 overlay as nested plain objects and hands the finished tree to layout,
 * with the props that several parts share kept in the constants above it. The root sets
 * mouseThrough, so a click on an empty spot can reach the board beneath. Children listed later lie
 * over earlier ones unless zOrder says otherwise, which is why a shade comes first in its panel.
 * Many parts start with visible false and have to be shown by the code that drives the duel. The
 * keypad is passed as a class, so its module must have run before this tree is built.
 */
import { layout } from '#stage'
import { GameKeyBoardUI } from './keypads.ts'

/**
 * Serves the castle folder alone; skins from other folders are written out in full below.
 */
const picture = (name: string) => `img/game/castle/${name}.png`
/**
 * With y 4 and a 23 pixel font the text stays above the trough, which starts at y 34. The stroke
 * keeps white letters readable on a light ground.
 */
const caption = {
  y: 4,
  width: 335,
  fontSize: 23,
  color: '#ffffff',
  stroke: 3,
  strokeColor: '#000000',
} as const

/** Its pictures are set when it is filled: they are on the castle's sheet, which a relay race doesn't load. */
const portrait = (x: number) =>
  ({
    type: 'Image',
    props: { name: 'avatarBox', x, width: 88, height: 88 },
    child: [{ type: 'Image', props: { name: 'avatar', x: 8, y: 8, width: 72, height: 72 } }],
  }) as const

/**
 * Shared by both health boxes. At scale 0.8 the 435 by 101 box covers 348 by 80.8 on screen, so
 * positions inside it are in unscaled pixels. The zOrder lifts it above siblings that set none.
 */
const bloodBox = {
  zOrder: 1,
  top: 20,
  width: 435,
  height: 101,
  scaleX: 0.8,
  scaleY: 0.8,
  visible: false,
} as const
/**
 * Drawn before the blood and a little larger, so it shows as a rim: 357 by 51 around 350 by 42.
 */
const trough = { skin: picture('wall-blood_bar'), y: 34, width: 357, height: 51 } as const
/**
 * Both sides share the name 'blood', while the var differs, so the bar can be found by name within
 * either box.
 */
const blood = { name: 'blood', skin: picture('wall-blood'), y: 38, width: 350, height: 42 } as const

/**
 * The portrait comes after the bars because it overlaps them: it covers x 0 to 88 and the trough
 * starts at 78. Inner parts carry a name instead of a var since the enemy's box uses the same
 * names; look them up inside their own box.
 */
const userBloodBox = {
  type: 'Box',
  props: { var: 'userBloodBox', ...bloodBox, left: 30 },
  child: [
    { type: 'Image', props: { ...trough, x: 78 } },
    { type: 'Image', props: { var: 'userBlood', ...blood, x: 81 } },
    portrait(0),
    { type: 'Label', props: { name: 'nameLabel', ...caption, x: 95, text: '城墙' } },
    { type: 'Label', props: { name: 'hpLabel', ...caption, x: 95, align: 'right', text: 'HP:0/100' } },
  ],
} as const

/**
 * Mirrors the user's box. A scaleX of -1 flips a bar around its own x, so the trough at 357 covers
 * 0 to 357 and the blood at 354 covers 4 to 354. The bars therefore start beside the portrait at
 * 347 and run left. Captions mirror too: 5 pixels are free at the left here, and 435 - 95 - 335 =
 * 5 at the right there.
 */
const enemyBloodBox = {
  type: 'Box',
  props: { var: 'enemyBloodBox', ...bloodBox, right: 35 },
  child: [
    { type: 'Image', props: { ...trough, x: 357, scaleX: -1 } },
    { type: 'Image', props: { var: 'enemyBlood', ...blood, x: 354, scaleX: -1 } },
    portrait(347),
    { type: 'Label', props: { name: 'hpLabel', ...caption, x: 5, text: 'HP:0/100' } },
    { type: 'Label', props: { name: 'nameLabel', ...caption, x: 5, align: 'right', text: '绿色史莱姆' } },
  ],
} as const

/** The dark ground on which a question stands out from the game. */
const shade = {
  skin: 'img/bg-qlabel.png',
  sizeGrid: '30,30,30,30',
  alpha: 0.6,
  left: 0,
  right: 0,
  top: 0,
  bottom: 0,
} as const

/**
 * The height equals that of qLabelBox, so valign middle centres the text in the panel.
 */
const question = { height: 140, fontSize: 100, color: '#ffffff', valign: 'middle' } as const

/**
 * The sizeGrid keeps the borders unstretched, so one picture serves both sizes below. Since
 * visible is false here, reloadAudiosNode stays hidden even after loadingNode is shown and needs
 * showing by itself. btnConfirmNode doesn't use these props and starts visible.
 */
const button = {
  skin: 'img/btn-primary.png',
  stateNum: 2,
  sizeGrid: '20,26,20,26',
  visible: false,
  labelFont: 'SimHei',
  labelColors: '#823838,#823838,#ffffff',
} as const
/**
 * Leaves the position to the place of use.
 */
const small = { ...button, width: 242, height: 73, labelSize: 40 } as const
/**
 * The fixed right edge puts both division buttons in one column: 608 + 130 = 738, then a gap of 58
 * before the next at 796.
 */
const large = { ...button, width: 325, height: 130, right: 174, labelSize: 60 } as const

/** The questions of a duel game, laid over its board. */
export const GameActionUI = layout({
  type: 'View',
  props: { width: 1920, height: 1080, mouseThrough: true },
  child: [
    {
      type: 'TextInput',
      props: {
        var: 'adminInput',
        width: 341,
        height: 83,
        top: 255,
        right: 21,
        visible: false,
        skin: 'template/keyboard/img/keyboard-input.png',
        editable: true,
        prompt: '输入指令',
        fontSize: 30,
        color: '#000000',
        align: 'center',
        valign: 'middle',
      },
    },
    userBloodBox,
    enemyBloodBox,
    {
      type: 'Panel',
      props: { var: 'qLabelBox', x: 217, y: 104, width: 1486, height: 140, cacheAs: 'bitmap' },
      child: [
        { type: 'Image', props: { var: 'qImg', ...shade } },
        { type: 'Label', props: { var: 'qLabel', ...question, padding: '0,20,0,20' } },
        {
          type: 'Label',
          props: {
            var: 'noteNode',
            ...question,
            width: 773,
            centerX: 0,
            align: 'center',
            visible: false,
            text: '请听题',
          },
        },
      ],
    },
    {
      type: GameKeyBoardUI,
      props: {
        var: 'keyboardNode',
        right: 0,
        bottom: 0,
        scaleX: 0.9,
        scaleY: 0.9,
        visible: false,
        cacheAs: 'bitmap',
      },
    },
    {
      type: 'Panel',
      props: { var: 'qAbacusBox', x: 569, y: 26, width: 788, height: 320, visible: false },
      child: [{ type: 'Image', props: shade }],
    },
    { type: 'Button', props: { var: 'divisible', ...large, y: 608, label: '够除' } },
    { type: 'Button', props: { var: 'indivisible', ...large, y: 796, label: '不够除' } },
    {
      type: 'Panel',
      props: { var: 'abacusBox', y: 519, right: 436, width: 1037, height: 541, visible: false },
      child: [{ type: 'Image', props: shade }],
    },
    {
      type: 'Button',
      props: {
        var: 'btnConfirmNode',
        skin: 'img/game/common/btn_check.png',
        width: 350,
        height: 100,
        right: 30,
        bottom: 30,
        label: '检 查',
        labelSize: 55,
        labelBold: true,
        labelColors: '#ffffff',
      },
    },
    { type: 'Button', props: { var: 'btnAgainNode', ...small, left: 1241, top: 424, label: '再听一次' } },
    {
      type: 'Panel',
      props: { var: 'loadingNode', left: 0, right: 0, top: 0, bottom: 0, visible: false, mouseThrough: true },
      child: [
        {
          type: 'Label',
          props: { text: '题目加载中', fontSize: 100, color: '#000000', centerX: 0, top: 380 },
        },
        {
          type: 'Button',
          props: { var: 'reloadAudiosNode', ...small, centerX: 0, y: 525, label: '重新加载' },
        },
      ],
    },
    { type: 'Image', props: { var: 'vertical', skin: 'img/game/common/vertical.png' } },
  ],
})
