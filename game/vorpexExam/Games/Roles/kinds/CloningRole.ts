import { type Animation, ease, type Point, Sprite, timers } from '#stage'
import { clearTween, type tween } from '../../../Util/tween.ts'
import type { BoardMonster } from '../board.ts'
import { putAway, stand } from '../figures.ts'
import type { RoleContainer } from '../RoleContainer.ts'
import { SideStrikeRole } from './SideStrikeRole.ts'
import type { TeleportTarget } from './strike.ts'

export const spots = ['left', 'center', 'right'] as const

type Spot = (typeof spots)[number]

export interface CloneRecord {
  /** A child of the scene: it stays where it is when the role moves. */
  container: Sprite & { teleportTarget?: TeleportTarget }
  normalAnimation: Animation
  attackAnimation: Animation
  position: Spot
  /** The role's ground point when the clone was made. */
  originalBaseX: number
  originalBaseY: number
  isAttacking: boolean
  /** Of the running strike. */
  originalPosition?: Point
  currentTargetMonster?: BoardMonster
  /** Its fading in. */
  tweenClone?: ReturnType<typeof tween>
  tweenNormal?: ReturnType<typeof tween>
}

/** In a row in front of the role. */
const placeOf = ({ position, originalBaseX, originalBaseY }: CloneRecord): Point => ({
  x: originalBaseX + 50 * (spots.indexOf(position) - 1),
  y: originalBaseY + 30,
})

/** A fighter who summons up to three copies of itself at half its size. */
export abstract class CloningRole extends SideStrikeRole {
  readonly clones: CloneRecord[] = []
  /** The handler that keeps the clones at their spots, while it is armed. */
  clonePositionUpdateTimer: (() => void) | 0 = 0

  get hasAllClones(): boolean {
    return this.clones.length >= spots.length
  }

  playSummonAnimation(container: RoleContainer, key: string): void {
    const row = this.attackRow(key)
    if (!this.footingOrStop(container) || this.hasAllClones || !row) return
    this.startAttack(container)
    this.dropMood(container)
    this.hideIdle()
    if (this.attackAnimation) putAway(this.attackAnimation)
    const gesture = container.addChild(this.figure(row))
    gesture.once('complete', this, () => {
      this.releaseShadowCloneSkill(container)
      gesture.destroy()
      this.showIdle()
      this.stopAttack(container)
    })
  }

  releaseShadowCloneSkill(container: RoleContainer): void {
    const free = spots.find(spot => this.clones.every(clone => clone.position !== spot))
    if (free) this.createClone(container, free, true)
  }

  createClone(container: RoleContainer, position: Spot, fadeIn = true): Sprite | undefined {
    const footing = !this.hasAllClones && this.footingOrStop(container)
    if (!footing) return undefined
    const sprite = new Sprite().set({ name: `traveler_clone_${this.clones.length}` })
    const small = (key: string, loop: boolean): Animation => {
      const row = this.row(key)
      return sprite.addChild(this.figure({ ...row, scale: (row.scale ?? 1) / 2 }, loop))
    }
    const clone: CloneRecord = {
      container: this.gameInstance.gameBox.addChild(sprite),
      normalAnimation: small('normal', true),
      attackAnimation: small('hit-1', false).set({ visible: false }),
      position,
      originalBaseX: footing.baseX,
      originalBaseY: footing.baseY,
      isAttacking: false,
    }
    stand(sprite, placeOf(clone))
    this.clones.push(clone)
    if (!fadeIn) return sprite
    for (const node of [sprite, ...sprite.children]) node.alpha = 0
    clone.tweenClone = this.move(sprite, { alpha: 1 }, 300, ease.sineOut)
    clone.tweenNormal = this.move(clone.normalAnimation, { alpha: 1 }, 300, ease.sineOut)
    return sprite
  }

  /** Puts the idle clones back where they were made. */
  updateClonesPosition(container: RoleContainer): void {
    if (!this.footingOrStop(container)) return
    for (const clone of this.clones) if (!clone.isAttacking) stand(clone.container, placeOf(clone))
  }

  /** Does so every 100 ms, as long as there are clones. */
  startClonePositionUpdate(container: RoleContainer): void {
    this.stopClonePositionUpdate()
    this.clonePositionUpdateTimer = () => {
      if (this.clones.length > 0) this.updateClonesPosition(container)
      else this.stopClonePositionUpdate()
    }
    timers.loop(100, this, this.clonePositionUpdateTimer)
  }

  clearClones(): void {
    this.stopClonePositionUpdate()
    for (const { container } of this.clones.splice(0)) container.destroy()
  }

  override destroy(): void {
    this.clearClones()
    super.destroy()
  }

  /** Ends its fades and moves, and shows it in full. */
  protected steady({ container }: CloneRecord): void {
    for (const node of [container, ...container.children]) {
      clearTween(node)
      node.alpha = 1
    }
  }

  private stopClonePositionUpdate(): void {
    if (this.clonePositionUpdateTimer) timers.clear(this, this.clonePositionUpdateTimer)
    this.clonePositionUpdateTimer = 0
  }
}
