/*
 * Gathers the classes, data and layouts of a castle round behind a single module, so that one
 * import brings them together.
 */
import { CastleUI } from '../ui/duel/CastleUI.ts'
import { skillItemUI, skillUI } from '../ui/duel/skill.ts'

/** What a castle round brings to the page. */
export { PKgames } from '../data/PKgames.ts'
export { BulletManager } from './BulletManager.ts'
export { Castle } from './Castle.ts'
export { BaseRole } from './Roles/BaseRole.ts'
export { DefaultRole } from './Roles/DefaultRole.ts'
export { Role_Cannon } from './Roles/Role_Cannon.ts'
export { Role_FireMage } from './Roles/Role_FireMage.ts'
export { Role_IceMage } from './Roles/Role_IceMage.ts'
export { Role_Taoist } from './Roles/Role_Taoist.ts'
export { Role_Thrower } from './Roles/Role_Thrower.ts'
export { Role_Traveler } from './Roles/Role_Traveler.ts'
export { Role_WindElf } from './Roles/Role_WindElf.ts'
export { RoleFactory } from './Roles/RoleFactory.ts'
export { SkillBox } from './skill/SkillBox.ts'
export { SkillItem } from './skill/SkillItem.ts'
export { Thunder } from './skill/Thunder.ts'

/**
 * The three layouts are imported above rather than re-exported, because they are handed on inside
 * this object; the two skill layouts sit under role.skill, and readers depend on that nesting.
 */
export const layouts = { CastleUI, role: { skill: { skillUI, skillItemUI } } }
