/*
 * Lays out the waiting hall: a centred background, a header with the room's name and the ready
 * count, a hidden tip at the bottom, the ready button and an empty box for scores. It starts in a
 * loading state, with the button grey and labelled as loading, and the texts here are only first
 * values. The box around the header spans the full width and height, so it has mouseThrough to
 * keep its empty area from catching touches meant for what lies below.
 */
import { layout } from '#stage'
import { getLang } from '../lang.ts'
import { named } from './named.ts'

/**
 * Shared by the two header labels, which set their own size and alignment. They overlap a little
 * in height, 11 to 83 and 70 to 100, so a larger font in one can run into the other.
 */
const title = { font: 'SimHei', color: '#00eaff', valign: 'middle' } as const

/** The hall in which a class waits for its round. */
export const ReadyRoomUI = layout({
  type: 'View',
  props: { width: 1920, height: 1080 },
  child: [
    {
      type: 'Image',
      props: {
        ...named('bg'),
        skin: 'img/bg_aitest2.jpg',
        width: 1920,
        height: 1080,
        anchorX: 0.5,
        anchorY: 0.5,
        centerX: 0,
        centerY: 0,
      },
    },
    {
      type: 'Box',
      props: { left: 0, right: 0, height: 1080, mouseThrough: true },
      child: [
        {
          type: 'Image',
          props: {
            var: 'header',
            skin: 'img/img-title.png',
            sizeGrid: '0,325,0,320',
            centerX: 0,
            y: -15,
            width: 786,
            height: 114,
          },
          child: [
            {
              type: 'Label',
              props: {
                ...title,
                ...named('roomName'),
                x: 167,
                y: 11,
                width: 452,
                height: 72,
                align: 'center',
                fontSize: 50,
                // A getter, so getLang runs when the property is read and not when this module
                // loads. Spreading this props object elsewhere would read it at once and freeze
                // the text in the language of that moment.
                get text() {
                  return getLang('等待中')
                },
              },
            },
            {
              type: 'Label',
              props: {
                ...title,
                ...named('readyLabel'),
                x: 162,
                y: 70,
                width: 462,
                height: 30,
                align: 'right',
                fontSize: 20,
                // The whole text with its zeros is the key passed to getLang, so changing the
                // counts here also changes what is looked up.
                get text() {
                  return getLang('就绪:0/0')
                },
              },
            },
          ],
        },
      ],
    },
    {
      type: 'Label',
      props: {
        ...named('bottomTip'),
        visible: false,
        bottom: 0,
        centerX: 0,
        width: 276,
        height: 72,
        font: 'SimHei',
        fontSize: 36,
        color: '#ffffff',
        align: 'center',
        valign: 'middle',
        wordWrap: true,
        padding: '0,10,0,10',
        get text() {
          return getLang('等待老师出题')
        },
      },
    },
    {
      type: 'Button',
      props: {
        var: 'readyBtn',
        skin: 'img/btnStart.png',
        stateNum: 1,
        gray: true,
        zOrder: 1,
        right: 20,
        bottom: 20,
        width: 222,
        height: 222,
        labelFont: 'SimHei',
        labelSize: 50,
        labelBold: true,
        labelColors: '#823838,#fff,#fff,#823838',
        // Also read late, like the other texts here; the label says loading and goes with the grey
        // look set above.
        get label() {
          return getLang('加载中')
        },
      },
    },
    { type: 'Box', props: { ...named('scoreBox'), top: 20, left: 100 } },
  ],
})
