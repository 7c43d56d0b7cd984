import type { Point3 } from '../flight.ts'
import { companion, figureRow, hits, type RoleSheet } from './sheet.ts'
import { type Machine, WallRole } from './WallRole.ts'

const cannon = { url: 'pkgames/role/cannon/shoot.ani', offsetX: -10, offsetY: -30 }
const muzzle = { ...cannon, bulletOffsetX: 96, bulletOffsetY: -60 }
const icons = 'img/game/role/cannon'

/** Fires bombs that hit all round where they land; the largest hits the whole board. */
export class Role_Cannon extends WallRole {
  static override readonly sheet: RoleSheet = {
    roleId: 2,
    roleName: '重炮手',
    roleAvatar: 'img/game/castle/avatar-user-cannon.png',
    roleIntro: '嘭嘭嘭！城堡里最响亮的"音乐家"。用大炮轰击敌人，发出震耳欲聋的响声，让敌人闻风丧胆！',
    allowChooseIn: ['s1'],
    ...hits(5, 80, 999),
    elfConfig: companion,
    aniConfig: [
      { key: 'hit-1', ...muzzle, ...hits(5, 80, 99999) },
      { key: 'hit-2', ...muzzle, ...hits(5, 80, 99999) },
      { key: 'hit-3', ...muzzle, ...hits(45, 99999, 99999) },
      { key: 'error', ...cannon, url: 'pkgames/role/cannon/wrong.ani' },
      figureRow('boom', 'pkgames/role/cannon/boom.ani'),
    ],
    skills: [
      {
        name: '爆裂射击',
        note: '发射一颗会爆炸的炮弹，能同时攻击多个敌人！',
        type: 'normal',
        img: `${icons}/skill_1.png`,
      },
      {
        name: '双重炮击',
        note: '「累积答对3题解锁」连续发射两枚炮弹，让敌人无处可逃！',
        type: 'acc',
        count: 3,
        img: `${icons}/skill_2.png`,
      },
      {
        name: '天降正义',
        note: '「累积答对20题解锁」发射超级强大的炮弹，能攻击到屏幕上的所有敌人！',
        type: 'acc',
        count: 20,
        img: `${icons}/skill_3.png`,
        ex: true,
      },
    ],
  }

  protected readonly machine: Machine = {
    url: 'img/game/castle/bomb.png',
    sound: 'shootSound',
    salvos: {
      'hit-1': { count: 1, aim: 'near-enemy-bottom' },
      'hit-2': { count: 2, aim: 'near-enemy-bottom' },
      'hit-3': { count: 1, aim: 'near-enemy-bottom', scale: 4, fixed: { x: 1082, y: 598, z: 0 } },
    },
  }

  protected override showLanding(hitKey: string, { x, y }: Point3): void {
    this.playBoomAnimation(this.row('boom'), x, y, this.machine.salvos[hitKey]?.scale)
    this.sound('boomSound')
  }
}
