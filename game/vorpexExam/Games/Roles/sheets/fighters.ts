/*
 * Builds the sheets of three roles that have figures of their own, as plain data evaluated once on
 * import. Small helpers make the base row of an attack, and spreads then lay hit values, a lasting
 * effect and movement or shot fields over it. A later spread wins over an earlier one, so the
 * order within a row matters.
 */
import { figureRow, hits, knockback, lasting, named, ownFigure, type RoleSheet } from './sheet.ts'

/**
 * Gives a row at the role's feet, with both offsets 0, drawn at 0.3, the same scale as the idle
 * figure.
 */
const staff = (key: string) => figureRow(key, 'pkgames/role/traveler/right.ani', 0.3)

/**
 * Each attack row carries its own hit values, so the role's 5, 50, 1 act only as a fallback: hitOf
 * for 'hit-1' yields atk 10. Keys are matched whole, so 'hit-3-2' gives 30 and never falls back to
 * 'hit-3'.
 */
export const traveler: RoleSheet = {
  ...named(3),
  roleIntro: '修行的旅者，手持十万八千斤的金箍棒，跳起后打击敌人',
  ...hits(5, 50, 1),
  elfConfig: ownFigure('traveler', 0.3),
  aniConfig: [
    { ...staff('hit-1'), ...hits(10, 50, 1), ...knockback },
    { ...figureRow('hit-2', 'pkgames/role/traveler/summon.ani', 0.3), ...hits(6, 50, 1), ...knockback },
    // The clones
    ...['hit-2-1', 'hit-2-2', 'hit-2-3'].map(key => ({ ...staff(key), ...hits(6, 50, 1), ...knockback })),
    { ...staff('hit-3'), ...hits(15, 60, 999) },
    // The giant, by the number of clones in it
    { ...staff('hit-3-1'), ...hits(20, 90, 999) },
    { ...staff('hit-3-2'), ...hits(30, 120, 999) },
    { ...staff('hit-3-3'), ...hits(50, 150, 999) },
  ],
  skills: [
    {
      name: '如意金箍',
      note: '跳起后打击敌人，还能把敌人打飞！',
      type: 'normal',
      img: 'img/game/role/traveler/right_7.png',
    },
    {
      name: '影分身',
      note: '「连对3题解锁」召唤一个分身来帮忙，最多可以召唤3个分身一起战斗！',
      type: 'combo',
      count: 3,
      img: 'img/game/role/traveler/skill_2.png',
    },
    {
      name: '法相天地',
      note: '「累积答对15题解锁且存在分身」融合所有分身，变得超级巨大，威力超强，能同时攻击多个敌人并击飞它们！',
      type: 'acc',
      count: 15,
      img: 'img/game/role/traveler/skill_3.png',
      ex: true,
    },
  ],
}

export const palm = (key: string) => figureRow(key, 'pkgames/role/taoist/right.ani', 0.3)

/**
 * Both knockback and lasting() write statusEffects, so a row that spreads the two keeps only the
 * last; that is why the thunder row has paralysis alone. Its key has no skill number, so no place
 * in the skills list leads to it.
 */
export const taoist: RoleSheet = {
  ...named(4),
  roleIntro: '神秘的道士，能够瞬移到敌人面前进行攻击！',
  ...hits(10, 50, 1),
  elfConfig: ownFigure('taoist', 0.3),
  aniConfig: [
    { ...palm('hit-1'), ...hits(10, 50, 1), teleportDistance: 150, ...knockback },
    { ...palm('hit-2'), ...hits(10, 50, 1), teleportDistance: 150, ...knockback },
    { ...palm('hit-3'), ...hits(10, 50, 1), teleportDistance: 400, ...knockback },
    {
      ...figureRow('hit-thunder', 'pkgames/role/taoist/lightning.ani'),
      ...hits(18, 80, 999),
      teleportDistance: 0,
      ...lasting('paralyze', 2000),
    },
  ],
  skills: [
    {
      name: '闪击',
      note: '快速向前突进攻击敌人，还能把敌人打飞！',
      type: 'normal',
      img: 'img/game/role/taoist/right_7.png',
    },
    {
      name: '天雷引',
      note: '「连对3题解锁」攻击后召唤雷电，能同时攻击多个敌人，让它们被电得动弹不得！',
      type: 'combo',
      count: 3,
      img: 'img/game/role/taoist/skill_2.png',
    },
    {
      name: '五雷轰顶',
      note: '「累积答对10题解锁」在敌人前进的路上降下多道雷电，威力超强，还能让敌人麻痹！',
      type: 'acc',
      count: 10,
      img: 'img/game/role/taoist/skill_3.png',
      ex: true,
    },
  ],
}

/**
 * The high through value lets one flight strike up to 999 monsters, a limit apart from
 * maxSplashTargets, which stays 1 in the rows.
 */
const flute = (key: string) => ({
  ...figureRow(key, 'pkgames/role/windElf/right.ani'),
  through: 999,
  bulletOffsetX: 30,
  bulletOffsetY: -40,
  audio: 'hit3',
})

/**
 * Rows must state the bullet size, since pierce takes a missing width or height as 0.
 */
export const windElf: RoleSheet = {
  ...named(6),
  roleIntro: '灵动的驭灵师，能召唤翩翩起舞的蝶灵穿透敌人的防线！',
  ...hits(10, 50, 1),
  elfConfig: ownFigure('windElf', 1),
  aniConfig: [
    { ...flute('hit-1'), ...hits(3, 50, 1), bulletWidth: 50, bulletHeight: 34 },
    { ...flute('hit-2'), ...hits(4, 50, 1), bulletWidth: 50, bulletHeight: 34 },
    { ...flute('hit-3'), ...hits(18, 130, 1), bulletWidth: 200, bulletHeight: 134, ...knockback },
  ],
  skills: [
    {
      name: '唤蝶术 · 苍穹之蓝',
      note: '召唤扑棱棱的小灵蝶，能穿透多个坏蛋，把他们戳得歪歪扭扭～',
      type: 'normal',
      img: 'img/game/role/windElf/skill_1.png',
    },
    {
      name: '唤蝶术 · 穿云之紫',
      note: '「连对3题解锁」召唤多个亮晶晶的紫色灵蝶，沿着直线咻地冲过去，整排坏蛋都躲不开！',
      type: 'combo',
      count: 3,
      img: 'img/game/role/windElf/skill_2.png',
    },
    {
      name: '唤蝶术 · 凌霄之粉',
      note: '「累积答对10题解锁」召唤多个巨型粉灵蝶，狠狠撞飞路径上的所有坏蛋～',
      type: 'acc',
      count: 10,
      img: 'img/game/role/windElf/skill_3.png',
      ex: true,
    },
  ],
}
