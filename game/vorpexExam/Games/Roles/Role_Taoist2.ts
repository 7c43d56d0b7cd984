/*
 * Varies the traveler by overriding its hooks: another sheet, a longer giant form and looser rules
 * about waiting. Both giant steps run the inherited code and then stop the attack at once, while
 * the timers of the giant form run on. The role owns one sound object, which destroy has to
 * unload.
 */
import { pick } from '#common/random'
import { type Animation, tweens } from '#stage'
import type { tween } from '../../Util/tween.ts'
import type { Point3 } from '../flight.ts'
import type { BoardMonster } from './board.ts'
import { earlierTaoist, OwnSound } from './earlier.ts'
import { Role_Traveler as Traveler } from './Role_Traveler.ts'
import type { RoleContainer } from './RoleContainer.ts'

/** The priest with the traveler's clones and giant form: an earlier form of the role, which no round offers. */
export class Role_Traveler extends Traveler {
  static override readonly sheet = earlierTaoist

  protected override readonly faint = 0
  /**
   * The shrinking starts 1500 ms after the leap begins, half a second later than in the parent
   * class.
   */
  protected override readonly giantTime = 1500
  private readonly hitSound = new OwnSound('hit', '[行者] 攻击音效加载失败:')

  /** A move that is stopped never ends. */
  protected override readonly move: typeof tween = (target, ends, duration, ease, done) =>
    target && tweens.to(target, ends, duration, { ease, done })

  /** The giant doesn't keep other attacks waiting. */
  override releaseGiantFormSkill(container: RoleContainer, targetId: number, point?: Point3): void {
    // The stop has to come second, because the inherited method starts the attack. It also runs
    // when that method gives up for lack of clones or footing.
    super.releaseGiantFormSkill(container, targetId, point)
    this.stopAttack(container)
  }

  override dealGiantAttackDamage(...args: Parameters<Traveler['dealGiantAttackDamage']>): void {
    super.dealGiantAttackDamage(...args)
    this.stopAttack(args[0])
  }

  override findRandomMonster(_container?: RoleContainer, board = this.gameInstance): BoardMonster | null {
    const living = board.monsters.filter(monster => monster.isAlive)
    return pick(living) ?? null
  }

  override destroy(): void {
    this.hitSound.unload()
    super.destroy()
  }

  protected override get isFreeToCry(): boolean {
    return true
  }

  protected override moodEnded(): void {
    this.showIdle()
  }

  /**
   * Ignores which sound the caller names, so the blow and the giant's impact play the same clip.
   */
  protected override sound(): void {
    this.hitSound.play()
  }

  protected override failed(_container: RoleContainer, error: unknown): void {
    throw error
  }

  protected override footingOrStop(container: RoleContainer) {
    return this.footing(container)
  }

  protected override hasStalled(figure: Animation): boolean {
    return !figure.isPlaying
  }
}
