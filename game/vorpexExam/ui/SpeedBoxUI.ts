/*
 * Lays out a title and a row of five speed buttons, fastest on the left, with the middle one
 * selected at the start. The whole box is cached as a bitmap.
 */
import { layout } from '#stage'

/**
 * The type parameter keeps each name as a literal, so it isn't widened to string in the layout's
 * type. Buttons are 95 wide and 120 apart, and the fifth ends at 600 + 95 = 695, the full width of
 * the box.
 */
const gear = <Name extends string>(name: Name, label: string, x: number, selected = false) =>
  ({
    type: 'Button',
    props: {
      var: name,
      name,
      x,
      selected,
      label,
      width: 95,
      height: 95,
      skin: 'img/btn-speed-bg.png',
      stateNum: 2,
      labelSize: 36,
      labelBold: true,
      labelColors: '#9f733c,#824d36,#824d36,#286999',
    },
  }) as const

/** Five speeds to choose from. */
export const SpeedBoxUI = layout({
  type: 'Dialog',
  props: { width: 695, height: 94, cacheAs: 'bitmap' },
  child: [
    {
      type: 'Box',
      props: { var: 'gearBox', width: 695, height: 94 },
      child: [
        {
          type: 'Label',
          props: {
            var: 'gearBoxTitle',
            x: 10,
            width: 107,
            height: 93,
            text: '速度：',
            fontSize: 40,
            align: 'center',
            valign: 'middle',
          },
        },
        gear('btn_1', '特快', 120),
        gear('btn_2', '快', 240),
        gear('btn_3', '中', 360, true),
        gear('btn_4', '慢', 480),
        gear('btn_5', '特慢', 600),
      ],
    },
  ],
})
