/*
 * Lays out two dialogs from the same parts: a dark mask, a centred prompt picture and a title. The
 * mask comes first among its siblings, so the prompt is drawn over it and gets the touches on its
 * own area. The confirm dialog wraps both in confirmBox, while the input dialog puts them straight
 * into the view. The shared parts are constants or built by small functions, so a change to one
 * shows in both dialogs.
 */
import { layout } from '#stage'

/**
 * The view, confirmBox and the mask share it, so the darkened area always fills the view. The
 * prompt is centred in it: (2000 - 900) / 2 = 550 remain at each side.
 */
const size = { width: 2000, height: 1400 } as const
/**
 * Also spread into the text input, so typed text looks like the labels around it.
 */
const font = { font: 'SimHei', valign: 'middle' } as const
/**
 * For the question, the input's heading and the typed text; the tip below the input is red
 * instead.
 */
const ink = '#4a2c12'

/**
 * It takes touches itself, which keeps them from reaching the stage under the dialog. Both layouts
 * expose it as bgmask.
 */
const mask = {
  type: 'Label',
  props: { var: 'bgmask', name: 'bgmask', ...size, bgColor: '#000000', alpha: 0.7, mouseEnabled: true },
} as const

/** It takes taps, so that none on it reaches the mask. */
const prompt = {
  var: 'confirmPrompt',
  name: 'confirmPrompt',
  skin: 'img/prompt_2.png',
  mouseEnabled: true,
  centerX: 0,
  centerY: 0,
  width: 900,
  height: 580,
} as const

/**
 * It runs from 110 to 790 and so is centred on the 900 wide prompt. The input dialog's close
 * button starts at 800, so a wider title would reach under it.
 */
const title = (text: string) =>
  ({
    type: 'Label',
    props: {
      var: 'title',
      name: 'title',
      x: 110,
      y: 10,
      width: 680,
      height: 104,
      ...font,
      fontSize: 54,
      bold: true,
      color: '#ffffff',
      align: 'center',
      text,
    },
  }) as const

/**
 * Position and look of the buttons at the foot of a prompt: 440 + 90 = 530 leaves 50 of its 580
 * below them. Properties written after the spread win, which is how the save button gets its width
 * of 220; with x 340 it stands in the middle.
 */
const button = {
  y: 440,
  width: 260,
  height: 90,
  labelFont: 'SimHei',
  labelSize: 42,
  labelBold: true,
  labelColors: '#ffffff',
} as const
/**
 * For the two answers of the confirm dialog. At x 130 and 510 they leave 130 free at either side
 * and 120 between them.
 */
const orange = { ...button, skin: 'img/btn_orange.png' } as const

/** A question with two answers, over the darkened stage. */
export const ConfirmDialogUI = layout({
  type: 'View',
  props: size,
  child: [
    {
      type: 'Box',
      props: { var: 'confirmBox', name: 'confirmBox', ...size },
      child: [
        mask,
        {
          type: 'Image',
          props: prompt,
          child: [
            title('提 示'),
            {
              type: 'Label',
              props: {
                var: 'content',
                name: 'content',
                x: 70,
                y: 130,
                width: 760,
                height: 290,
                ...font,
                fontSize: 46,
                leading: 12,
                color: ink,
                align: 'center',
                wordWrap: true,
                text: '确定删除?',
              },
            },
            {
              type: 'Button',
              props: { ...orange, var: 'cancelBtn', name: 'cancelBtn', x: 130, label: '取 消' },
            },
            { type: 'Button', props: { ...orange, var: 'sureBtn', name: 'sureBtn', x: 510, label: '确 定' } },
          ],
        },
      ],
    },
  ],
})

/** A line of text to be typed and saved, over the darkened stage. */
export const InputConfirmDialogUI = layout({
  type: 'View',
  props: size,
  child: [
    mask,
    {
      type: 'Image',
      props: prompt,
      child: [
        title('确认保存'),
        {
          type: 'Button',
          props: { var: 'closeBtn', name: 'closeBtn', skin: 'img/close-icon2.png', x: 800, y: 26 },
        },
        {
          type: 'Label',
          props: {
            var: 'inputLabel',
            name: 'inputLabel',
            x: 100,
            y: 165,
            width: 700,
            height: 56,
            ...font,
            fontSize: 40,
            color: ink,
            text: '标题：',
          },
        },
        {
          type: 'Image',
          props: {
            skin: 'img/bg_btn_param.png',
            sizeGrid: '30,30,30,30',
            x: 100,
            y: 235,
            width: 700,
            height: 90,
          },
          child: [
            {
              type: 'TextInput',
              props: {
                var: 'contentInput',
                name: 'contentInput',
                x: 24,
                width: 652,
                height: 90,
                ...font,
                fontSize: 32,
                color: ink,
                editable: true,
                maxChars: 20,
                prompt: '请输入',
              },
            },
          ],
        },
        {
          type: 'Label',
          props: {
            var: 'tips',
            name: 'tips',
            visible: false,
            x: 124,
            y: 335,
            width: 676,
            height: 50,
            ...font,
            fontSize: 30,
            color: '#ff0000',
            text: '这是一个提示',
          },
        },
        {
          type: 'Button',
          props: {
            ...button,
            var: 'saveBtn',
            name: 'saveBtn',
            x: 340,
            width: 220,
            label: '保存',
            skin: 'img/btn-type.png',
            stateNum: 2,
          },
        },
      ],
    },
  ],
})
