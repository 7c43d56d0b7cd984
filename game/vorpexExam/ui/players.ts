import { fitText } from '#shared/text/textFit'
import { layout } from '#stage'
import { FONT_TYPE, getLang } from '../lang.ts'
import { named } from './named.ts'

type Side = 'left' | 'right'

const rowWidth = 300
const emptyFace = 'img/empty-avator.png'
const usualFace = 'img/defult-avator.png'

const font = { font: 'SimHei', bold: true, valign: 'middle' } as const
const onCard = { ...font, color: '#9e7b69', align: 'center' } as const

/** The size at which a short text fits its room in the page's language. Bold letters are wider than they count. */
const fittedSize = (source: string, size: number, room: number): number =>
  FONT_TYPE === 'CN' ? size : fitText(getLang(source), size, 0.78 * room).size

/** A round picture. The page's own are round already; others are cut when they are shown. */
const face = <const Name extends string>(
  name: Name,
  x: number,
  y: number,
  size: number,
  ring: string,
  skin = emptyFace,
) =>
  ({
    type: 'Image',
    props: { ...named(name), skin, x, y, width: size, height: size },
    child: [
      {
        type: 'Circle',
        props: { x: size / 2, y: size / 2, radius: size / 2, lineColor: ring, lineWidth: 1 },
      },
    ],
  }) as const

/** Darkens the picture of a player who is not connected. */
const cover = <const Name extends string>(name: Name, x: number, y: number, size: number, fontSize: number) =>
  ({
    type: 'Label',
    props: { ...named(name), visible: false, x, y, width: size, height: size },
    child: [
      { type: 'Circle', props: { x: size / 2, y: size / 2, radius: size / 2, fillColor: '#000000b3' } },
      {
        type: 'Label',
        props: {
          ...font,
          width: size,
          height: size,
          align: 'center',
          color: '#ffffff',
          get fontSize() {
            return fittedSize('待连接', fontSize, size)
          },
          get text() {
            return getLang('待连接')
          },
        },
      },
    ],
  }) as const

const readyBadge = (x: number, y: number, scale: number) =>
  ({
    type: 'Label',
    props: {
      ...font,
      ...named('readyLabel'),
      visible: false,
      x,
      y,
      width: 64,
      height: 23,
      scaleX: scale,
      scaleY: scale,
      align: 'center',
      color: '#00cd00',
      bgColor: '#a9ff78',
      borderColor: '#038d00',
      get fontSize() {
        return fittedSize('已准备', 16, 64)
      },
      get text() {
        return getLang('已准备')
      },
    },
  }) as const

/** The stage keeps what is masked as a picture, so the mask isn't laid anew when something else on the card changes. */
const titleTag = {
  type: 'Box',
  props: { ...named('tagBox'), x: 83, y: 1 },
  child: [
    {
      type: 'Label',
      props: {
        ...font,
        ...named('tagLabel'),
        x: -43,
        width: 177,
        height: 25,
        padding: '0,5,0,0',
        align: 'right',
        color: '#FFFFFF',
        bgColor: '#2fc812',
        fontSize: 16,
      },
      child: [
        {
          type: 'Image',
          props: {
            ...named('tagMask'),
            renderType: 'mask',
            skin: 'img/pk/bg-line.png',
            x: 96,
            y: 3,
            width: 162,
            height: 21,
          },
        },
      ],
    },
  ],
} as const

const cardCover = cover('loadingBox', 70, 20, 100, 22)

/** A player with picture, name, points and title. The cover of the picture may darken the title too. */
const cardUI = (skin: string, coversTitle: boolean) =>
  layout({
    type: 'View',
    props: { width: 223, height: 207, cacheAs: 'bitmap' },
    child: [
      { type: 'Image', props: { x: 17, skin: 'img/bg_card.png' } },
      face('headImg', 70, 20, 100, '#9e7b69', skin),
      ...(coversTitle ? [] : [cardCover]),
      {
        type: 'Label',
        props: { ...onCard, ...named('nameLabel'), x: 44, y: 121, width: 152, height: 39, fontSize: 32 },
      },
      {
        type: 'Label',
        props: {
          ...onCard,
          ...named('scoreLabel'),
          x: 44,
          y: 159,
          width: 152,
          height: 28,
          fontSize: 24,
          text: '积分:0',
        },
      },
      { type: 'Image', props: { x: 0, y: 124, skin: 'img/decorate_feather.png' } },
      titleTag,
      ...(coversTitle ? [cardCover] : []),
      readyBadge(135, 98, 1),
    ],
  })

/** The blue team's pictures are on the left, the red team's on the right. */
const strip = (side: Side) =>
  ({
    type: 'Label',
    props: { ...named('bg'), width: rowWidth, height: 50, bgColor: side === 'left' ? '#2196F3' : '#F44336' },
  }) as const

/** A player on a strip of the team's colour, with the picture at the strip's left or right end. */
const rowUI = (side: Side) => {
  const text = {
    ...font,
    x: side === 'left' ? 64 : rowWidth - 199,
    width: 135,
    align: side,
    color: '#ffffff',
  }
  const end = side === 'left' ? 5 : rowWidth - 55
  return layout({
    type: 'View',
    props: { name: 'item', width: rowWidth, height: 50 },
    child: [
      strip(side),
      face('headImg', end, 0, 50, '#ffffff'),
      { type: 'Label', props: { ...text, ...named('nameLabel'), y: 4, height: 23, fontSize: 20 } },
      { type: 'Label', props: { ...text, ...named('scoreLabel'), y: 27, height: 18, fontSize: 18 } },
      cover('loadingBox', end, 0, 50, 15),
      readyBadge(end + 18, 36, 0.6),
    ],
  })
}

/** Three players for all who have no place of their own, and how many of these are there. */
const overflowUI = (side: Side) => {
  const place = (i: number) => (side === 'left' ? 5 + i * 15 : rowWidth - 55 - i * 15)
  return layout({
    type: 'View',
    props: { name: 'item2', width: rowWidth, height: 50, visible: false },
    child: [
      strip(side),
      face('headImg3', place(2), 0, 50, '#ffffff', usualFace),
      cover('loadingBox3', place(2), 0, 50, 15),
      face('headImg2', place(1), 0, 50, '#ffffff', usualFace),
      cover('loadingBox2', place(1), 0, 50, 15),
      face('headImg1', place(0), 0, 50, '#ffffff', usualFace),
      cover('loadingBox1', place(0), 0, 50, 15),
      {
        type: 'Label',
        props: {
          ...font,
          ...named('readyLabel'),
          x: side === 'left' ? 90 : rowWidth - 202,
          y: 10,
          width: 112,
          height: 29,
          text: '就绪:0/4',
          align: side,
          color: '#ffffff',
          fontSize: 18,
        },
      },
    ],
  })
}

export const PlayerCardUI = cardUI(emptyFace, false)
/** In a grid no place stays free. */
export const GridCardUI = cardUI(usualFace, true)
export const LeftRowUI = rowUI('left')
export const RightRowUI = rowUI('right')
export const LeftOverflowUI = overflowUI('left')
export const RightOverflowUI = overflowUI('right')

export type PlayerCardUI = InstanceType<typeof PlayerCardUI>
export type PlayerRowUI = InstanceType<typeof LeftRowUI>
export type OverflowRowUI = InstanceType<typeof LeftOverflowUI>
