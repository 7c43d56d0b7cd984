/*
 * Lays out the castle game as a scene with panels over it: the choice of a role, its countdown, a
 * notice in the middle and the teacher's toggles. The children are drawn in order, so the scene
 * must stay first. The view is 3000 wide, but the role choice, the countdown and the notice are
 * 1920 wide, and these three start hidden.
 */
import { layout } from '#stage'
import { castleScene } from './castleScene.ts'
import { teacherToggles } from './toggles.ts'

/**
 * Without left and right, for labels that set their own place. The notice's first line uses it
 * with centerX 25: its heart hangs 50 to the left of the text, so moving the text by half of that
 * centres the pair.
 */
const white = { color: '#ffffff', align: 'center' } as const
/**
 * Stretches a label over its parent's width so that the text stands in the middle. It gives only
 * the outline's colour; each label must add its own stroke width.
 */
const outlined = { ...white, left: 0, right: 0, strokeColor: '#000000' } as const

/**
 * One role to choose. Cards are 251 wide and 300 apart, so the fourth ends at 900 + 251 = 1151,
 * the width of their container. The avatar has no skin and the text is empty until they are filled
 * in. Both have a name but no var, since the same names occur in all four cards and must be looked
 * up within one card.
 */
const card = <Name extends string>(name: Name, x: number) =>
  ({
    type: 'Button',
    props: { var: name, x, width: 251, height: 146, skin: 'img/game/castle/choose.png', stateNum: 2 },
    child: [
      { type: 'Image', props: { name: 'avatar', centerX: 0, centerY: 0 } },
      {
        type: 'Label',
        props: { name: 'text', ...outlined, y: 116, height: 40, valign: 'middle', fontSize: 36, stroke: 4 },
      },
    ],
  }) as const

/**
 * The description of a role, standing above the cards. Its anchor is its middle, so y -122 with
 * height 221 puts it from -232.5 to -11.5, just clear of the cards at 0. No x is set here; for the
 * same reason, the x that centres it over a card is that card's middle, such as 125.5 for the
 * first. It comes last in the container and so is drawn over the cards.
 */
const roleIntroBox = {
  type: 'Box',
  props: {
    var: 'roleIntroBox',
    y: -122,
    width: 329,
    height: 221,
    anchorX: 0.5,
    anchorY: 0.5,
    visible: false,
  },
  child: [
    { type: 'Image', props: { skin: 'img/game/castle/row3.png', y: 125, centerX: 0 } },
    { type: 'Image', props: { skin: 'img/prompt_2.png', width: 329, height: 212 } },
    {
      type: 'Label',
      props: { name: 'introTitle', ...white, x: 12, y: 10, width: 304, height: 31, fontSize: 25, bold: true },
    },
    {
      type: 'Label',
      props: {
        name: 'introBox',
        x: 11,
        y: 56,
        width: 308,
        height: 96,
        fontSize: 20,
        color: '#000000',
        wordWrap: true,
        leading: 5,
      },
    },
    {
      type: 'Button',
      props: {
        var: 'roleChooseConfirmBtn',
        x: 109,
        y: 153,
        width: 111,
        height: 50,
        skin: 'img/btn-type.png',
        stateNum: 2,
        label: '选择',
        labelSize: 30,
        labelColors: '#ffffff',
      },
    },
  ],
} as const

/**
 * It begins below the edge: with bottom -250 only the upper 154.5 of its 404.5 are inside the
 * view, and the bar starts at 175.5, so even when visible the bar shows only once the box is
 * raised. The space above the bar is for the description, whose top is at 232.5 - 232.5 = 0. There
 * mouseThrough lets touches pass to the scene, while the bar takes its own.
 */
const roleChooseBox = {
  type: 'Box',
  props: {
    var: 'roleChooseBox',
    width: 1920,
    height: 404.5,
    bottom: -250,
    visible: false,
    mouseThrough: true,
  },
  child: [
    {
      type: 'Image',
      props: {
        name: 'bg',
        skin: 'img/bg9-btn.png',
        sizeGrid: '16,34,24,33',
        y: 175.5,
        height: 229,
        left: 0,
        right: 0,
        mouseEnabled: true,
      },
      child: [{ type: 'Label', props: { ...outlined, y: 12, text: '选择职业', fontSize: 36 } }],
    },
    {
      type: 'Box',
      props: { var: 'roleChooseContainer', y: 232.5, width: 1151, height: 146, centerX: 0 },
      child: [
        card('roleChoose1', 0),
        card('roleChoose2', 300),
        card('roleChoose3', 600),
        card('roleChoose4', 900),
        roleIntroBox,
      ],
    },
  ],
} as const

/** The board of the castle game: the scene, and what stands still over it. */
export const CastleUI = layout({
  type: 'View',
  props: { width: 3000, height: 1080 },
  child: [
    castleScene,
    roleChooseBox,
    {
      type: 'Box',
      props: { var: 'roleSelectTimeBox', y: 30, width: 1920, height: 168, visible: false },
      child: [
        { type: 'Label', props: { name: 'text', ...outlined, text: '选择角色', fontSize: 90, stroke: 5 } },
        { type: 'Label', props: { name: 'val', ...outlined, y: 100, text: '30', fontSize: 90, stroke: 5 } },
      ],
    },
    {
      type: 'Box',
      props: { var: 'centerTipBox', y: 472, width: 1920, height: 168, visible: false },
      child: [
        {
          type: 'Label',
          props: {
            name: 'text',
            ...white,
            centerX: 25,
            text: '生命值耗尽',
            fontSize: 36,
            stroke: 4,
            strokeColor: '#000000',
          },
          child: [
            {
              type: 'Image',
              props: { skin: 'img/heart/grey_heart.png', x: -50, y: 2, width: 40, height: 36 },
            },
          ],
        },
        {
          type: 'Label',
          props: {
            name: 'val',
            ...outlined,
            y: 50,
            text: '您已无法继续答题，请等待其他用户作答结束',
            fontSize: 22,
            stroke: 3,
          },
        },
      ],
    },
    teacherToggles,
  ],
})
