/*
 * Gives the robots among a room's players made-up names, scores and readiness, writing straight
 * into the members passed in and leaving everybody else as they are.
 */
import { randomInt } from '#common/numbers'
import { pick } from '#common/random'
import type { RoomMember } from '../members.ts'

const familyNames = [
  ...'王李张刘陈杨黄赵吴周徐孙马朱胡郭何高林罗郑梁谢宋唐许韩冯邓曹彭曾肖田董袁潘于蒋蔡余杜叶程苏魏吕丁任沈',
  ...'姚卢姜崔钟谭陆汪范金石廖贾夏韦付方白邹孟熊秦邱江尹薛闫段雷侯龙史陶黎贺顾毛郝龚邵万钱严覃武戴莫孔向汤',
]

/**
 * Spreading a string gives its single characters, so each is a name, while the split lists give
 * names of two.
 */
const givenNames = [
  ...'一二三四五六七九十',
  ...[...'一二三四五六七八九'].map(unit => `十${unit}`),
  ...'伟芳娜敏静丽强磊军洋勇艳杰娟涛明超霞平刚华飞玲萍红宇浩欣悦晨阳雪',
  ...'子涵 欣怡 梓轩 浩然 雨桐 一诺 宇轩 诗涵 俊杰 思琪 皓宇 可馨'.split(' '),
  ...'子墨 佳怡 博文 若曦 天佑 梦瑶 嘉豪 语嫣 明轩 紫萱 文昊 依依'.split(' '),
]

const robotsOf = (players: readonly RoomMember[]) => players.filter(({ robot }) => robot === 'T')

export function renameRobotPlayers(players: readonly RoomMember[]): void {
  for (const robot of robotsOf(players)) robot.name = pick(familyNames) + pick(givenNames)
}

/** Robots get points by chance, and are the likelier to be ready the more often the room was looked at. */
export function updateTestStudentInfo(players: readonly RoomMember[], loadTime: number): void {
  for (const robot of robotsOf(players)) {
    robot.score = randomInt(9999)
    // A robot that is ready stays so, as no new chance is drawn for it.
    robot.ready ||= randomInt(9) < loadTime
  }
}
