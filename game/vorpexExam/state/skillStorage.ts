import { log } from '#common/log'
import { persistentData } from '#common/storage'
import { $_USER } from './round.ts'

/** Forgets how often the own player has used each skill of the castle game. */
export function clearCastleSkillCDStorage(screen = 'Castle'): void {
  if (!persistentData.remove(`castle_skill_cd_${$_USER.id}`))
    log.warn(`[${screen}] 清理技能CD存储失败:`, $_USER.id)
}
