import { layout } from '#stage'

/** A text over the whole, darkened stage; nothing below it can be touched. */
export const LoadingBoxUI = layout({
  type: 'View',
  props: { width: 2000, height: 1400 },
  child: [
    {
      type: 'Box',
      props: { var: 'mainBox', name: 'mainBox', width: 2000, height: 1400 },
      child: [
        {
          type: 'Label',
          props: {
            var: 'bgmask',
            name: 'bgmask',
            width: 2000,
            height: 1400,
            bgColor: '#000000',
            alpha: 0.8,
            mouseEnabled: true,
          },
        },
        {
          type: 'Label',
          props: {
            var: 'tipLabel',
            name: 'tipLabel',
            centerX: 0,
            centerY: 0,
            width: 1062,
            height: 500,
            wordWrap: true,
            padding: '15,15,15,15',
            text: '加载中...',
            fontSize: 60,
            color: '#ffffff',
            font: 'SimHei',
            bold: true,
            bgColor: '#272626',
            align: 'center',
            valign: 'middle',
            mouseEnabled: true,
          },
          child: [
            {
              type: 'Image',
              props: {
                renderType: 'mask',
                skin: 'img/bg-qlabel.png',
                sizeGrid: '29,86,38,76',
                width: 1062,
                height: 500,
              },
            },
          ],
        },
      ],
    },
  ],
})
