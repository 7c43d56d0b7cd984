/** Hands in what is set on the beads. */
export const checkButton = {
  type: 'Button',
  props: {
    var: 'btnConfirmNode',
    name: 'btnConfirmNode',
    right: 130,
    bottom: 80,
    width: 300,
    height: 90,
    zOrder: 5,
    skin: 'img/btn_check.png',
    stateNum: 1,
    disabled: true,
    label: '检查',
    labelSize: 48,
    labelFont: 'SimHei',
    labelBold: true,
    labelColors: '#ffffff',
  },
} as const
