/*
 * Plays a priest who answers every hit key with the same hit-1 strike. Two bolt methods stand
 * beside that strike: one lands it on the monster it is aimed at, the other sends bolts to points
 * on the path and reports the damage around them. Both draw through showBolt, which keeps its
 * holder sprite in specialEffects while the bolt is visible and runs the follow-up only after
 * clearing it away.
 */
import { type Point, Sprite } from '#stage'
import { layer } from '../BulletManager.ts'
import { onGround } from '../flight.ts'
import { Thunder, type ThunderOptions } from '../skill/Thunder.ts'
import { activePathOf } from './board.ts'
import { earlierTaoist, OwnSound } from './earlier.ts'
import { baseOf } from './kinds/MeleeRole.ts'
import { SideStrikeRole } from './kinds/SideStrikeRole.ts'
import type { LandingPoint, RoleContainer } from './RoleContainer.ts'
import { isOwn, reportHit } from './reports.ts'

const [first, second, third] = earlierTaoist.skills
const note = '「累积答对10题解锁」在敌人前进的路上降下三道雷电，威力超强，还能让敌人麻痹！'

const chain = {
  lineWidth: 5,
  outerColor: '#00FFFF',
  branchCount: 1,
  jitterAmount: 40,
  segmentCount: 10,
  fadeInDuration: 200,
}
const storm = { lineWidth: 8, branchCount: 7, jitterAmount: 50, segmentCount: 12 }

const shock = {
  atk: 30,
  statusEffects: [
    { type: 'paralyze', duration: 2000 },
    { type: 'hit', duration: 500 },
  ],
}

/** The priest who only strikes, and never waits: an earlier form of the role, which no round offers. */
export class Role_Taoist2 extends SideStrikeRole {
  /**
   * Spreads into new objects, so the shared earlier sheet keeps its own note for the third skill.
   */
  static override readonly sheet = { ...earlierTaoist, skills: [first, second, { ...third, note }] }

  readonly teleportDistance = 100
  protected readonly blowSound = 'hit2Sound'
  private readonly hitSound = new OwnSound('hit2', '[道士] 攻击音效加载失败:')

  /** A bolt to the monster of the running strike, and then that strike's hit. */
  castChainBolt(container: RoleContainer): void {
    const monster = this.currentTargetMonster
    if (!monster) return
    // A function, because the position is read twice: for drawing the bolt, and again half a
    // second later for the hit, when the monster may have walked on.
    const feet = () => onGround(this.gameInstance.getMonsterPosition(monster))
    this.showBolt(container, 50, feet(), chain, () =>
      this.land(container, feet(), container.currentHitType ?? 'hit-1'),
    )
  }

  /** Three bolts onto the monsters' path, one after the other. */
  castPathBolts(container: RoleContainer): void {
    const { path } = activePathOf(this.gameInstance)
    for (const [index, share] of [0.3, 0.5, 0.7].entries()) {
      // On a path of 10 points the shares pick the indices 3, 5 and 7.
      const point = path[Math.floor(path.length * share)]
      // The bolts start at 0, 200 and 400 ms and last 500 ms each, so all three overlap for a
      // moment.
      this.after(200 * index, () =>
        this.showBolt(container, 100, point, storm, () => this.shockAround(container, point)),
      )
    }
  }

  override destroy(): void {
    this.hitSound.unload()
    super.destroy()
  }

  protected override mustWait(): boolean {
    return false
  }

  protected dispatch(container: RoleContainer, _key: string, landingPoint?: LandingPoint): void {
    const { point, targetId } = this.takeAim(container, landingPoint)
    // The strike and its announcement both use hit-1, whatever key came in.
    this.playSingleAttack(container, 'hit-1', targetId, point)
    this.announce(container, 'hit-1', { ...point, entityId: targetId })
  }

  protected override sound(): void {
    this.hitSound.play()
  }

  /** From above the role to a point, for half a second. */
  private showBolt(
    container: RoleContainer,
    lift: number,
    to: Point,
    look: Partial<ThunderOptions>,
    done: () => void,
  ): void {
    const footing = this.footing(container)
    // Without a footing there is no bolt and done never runs, so the hit or the damage that hangs
    // on it is dropped too.
    if (!footing) return
    const from = baseOf(footing)
    const holder = this.gameInstance.gameBox.addChild(new Sprite().set({ zOrder: layer.shot }))
    const bolt = new Thunder(holder, from.x, from.y, lift, to.x, to.y, 0, look)
    this.specialEffects.push(holder)
    this.after(500, () => {
      bolt.destroy()
      this.specialEffects.splice(this.specialEffects.indexOf(holder), 1)
      holder.destroy()
      done()
    })
  }

  private shockAround(container: RoleContainer, { x, y }: Point): void {
    // The bolts may be drawn on several pages, but the damage is reported only where the role is
    // the page's own.
    if (!isOwn(container)) return
    reportHit(
      this.findMonstersInSplashRange(x, y, 0, 200, 999).map(({ monster }) => monster),
      shock,
    )
  }
}
