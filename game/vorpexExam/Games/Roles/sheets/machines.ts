/*
 * Builds the sheets of two machine roles that share the companion as their idle figure. Placement
 * constants hold where the machine stands, and a second pair adds where its shots start. Attack
 * rows spread the second pair, while the error rows need only the first.
 */
import { companion, figureRow, hits, named, type RoleSheet } from './sheet.ts'

const catapult = { url: 'pkgames/role/storeCar/put.ani', offsetX: -90, offsetY: -30 }
/**
 * Inherits the figure's url and offsets, so moving the catapult moves only the drawing; the shot's
 * start is measured from the feet and stays.
 */
const hurl = { ...catapult, bulletOffsetX: 0, bulletOffsetY: -50 }
const barrel = { url: 'pkgames/role/cannon/shoot.ani', offsetX: -10, offsetY: -30 }
const muzzle = { ...barrel, bulletOffsetX: 96, bulletOffsetY: -60 }

/**
 * Rows leave out maxSplashTargets, so hitOf fills in the role's 1: 'hit-3' comes out as 20, 75, 1.
 * In the error row url must follow the spread, or the throwing animation would win.
 */
export const thrower: RoleSheet = {
  ...named(1),
  roleIntro:
    '超级投篮高手！能把石头扔得又远又准，就像在操场玩丢沙包一样有趣。他的石头可是会让坏蛋头疼的"惊喜包裹"哦！',
  ...hits(10, 50, 1),
  elfConfig: companion,
  aniConfig: [
    { key: 'hit-1', ...hurl, splashRadius: 50, atk: 10 },
    { key: 'hit-2', ...hurl, splashRadius: 50, atk: 10 },
    { key: 'hit-3', ...hurl, splashRadius: 75, atk: 20 },
    { key: 'hit-4', ...hurl, splashRadius: 100, atk: 35 },
    { key: 'error', ...catapult, url: 'pkgames/role/storeCar/error.ani' },
  ],
  skills: [
    {
      name: '投石',
      note: '用力投出一块石头，精准打击敌人！',
      type: 'normal',
      img: 'img/game/role/thrower/skill_1.png',
    },
    {
      name: '双重打击',
      note: '「连对3题解锁」连续投出两枚石头，让敌人措手不及！',
      type: 'combo',
      count: 3,
      img: 'img/game/role/thrower/skill_2.png',
    },
    {
      name: '三重打击',
      note: '「连对5题解锁」连续投出三枚大石头！',
      type: 'combo',
      count: 5,
      img: 'img/game/role/thrower/skill_3.png',
    },
    {
      name: '石破天惊',
      note: '「连对8题解锁」瞄准血量最高的敌人连续投出四枚超级大的石头，威力超强！',
      type: 'combo',
      count: 8,
      img: 'img/game/role/thrower/skill_4.jpg',
      ex: true,
    },
  ],
}

/**
 * The 'boom' row has no hit values, so hitOf would give it the role's 5, 80, 999, not the 99999
 * targets of the attack rows.
 */
export const cannon: RoleSheet = {
  ...named(2),
  roleIntro: '嘭嘭嘭！城堡里最响亮的"音乐家"。用大炮轰击敌人，发出震耳欲聋的响声，让敌人闻风丧胆！',
  ...hits(5, 80, 999),
  elfConfig: companion,
  aniConfig: [
    { key: 'hit-1', ...muzzle, ...hits(5, 80, 99999) },
    { key: 'hit-2', ...muzzle, ...hits(5, 80, 99999) },
    { key: 'hit-3', ...muzzle, ...hits(45, 99999, 99999) },
    { key: 'error', ...barrel, url: 'pkgames/role/cannon/wrong.ani' },
    figureRow('boom', 'pkgames/role/cannon/boom.ani'),
  ],
  skills: [
    {
      name: '爆裂射击',
      note: '发射一颗会爆炸的炮弹，能同时攻击多个敌人！',
      type: 'normal',
      img: 'img/game/role/cannon/skill_1.png',
    },
    {
      name: '双重炮击',
      note: '「累积答对3题解锁」连续发射两枚炮弹，让敌人无处可逃！',
      type: 'acc',
      count: 3,
      img: 'img/game/role/cannon/skill_2.png',
    },
    {
      name: '天降正义',
      note: '「累积答对20题解锁」发射超级强大的炮弹，能攻击到屏幕上的所有敌人！',
      type: 'acc',
      count: 20,
      img: 'img/game/role/cannon/skill_3.png',
      ex: true,
    },
  ],
}
