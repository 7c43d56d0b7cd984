/** What a castle round brings to the page. */
export { PKgames } from '../data/PKgames.ts'
export { BulletManager } from './BulletManager.ts'
export { Castle } from './Castle.ts'
export { RoleFactory } from './Roles/RoleFactory.ts'
export { SkillBox } from './skill/SkillBox.ts'
