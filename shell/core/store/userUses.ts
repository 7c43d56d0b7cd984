import { defineStore } from 'pinia'
import { persistentData } from '#common/storage'
import { useUser } from './user.ts'

const langTypes = ['CN', 'EN', 'KOR', 'RUS', 'JA'] as const
export type LangCode = (typeof langTypes)[number]

/** A level standard or a formula order of the question bank. */
export interface Standard {
  id: number | string
  name: string
}

/** What one student of this device prefers. */
export interface UserUse {
  userId: number | string
  levelStandard?: Standard
  formulaStandard?: Standard
  /** Spoken numbers say the plus sign. */
  audioIncludePlus?: boolean
  /** Spoken numbers use the tens form. */
  audioTypeShi?: boolean
  /** Spoken numbers leave the units out. */
  audioNotUnit?: boolean
  langType?: LangCode
}

/** The preferences of every student who has used this device. */
export const useUserUses = defineStore('userUses', {
  state: () => ({ uses: [] as UserUse[] }),
  getters: {
    getUserUseByUserId: state => (id: UserUse['userId']) => state.uses.find(({ userId }) => userId === id),
    getUserUse(): UserUse | undefined {
      return this.getUserUseByUserId(useUser().userId)
    },
    getLevelStandard(): Standard | undefined {
      return this.getUserUse?.levelStandard
    },
    getFormulaStandard(): Standard | undefined {
      return this.getUserUse?.formulaStandard
    },
    /** Before a sign-in, the language last used on this device. */
    getLangType(): LangCode {
      return this.getUserUse?.langType ?? savedLanguage()
    },
  },
  actions: {
    setUserUse(values: UserUse) {
      const use = this.uses.find(({ userId }) => userId === values.userId)
      if (use) Object.assign(use, values)
      else this.uses.push({ ...values })
    },
  },
  persist: { key: 'shell.userUses' },
})

function savedLanguage(): LangCode {
  const saved = persistentData.get('langType')
  return langTypes.find(langType => langType === saved) ?? 'CN'
}
