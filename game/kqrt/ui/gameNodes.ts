/** Parts that the layouts of several games have. */

const tipId = 1

/** A banner across the view; the timeline `tipAnimation` shows it. */
export const tipBox = {
  type: 'Box',
  compId: tipId,
  props: {
    var: 'tipBox',
    x: 959,
    y: 52,
    width: 1920,
    height: 106,
    anchorX: 0.5,
    anchorY: 0.5,
    visible: false,
    mouseThrough: true,
  },
  child: [
    { type: 'Box', props: { left: 0, right: 0, height: 100, bgColor: '#000000', alpha: 0.6 } },
    {
      type: 'Label',
      props: {
        var: 'tip',
        centerX: 0,
        width: 1920,
        height: 106,
        text: '66666666666666',
        fontSize: 72,
        color: '#ffffff',
        align: 'center',
        valign: 'middle',
      },
    },
  ],
} as const

const keys = (values: Record<number, number>) =>
  Object.entries(values).map(([index, value]) => ({ index: Number(index), value, tween: true }))

/** Opens within a fifth of a second, stays until the second is full, and leaves upwards. */
export const tipAnimation = {
  name: 'ani1',
  frameRate: 24,
  action: 0,
  nodes: [
    {
      target: tipId,
      keyframes: {
        y: keys({ 0: 300, 24: 300, 30: -300 }),
        scaleX: keys({ 0: 0.5, 5: 1 }),
        alpha: keys({ 0: 0, 5: 1, 24: 0.9, 30: 0 }),
        visible: [
          { index: 0, value: true },
          { index: 30, value: false },
        ],
      },
    },
  ],
} as const

export const twoStateButton = <const Props extends object>(skin: string, props: Props) =>
  ({ type: 'Button', props: { skin, stateNum: 2, ...props } }) as const

/** The two lines of a result panel, which begin at this place: the time of this game, and the best one. */
export const timeLabels = (x: number, y: number, [time, best] = ['usetime', 'usetimeTop']) => {
  const look = {
    text: '00:00.000',
    font: 'SimHei',
    color: '#6b3f25',
    align: 'center',
    valign: 'middle',
  } as const
  return [
    {
      type: 'Label',
      props: { ...look, name: time, x: x + 110, y: y + 2, width: 311, height: 80, fontSize: 57 },
    },
    {
      type: 'Label',
      props: { ...look, name: best, x: x + 140, y: y + 108, width: 251, height: 75, fontSize: 50 },
    },
  ] as const
}

/** Hidden panels for a lost and a won game, from the pictures of a folder. */
export const resultPanels = (folder: string) =>
  [
    {
      type: 'Box',
      props: { var: 'losePop', x: 618, y: 11, visible: false },
      child: [
        { type: 'Image', props: { skin: `${folder}/lose_1.png`, width: 680, height: 1000 } },
        { type: 'Image', props: { skin: `${folder}/lose.png`, y: 80, width: 680, height: 900 } },
        ...timeLabels(110, 550),
        twoStateButton(`${folder}/btn_replay.png`, { name: 'replay', x: 225, y: 810 }),
      ],
    },
    {
      type: 'Box',
      props: { var: 'winPop', x: 440, y: 19, width: 1080, height: 1080, visible: false },
      child: [
        {
          type: 'Image',
          props: {
            var: 'winBg',
            skin: `${folder}/win_1.png`,
            x: 530,
            y: 530,
            width: 1500,
            height: 1500,
            anchorX: 0.5,
            anchorY: 0.5,
          },
        },
        { type: 'Image', props: { skin: `${folder}/win.png`, x: 80, y: 80, width: 900, height: 900 } },
        ...timeLabels(300, 520),
        twoStateButton(`${folder}/btn_next.png`, { name: 'nextLevel', x: 560, y: 790 }),
        twoStateButton(`${folder}/btn_back.png`, {
          name: 'back',
          x: 110,
          y: 110,
          scaleX: 0.8,
          scaleY: 0.8,
          visible: false,
        }),
        twoStateButton(`${folder}/btn_replay.png`, { name: 'replay', x: 270, y: 790 }),
      ],
    },
  ] as const
