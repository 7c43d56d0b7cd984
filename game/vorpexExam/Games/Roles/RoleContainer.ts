import type { PointKind } from '#common/castle/catalogue'
import { type Animation, type Label, Sprite } from '#stage'
import type { Point3 } from '../flight.ts'
import type { AttackRow, FigureRow, HitValues } from './sheets/sheet.ts'

export interface RoleData extends HitValues {
  id: number
  name: string
  avatar: string
  intro: string
  allowChooseIn: readonly PointKind[]
  nameLabelOffsetX: number
  nameLabelOffsetY: number
  /** The role shows right and wrong answers by itself. */
  haself: boolean
  elf: readonly FigureRow[]
  ani: readonly AttackRow[]
}

/** Where an attack goes, and at whom if the role names its target. */
export interface LandingPoint extends Point3 {
  entityId?: number
}

/** What the board asks of a role that stands in its scene. */
export interface PlacedRole {
  /** Without a landing point the role aims by itself; with one it replays what another page did. */
  playAttackAnimation(container: RoleContainer, hitKey?: string, landingPoint?: LandingPoint): void
  playErrorAnimation(container: RoleContainer, loop?: boolean): void
  playSuccessAnimation(container: RoleContainer): void
  /** Whether the skill of this index has all it needs beyond being charged. */
  canFire(skill: number): boolean
  updateClonesPosition?(container: RoleContainer): void
  destroy(): void
}

/** A student's role in the scene; its origin is at the role's feet. A strike ends all timers that it owns. */
export class RoleContainer extends Sprite {
  readonly roleId: number
  readonly dataSource: { userId: number; roleId: number; pointId: number; role: RoleData }
  /** The figure that the board measures. */
  roleAnimation: Animation | undefined
  nameLabel: Label | undefined
  canShoot: boolean | undefined
  /** The key of the latest blow. */
  currentHitType: string | undefined
  /** A machine's shot while it plays, and the resting figure that it hides. */
  tempHitAnimation: Animation | undefined
  originalAnimation: Animation | undefined
  tempErrorAnimation: Animation | undefined
  tempSuccessAnimation: Animation | undefined

  constructor(
    public roleInstance: PlacedRole,
    readonly roleData: RoleData,
    readonly userId: number,
    pointId: number,
  ) {
    super()
    this.name = `userRole_${userId}`
    this.roleId = roleData.id
    this.dataSource = { userId, roleId: this.roleId, pointId, role: roleData }
  }

  get showsMood(): boolean {
    return this.tempErrorAnimation !== undefined || this.tempSuccessAnimation !== undefined
  }
}
