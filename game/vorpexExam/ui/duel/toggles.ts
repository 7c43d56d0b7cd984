/**
 * Builds a tick picture with an outlined label beside it, and places two such pairs in a box that
 * starts hidden. The type parameters keep both var names exact. At scale 0.7 a toggle is 199.5
 * wide, so the second one at 203 just clears the first.
 */
const toggle = <Box extends string, Mark extends string>(box: Box, mark: Mark, text: string, x: number) =>
  ({
    type: 'Box',
    props: { var: box, x, width: 285, height: 50, scaleX: 0.7, scaleY: 0.7 },
    child: [
      { type: 'Image', props: { var: mark, skin: 'img/img_check_1.png', width: 50, height: 50 } },
      {
        type: 'Label',
        props: {
          x: 57,
          width: 228,
          height: 50,
          text,
          fontSize: 40,
          bold: true,
          valign: 'middle',
          color: '#ffffff',
          stroke: 4,
          strokeColor: '#000000',
        },
      },
    ],
  }) as const

/** What a teacher shows over a duel board. */
export const teacherToggles = {
  type: 'Box',
  props: { var: 'modeCheckBox', x: 31, y: 70, visible: false },
  child: [
    toggle('rankCheckBox', 'rankModel', '显示排行榜', 0),
    toggle('queCheckBox', 'queModel', '显示题目', 203),
  ],
} as const
