/*
 * Pairs clip names with the Chinese texts to be spoken: three plain tables written out by hand,
 * and one list built from rod names, bead positions and paces. The tables set no pace, while the
 * built entries carry one.
 */
import type { Pace } from '../../service/speech/voice.ts'

/** Announcements that both game pages play, by file name. */
export const announcements: Record<string, string> = {
  noticeWatch: '看心算',
  noticeWatchBead: '看珠算',
  noticeListen: '听心算',
  noticeListenBead: '听珠算',
  noticeLight: '闪电算',
  noticeBeadToDigit: '看珠写数',
  noticeBeadAddDigit: '珠加数',
  noticeDigitChoiceBead: '看数选珠',
  noticeMemory: '数码秒记',
  noticeDigitDrawBead: '看数画珠',
  noticeListenDrawBead: '听数画珠',
  noticeFormsDrawBead: '画珠练习',
  noticeMatch: '找朋友',
  noticeDoubleCal: '一脑双算',
  noticeListenPluckBead: '听数拨珠',
  writeAnswer: '写答案',
}

export const classroomAnnouncements: Record<string, string> = { noticeListenBeadToDigit: '听珠译数' }

export const contestAnnouncements: Record<string, string> = {
  'part-set': '舒尔特',
  'part-24dxs': '二十四点心算',
  'part-xzbbt': '寻找棒棒糖',
  'part-szllk': '数珠连连看',
  'part-zmmj': '字母秒记',
  'part-sd': '数独',
  fys: '反应算',
  qps: '清屏算',
  xstz: '心算挑战',
  qwxs: '趣味心算',
  pktzs: '个人挑战赛',
  zxdds: '珠像打地鼠',
  xsxxl: '心算消消乐',
  bwcb: '守卫城堡',
}

/**
 * The place in this list becomes the end of the clip name: `up_5_1` is slow, `up_5_4` x-fast.
 * Another order would put other speeds under the same names.
 */
const paces: Pace[] = ['slow', 'medium', 'fast', 'x-fast']
/**
 * From the units upwards, as the place gives the rod's number: '个' becomes `column_1`, '百亿'
 * `column_11`. With the five bead texts that makes 16 × 4 = 64 clips.
 */
const rods = ['个', '十', '百', '千', '万', '十万', '百万', '千万', '亿', '十亿', '百亿']
const beads: Record<string, string> = {
  up_5: '梁上一颗珠',
  down_1: '梁下一颗珠',
  down_2: '梁下两颗珠',
  down_3: '梁下三颗珠',
  down_4: '梁下四颗珠',
}

/** A number told by its beads: rod by rod, each clip at four speeds. */
export const beadWords: { name: string; text: string; pace: Pace }[] = [
  ...rods.map((rod, i): [string, string] => [`column_${i + 1}`, `${rod}位档`]),
  ...Object.entries(beads),
].flatMap(([name, text]) => paces.map((pace, i) => ({ name: `${name}_${i + 1}`, text, pace })))
