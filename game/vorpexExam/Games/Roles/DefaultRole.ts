import { BaseRole } from './BaseRole.ts'
import { companion, hits, type RoleSheet } from './sheets/sheet.ts'

/** Stands in for a role that this page doesn't know: it is offered nowhere and does nothing. */
export class DefaultRole extends BaseRole {
  static override readonly sheet: RoleSheet = {
    roleId: 0,
    roleName: '',
    roleAvatar: '',
    roleIntro: '',
    allowChooseIn: [],
    ...hits(0, 0, 0),
    elfConfig: companion,
    aniConfig: [],
    skills: [],
  }

  playAttackAnimation(): void {}

  protected equip(): void {}
}
