import { persistentData } from '#common/storage'
import { $_USER } from './round.ts'

/** Forgets how often the own player has used each skill of the castle game. */
export const clearCastleSkillCDStorage = (): void => persistentData.remove(`castle_skill_cd_${$_USER.id}`)
