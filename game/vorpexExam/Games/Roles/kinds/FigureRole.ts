import type { Point } from '#stage'
import { BaseRole } from '../BaseRole.ts'
import { face, perform } from '../figures.ts'
import type { RoleContainer } from '../RoleContainer.ts'

/** A role that stands in the field in person: an idle figure, and one for its attack. */
export abstract class FigureRole extends BaseRole {
  isFacingRight = true
  /** Its home. */
  initialPosition: Point | undefined
  /** Where the running attack began. */
  originalPosition: Point | undefined

  setFacingDirection(facingRight: boolean): void {
    if (facingRight === this.isFacingRight) return
    this.isFacingRight = facingRight
    if (this.elfAnimation) face(this.elfAnimation, facingRight, this.row('normal').scale)
  }

  override playErrorAnimation(container: RoleContainer, loop = false): void {
    super.playErrorAnimation(container, loop)
    if (container.tempErrorAnimation) face(container.tempErrorAnimation, this.isFacingRight)
  }

  protected equip(container: RoleContainer): void {
    this.attackAnimation = container.addChild(this.figure(this.row('hit-1'))).set({ visible: false })
    this.initialPosition = { x: container.x, y: container.y }
  }

  protected rememberStart(container: RoleContainer): void {
    const footing = this.footing(container)
    if (!footing) return
    this.initialPosition ??= { x: footing.baseX, y: footing.baseY }
    this.originalPosition = { ...this.initialPosition }
  }

  /** The attack figure takes the idle one's place, and plays once. */
  protected pose(container: RoleContainer): void {
    container.visible = true
    this.hideIdle()
    if (this.attackAnimation) perform(this.attackAnimation)
  }
}
