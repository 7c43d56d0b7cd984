import type { SkillDef } from '../skill/counting.ts'
import type { BaseRole } from './BaseRole.ts'
import type { RoleBoard } from './board.ts'
import { DefaultRole } from './DefaultRole.ts'
import { Role_Cannon } from './Role_Cannon.ts'
import { Role_Thrower } from './Role_Thrower.ts'

type RoleClass = (new (
  ...args: ConstructorParameters<typeof BaseRole>
) => BaseRole) &
  Pick<typeof BaseRole, 'sheet' | 'getSkills'>

const classes = new Map<number, RoleClass>()

const classOf = (roleId: number): RoleClass => classes.get(roleId) ?? DefaultRole

/** Knows which class plays which role. */
export const RoleFactory = {
  initDefaultRoles(): void {
    for (const role of [Role_Thrower, Role_Cannon]) classes.set(role.sheet.roleId, role)
  },

  createRole: (roleId: number, row: object | undefined, board: RoleBoard): BaseRole =>
    new (classOf(roleId))(roleId, row, board),

  skillsOf: (roleId: number): SkillDef[] => classOf(roleId).getSkills(),
}
