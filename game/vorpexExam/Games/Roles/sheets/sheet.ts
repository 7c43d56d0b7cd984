import { type PointKind, pointKindOfRole, roleRow } from '#common/castle/catalogue'
import type { SkillDef } from '../../skill/counting.ts'

/** What a hit lays on a monster, for some milliseconds. */
export interface Affliction {
  type: string
  duration: number
}

/** An animation of a role, and where it stands from the role's feet. */
export interface FigureRow {
  key: string
  url: string
  offsetX: number
  offsetY: number
  scale?: number
}

export interface HitValues {
  /** Damage to each monster hit. */
  atk: number
  splashRadius: number
  maxSplashTargets: number
}

/** What an attack key shows and does; the hit values that it lacks are the role's. */
export interface AttackRow extends FigureRow, Partial<HitValues> {
  statusEffects?: readonly Affliction[]
  /** Where its shots start from the role's feet. */
  bulletOffsetX?: number
  bulletOffsetY?: number
  /** A piercing shot: how many monsters it may strike, and its size. */
  through?: number
  bulletWidth?: number
  bulletHeight?: number
  audio?: string
  /** A blow: how far from its monster the role shows up. */
  teleportDistance?: number
}

/** All that a role is, apart from how it moves. */
export interface RoleSheet extends HitValues {
  roleId: number
  roleName: string
  roleAvatar: string
  roleIntro: string
  allowChooseIn: readonly PointKind[]
  /** The idle figure ("normal") and its moods ("error", "success"). */
  elfConfig: readonly FigureRow[]
  aniConfig: readonly AttackRow[]
  /** Skill k, counted from 1, fires the key "hit-k". */
  skills: readonly SkillDef[]
}

/** What the catalogue says of a role. */
export function named(roleId: number) {
  const { name = '', avatar = '' } = roleRow(roleId) ?? {}
  return { roleId, roleName: name, roleAvatar: avatar, allowChooseIn: [pointKindOfRole(roleId)] }
}

export interface Hit extends HitValues {
  statusEffects: readonly Affliction[]
}

/** What one landing of a key does. */
export function hitOf(role: HitValues, rows: readonly AttackRow[], key: string): Hit {
  const {
    atk,
    splashRadius,
    maxSplashTargets,
    statusEffects = [],
  } = { ...role, ...rows.find(row => row.key === key) }
  return { atk, splashRadius, maxSplashTargets, statusEffects }
}

export const figureRow = (key: string, url: string, scale = 1): FigureRow => ({
  key,
  url,
  offsetX: 0,
  offsetY: 0,
  scale,
})

export const hits = (atk: number, splashRadius: number, maxSplashTargets: number): HitValues => ({
  atk,
  splashRadius,
  maxSplashTargets,
})

export const lasting = (type: string, duration: number) => ({ statusEffects: [{ type, duration }] })

export const knockback = lasting('knockback', 500)

/** The little elf who keeps the machines and the magic circles company. */
export const companion: readonly FigureRow[] = [
  { ...figureRow('error', 'pkgames/elf/cry.ani', 0.7), offsetX: 12 },
  figureRow('success', 'pkgames/elf/laugh.ani'),
  figureRow('normal', 'pkgames/elf/normal.ani', 0.7),
]

/** A role that has a figure of its own. */
export const ownFigure = (folder: string, scale: number): readonly FigureRow[] => [
  figureRow('error', `pkgames/role/${folder}/wrong.ani`, scale),
  figureRow('normal', `pkgames/role/${folder}/normal.ani`, scale),
]
