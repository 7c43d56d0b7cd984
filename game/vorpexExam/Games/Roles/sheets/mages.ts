/*
 * Builds the sheets of two mages whose attack rows all show the companion's laughing figure,
 * differing in key, scale and hit values. Slowing effects come from lasting(), and the role's own
 * hit values back up rows that state none.
 */
import { companion, figureRow, hits, lasting, named, type RoleSheet } from './sheet.ts'

/** The companion laughs while the circle casts. */
const cast = (key: string, scale = 1) => figureRow(key, 'pkgames/elf/laugh.ani', scale)

/**
 * One effects array is shared by the rows that spread this, so changing it in place would alter
 * them all.
 */
const chill = lasting('cold', 2000)

/**
 * The scale of 2 on 'hit-3' enlarges the drawn figure only; its splash radius stays 75, as for
 * 'hit-3-2'.
 */
export const fireMage: RoleSheet = {
  ...named(7),
  roleIntro: '操控烈焰的魔法使，适合在战线前方用强大的火力压制敌人！',
  ...hits(10, 50, 1),
  elfConfig: companion,
  aniConfig: [
    { ...cast('hit-1'), ...hits(6, 55, 99999) },
    { ...cast('hit-2'), ...hits(6, 275, 99999) },
    { ...cast('hit-3', 2), ...hits(14, 75, 99999) },
    { ...cast('hit-3-2'), ...hits(14, 75, 99999) },
    figureRow('boom', 'pkgames/role/fireMage/boom.ani'),
  ],
  skills: [
    {
      name: '爆裂火球',
      note: '召唤一颗炽热火球打击敌人，落地后爆炸。',
      type: 'normal',
      img: 'img/game/role/fireMage/ball_1_1.png',
    },
    {
      name: '抗拒火环',
      note: '「连对3题解锁」以法阵为中心向四周爆发出炽热火焰！',
      type: 'combo',
      count: 3,
      img: 'img/game/role/fireMage/ball_2.png',
    },
    {
      name: '流星火雨',
      note: '「累积答对10题解锁」召唤多个火球，对大范围敌人造成毁灭性打击！',
      type: 'acc',
      count: 15,
      img: 'img/game/role/fireMage/skill_3.png',
      ex: true,
    },
  ],
}

/**
 * Every row slows its targets, 'hit-3' for 6000 ms instead of 2000. For 'hit-2-2' hitOf returns
 * atk 5, radius 215.25 and the 2000 ms cold.
 */
export const iceMage: RoleSheet = {
  ...named(5),
  roleIntro: '操控寒冰的魔法师，一次性凝聚出多个冰弹，让敌人冻成冰块！',
  ...hits(1, 50, 1),
  elfConfig: companion,
  aniConfig: [
    { ...cast('hit-1'), ...hits(1, 50, 1), ...chill },
    { ...cast('hit-2'), ...hits(5, 50, 99999), ...chill },
    { ...cast('hit-2-2'), ...hits(5, 215.25, 99999), ...chill },
    { ...cast('hit-3'), ...hits(5, 1435, 99999), ...lasting('cold', 6000) },
  ],
  skills: [
    {
      name: '冰晶连射',
      note: '连续射出10枚冰弹，让敌人冻成冰块，行动变慢！',
      type: 'normal',
      img: 'img/game/role/IceMage/skill_1.png',
    },
    {
      name: '寒冰冲击',
      note: '「连对3题解锁」发射一枚爆裂冰弹，能同时冰冻多个敌人，让它们慢下来！',
      type: 'combo',
      count: 3,
      img: 'img/game/role/IceMage/skill_2.png',
    },
    {
      name: '极寒领域',
      note: '「累积答对10题解锁」释放强大的寒冰魔法，攻击所有敌人并让它们全部变慢！',
      type: 'acc',
      count: 10,
      img: 'img/game/role/IceMage/skill_3.png',
      ex: true,
    },
  ],
}
