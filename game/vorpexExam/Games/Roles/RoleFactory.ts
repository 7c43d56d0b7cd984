/*
 * Turns role ids into role classes. The map starts empty and initDefaultRoles fills it from the id
 * in each class's own sheet, so until that has run every id resolves to DefaultRole. Creating a
 * role and listing its skills go through the same lookup, which makes them agree on an id that
 * isn't registered.
 */
import type { SkillDef } from '../skill/counting.ts'
import type { BaseRole } from './BaseRole.ts'
import type { RoleBoard } from './board.ts'
import { DefaultRole } from './DefaultRole.ts'
import { Role_Cannon } from './Role_Cannon.ts'
import { Role_FireMage } from './Role_FireMage.ts'
import { Role_IceMage } from './Role_IceMage.ts'
import { Role_Taoist } from './Role_Taoist.ts'
import { Role_Thrower } from './Role_Thrower.ts'
import { Role_Traveler } from './Role_Traveler.ts'
import { Role_WindElf } from './Role_WindElf.ts'

type RoleClass = (new (
  ...args: ConstructorParameters<typeof BaseRole>
) => BaseRole) &
  Pick<typeof BaseRole, 'sheet' | 'getSkills'>

const roles = [
  Role_Thrower,
  Role_Cannon,
  Role_Traveler,
  Role_Taoist,
  Role_IceMage,
  Role_WindElf,
  Role_FireMage,
]

const classes = new Map<number, RoleClass>()

const classOf = (roleId: number): RoleClass => classes.get(roleId) ?? DefaultRole

/** Knows which class plays which role. */
export const RoleFactory = {
  initDefaultRoles(): void {
    // Running this twice does no harm, but of two sheets with one id the later class wins.
    for (const role of roles) classes.set(role.sheet.roleId, role)
  },

  createRole: (roleId: number, row: object | undefined, board: RoleBoard): BaseRole =>
    new (classOf(roleId))(roleId, row, board),

  skillsOf: (roleId: number): SkillDef[] => classOf(roleId).getSkills(),
}
