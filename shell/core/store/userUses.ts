import { defineStore } from 'pinia'
import { log } from '#common/log'
import { listOf } from '#common/read'
import type { PersistentKey } from '#common/storage'
import { persistentData } from '#common/storage'
import { copyKnown } from './copyKnown.ts'
import { useUser } from './user.ts'

export const langTypes = ['CN', 'EN', 'KOR', 'RUS', 'JA'] as const
export type LangCode = (typeof langTypes)[number]

/** A level standard or a formula order of the question bank. */
export interface Standard {
  id: number | string
  name: string
  /** A name of several parts as it is shown. */
  nameTrans?: string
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
  /** The music of team duels is off. */
  pkBackgroundAudioMutd?: boolean
  /** The comics that the student has seen. */
  comicNameArr?: string[]
  mathGrade?: { gradeId: number; name: string }
  recommendHwAutoArchive?: unknown
}

const preferences: (keyof UserUse)[] = [
  'levelStandard',
  'formulaStandard',
  'audioIncludePlus',
  'audioTypeShi',
  'audioNotUnit',
  'langType',
  'pkBackgroundAudioMutd',
  'comicNameArr',
  'mathGrade',
  'recommendHwAutoArchive',
]

/** The preferences of every student who has used this device. */
export const useUserUses = defineStore('userUses', {
  state: () => ({ uses: [] as UserUse[] }),
  getters: {
    getUserUseByUserId:
      state =>
      (id = useUser().userId) =>
        state.uses.find(({ userId }) => userId === id),
    getUserUse(): UserUse | undefined {
      return this.getUserUseByUserId()
    },
    getLevelStandard(): Standard | undefined {
      return this.getUserUse?.levelStandard
    },
    getFormulaStandard(): Standard | undefined {
      return this.getUserUse?.formulaStandard
    },
    getpkBackgroundAudioMutd(): boolean {
      return this.getUserUse?.pkBackgroundAudioMutd === true
    },
    getcomicNameArr(): string[] {
      return this.getUserUse?.comicNameArr ?? []
    },
    getmathGrade(): NonNullable<UserUse['mathGrade']> {
      return this.getUserUse?.mathGrade ?? { gradeId: 1, name: '启蒙' }
    },
    /** Before a sign-in, the language last used on this device. */
    getLangType(): LangCode {
      return this.getUserUse?.langType ?? savedLanguage()
    },
  },
  actions: {
    setUserUse(values: UserUse) {
      log.debug('[UserUses setUserUse] opts.userId:', values.userId)
      const own = () => this.uses.find(({ userId }) => userId === values.userId)
      if (!own() && values.userId !== undefined) this.uses.push({ userId: values.userId })
      const use = own()
      if (use) copyKnown(use, values, preferences)
    },
  },
  persist: {
    key: 'shell.userUses' satisfies PersistentKey,
    // Whatever the device has kept, the start goes on.
    afterHydrate: ({ store }) => Object.assign(store, { uses: listOf(store.uses, readUse) }),
  },
})

const readLanguage = (value: unknown) => langTypes.find(langType => langType === value)
const readUse = (use: Record<string, unknown>) => ({ ...use, langType: readLanguage(use.langType) })

function savedLanguage(): LangCode {
  return readLanguage(persistentData.get('langType')) ?? 'CN'
}
