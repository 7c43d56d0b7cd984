import { layout } from '#stage'
import { hiddenTitle, keypad, marks, screen } from './questionNodes.ts'

/** A table to add up, beside the keypad. */
export const tableUI = layout({
  type: 'View',
  props: screen,
  child: [
    hiddenTitle('思维表格'),
    {
      type: 'Box',
      props: { var: 'tableBox', visible: false },
      child: [
        { type: 'Box', props: { var: 'tableList' } },
        {
          type: 'Image',
          props: { var: 'tableBorder', skin: 'img/table_top_border.png', sizeGrid: '20,20,20,20' },
        },
      ],
    },
    keypad,
    ...marks,
  ],
})
