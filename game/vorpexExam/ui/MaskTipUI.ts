import { layout } from '#stage'

/** A message in the middle of the darkened stage, with room for a picture above it. */
export const MaskTipUI = layout({
  type: 'View',
  child: [
    {
      type: 'Label',
      props: { left: 0, right: 0, top: 0, bottom: 0, bgColor: '#000000', alpha: 0.85 },
    },
    {
      type: 'Image',
      props: { var: 'icon', visible: false, centerX: 0, centerY: -130, width: 100, height: 90 },
    },
    {
      type: 'Label',
      props: {
        var: 'titleLabel',
        left: 40,
        right: 40,
        centerY: -30,
        font: 'SimHei',
        fontSize: 72,
        bold: true,
        color: '#FFFFFF',
        align: 'center',
      },
    },
    {
      type: 'Label',
      props: {
        var: 'subtitleLabel',
        left: 40,
        right: 40,
        centerY: 60,
        font: 'SimHei',
        fontSize: 40,
        color: '#FFFFFF',
        align: 'center',
        wordWrap: true,
      },
    },
  ],
})
