import { drawn, type Point3 } from '../flight.ts'
import { companion, figureRow, hits, type RoleSheet } from './sheet.ts'
import { type Machine, WallRole } from './WallRole.ts'

const catapult = { url: 'pkgames/role/storeCar/put.ani', offsetX: -90, offsetY: -30 }
const hurl = { ...catapult, bulletOffsetX: 0, bulletOffsetY: -50 }
const dust = figureRow('dust', 'pkgames/role/storeCar/dust.ani')
const icons = 'img/game/role/thrower'

/** Throws one to four stones, each at one monster. */
export class Role_Thrower extends WallRole {
  static override readonly sheet: RoleSheet = {
    roleId: 1,
    roleName: '投石手',
    roleAvatar: 'img/game/castle/avatar-user-put.png',
    roleIntro:
      '超级投篮高手！能把石头扔得又远又准，就像在操场玩丢沙包一样有趣。他的石头可是会让坏蛋头疼的"惊喜包裹"哦！',
    allowChooseIn: ['s1'],
    ...hits(10, 50, 1),
    elfConfig: companion,
    aniConfig: [
      { key: 'hit-1', ...hurl, splashRadius: 50, atk: 10 },
      { key: 'hit-2', ...hurl, splashRadius: 50, atk: 10 },
      { key: 'hit-3', ...hurl, splashRadius: 75, atk: 20 },
      { key: 'hit-4', ...hurl, splashRadius: 100, atk: 35 },
      { key: 'error', ...catapult, url: 'pkgames/role/storeCar/error.ani' },
    ],
    shots: [dust.url],
    skills: [
      { name: '投石', note: '用力投出一块石头，精准打击敌人！', type: 'normal', img: `${icons}/skill_1.png` },
      {
        name: '双重打击',
        note: '「连对3题解锁」连续投出两枚石头，让敌人措手不及！',
        type: 'combo',
        count: 3,
        img: `${icons}/skill_2.png`,
      },
      {
        name: '三重打击',
        note: '「连对5题解锁」连续投出三枚大石头！',
        type: 'combo',
        count: 5,
        img: `${icons}/skill_3.png`,
      },
      {
        name: '石破天惊',
        note: '「连对8题解锁」瞄准血量最高的敌人连续投出四枚超级大的石头，威力超强！',
        type: 'combo',
        count: 8,
        img: `${icons}/skill_4.jpg`,
        ex: true,
      },
    ],
  }

  protected readonly machine: Machine = {
    url: 'img/game/castle/stone.png',
    sound: 'storeSound',
    // From the cup at the end of the arm.
    lift: 65,
    salvos: {
      'hit-1': { count: 1, aim: 'near-enemy-center' },
      'hit-2': { count: 2, aim: 'near-enemy-center' },
      'hit-3': { count: 3, aim: 'near-enemy-center', scale: 1.5 },
      'hit-4': { count: 4, aim: 'highest-hp-enemy-center', scale: 2 },
    },
  }

  protected override showLanding(hitKey: string, point: Point3): void {
    const { x, y } = drawn(point)
    this.playBoomAnimation(dust, x, y, this.machine.salvos[hitKey]?.scale)
    this.sound('storeHitSound')
  }
}
