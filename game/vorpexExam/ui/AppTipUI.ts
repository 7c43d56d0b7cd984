import { layout } from '#stage'

/** A toast, in the look of a success. */
export const AppTipUI = layout({
  type: 'Dialog',
  child: [
    {
      type: 'Label',
      props: {
        var: 'tipLabel',
        width: 614,
        wordWrap: true,
        padding: '20,45,0,60',
        text: '这是一条提示这是一条提示这是一条提示',
        font: 'SimHei',
        fontSize: 30,
        color: '#67c23a',
        bgColor: '#f0f9eb',
        borderColor: '#e1f3d8',
        align: 'left',
        valign: 'middle',
      },
      child: [
        {
          type: 'Image',
          props: { var: 'icon', skin: 'img/icon_success.png', left: 20, centerY: 0, width: 29, height: 28 },
        },
        {
          type: 'Button',
          props: {
            var: 'closeBtn',
            label: '×',
            right: 0,
            centerY: 0,
            width: 55,
            height: 55,
            labelSize: 50,
            labelColors: '#c4c5cc,#9095a4,#9095a4',
          },
        },
      ],
    },
  ],
})
