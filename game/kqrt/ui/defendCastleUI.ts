/*
 * Lays out a game board of 2000 by 1400 with a wall on the left, a road, a question panel, movable
 * pictures and a wide keypad. The figure and projectile builders make the moving parts, most of
 * which start hidden until game code shows them. The keypad is the last child and therefore lies
 * over the scene. Its keys are placed on a grid by column and row.
 */
import { darkLabels, key, replyField } from '#shared/keypad/nodes'
import { layout } from '#stage'
import { whiteSum } from './dormantNodes.ts'

const folder = 'ui/defend-castle'
/**
 * Shared by tvBox and the picture in it so that both keep one size; the height equals that of the
 * whole view.
 */
const wall = { width: 420, height: 1400 } as const

/**
 * The name is both the var and the animation's file name, so renaming a figure also changes what
 * is loaded: 'laugh' reads anis/defendCastle/laugh.ani.
 */
const figure = <Name extends string>(name: Name, x: number, y: number, scale = 1, visible = true) =>
  ({
    type: 'Animation',
    props: {
      var: name,
      source: `anis/defendCastle/${name}.ani`,
      x,
      y,
      scaleX: scale,
      scaleY: scale,
      visible,
    },
  }) as const

/**
 * Takes the picture apart from the name, since 'bullet' shows stone.png. It starts hidden, and its
 * place counts from the view, not from tvBox.
 */
const projectile = <Name extends string>(name: Name, picture: string, x: number, y: number, scale: number) =>
  ({
    type: 'Image',
    props: {
      var: name,
      skin: `${folder}/${picture}.png`,
      x,
      y,
      scaleX: scale,
      scaleY: scale,
      visible: false,
    },
  }) as const

/**
 * Both indexes start at 0 and both steps are 180 pixels: column 6 in row 1 gives x 1100 and y 340.
 */
const at = (column: number, row: number) => ({ x: 20 + 180 * column, y: 160 + 180 * row })
/**
 * The look stores its colour as labelColor while a key expects labelColors, hence the new name.
 */
const { labelColor: labelColors, edge } = darkLabels
const plain = (column: number, row: number) => ({ ...at(column, row), labelColors, ...edge })
const field = replyField(20, 28)

/**
 * Two rows of seven keys instead of a tall block, under the same keyboardNode name as the other
 * keypads. The field's own props are spread first so that the new width wins; 1562 at a scale of
 * 0.8 takes about 1250 of the 1280 pixels.
 */
const wideKeypad = {
  type: 'Box',
  props: { var: 'keyboardNode', width: 1280, height: 525 },
  child: [
    { ...field, props: { ...field.props, width: 1562, scaleX: 0.8, scaleY: 0.8, sizeGrid: '0,40,0,40' } },
    key('keyboardBtn1Node', '1', plain(0, 0)),
    key('keyboardBtn2Node', '2', plain(1, 0)),
    key('keyboardBtn3Node', '3', plain(2, 0)),
    key('keyboardBtn4Node', '4', plain(3, 0)),
    key('keyboardBtn5Node', '5', plain(4, 0)),
    key('keyboardBtnClearNode', '清空', plain(5, 0)),
    key('keyboardBtnDelNode', '删除', { ...at(6, 0), skin: darkLabels.del, sizeGrid: '50,0,50,0' }),
    key('keyboardBtn6Node', '6', plain(0, 1)),
    key('keyboardBtn7Node', '7', plain(1, 1)),
    key('keyboardBtn8Node', '8', plain(2, 1)),
    key('keyboardBtn9Node', '9', plain(3, 1)),
    key('keyboardBtn0Node', '0', plain(4, 1)),
    key('keyboardBtnDotNode', '.', plain(5, 1)),
    key('keyboardBtnOkNode', '确定', { ...at(6, 1), skin: darkLabels.ok, sizeGrid: '0,50,0,50' }),
  ],
} as const

/**
 * The figures normal, laugh and cry share one place and only the first starts visible, so a change
 * of mood has to hide one and show another. The boom and dead figures wait at 0, 0, so each needs
 * a position before it is shown.
 */
export const defendCastleUI = layout({
  type: 'View',
  props: { width: 2000, height: 1400 },
  child: [
    { type: 'Image', props: { var: 'bg1', skin: `${folder}/bg.jpg` } },
    { type: 'Image', props: { var: 'vertical', skin: `${folder}/vertical.png`, sizeGrid: '0,20,0,20' } },
    { type: 'Label', props: { var: 'verLabel', ...whiteSum, bold: true, align: 'right' } },
    { type: 'Image', props: { var: 'road', skin: `${folder}/road.png`, right: 0, height: 260 } },
    {
      type: 'Box',
      props: { var: 'tvBox', ...wall },
      child: [
        { type: 'Image', props: { var: 'wall', skin: `${folder}/wall.png`, ...wall } },
        figure('shoot', 20, 725),
        figure('wrong', 20, 725),
        figure('put', 42, 372),
        figure('error', 339, 374),
        figure('normal', 170, 520, 1.5),
        figure('laugh', 170, 520, 1.5, false),
        figure('cry', 170, 520, 1.5, false),
      ],
    },
    {
      type: 'Image',
      props: { var: 'qImg', skin: `${folder}/qlabel.png`, height: 130, sizeGrid: '0,70,0,70' },
    },
    {
      type: 'Panel',
      props: { var: 'qLabelBox' },
      child: [{ type: 'Label', props: { var: 'qLabel', ...whiteSum, height: 150 } }],
    },
    projectile('bullet', 'stone', 220, 190, 1.6),
    projectile('bomb', 'bomb', 210, 620, 2),
    figure('boom', 0, 0, 1.5, false),
    figure('greenDead', 0, 0, 1.7, false),
    figure('purpleDead', 0, 0, 1.7, false),
    wideKeypad,
  ],
})
