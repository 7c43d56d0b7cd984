import { layout } from '#stage'

const words = { font: 'SimHei', align: 'center' } as const

/** A message in the middle of the darkened stage, with room for a picture above it. */
export const MaskTipUI = layout({
  type: 'View',
  child: [
    {
      type: 'Label',
      props: { var: 'shade', left: 0, right: 0, top: 0, bottom: 0, bgColor: '#000000', alpha: 0.6 },
    },
    {
      type: 'Box',
      // A point: its children stand around it.
      props: { centerX: 0, centerY: 0, width: 1, height: 1 },
      child: [
        { type: 'Image', props: { var: 'icon', visible: false, x: -25, y: -90, width: 50, height: 45 } },
        { type: 'Label', props: { ...words, var: 'titleLabel', y: -40, fontSize: 36, bold: true } },
        {
          type: 'Label',
          props: { ...words, var: 'subtitleLabel', x: -250, y: 10, width: 500, fontSize: 20, wordWrap: true },
        },
      ],
    },
  ],
})
