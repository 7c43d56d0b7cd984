import { defineStore } from 'pinia'
import { cookie, tokenCookie } from '#common/cookie'
import { log } from '#common/log'
import { textOf } from '#common/read'
import type { PersistentKey } from '#common/storage'
import { copyKnown } from './copyKnown.ts'

/** A student's entry in a class. */
export interface ClassStudent {
  id: number
  uuserId: number
  name: string
  avatarUrl: string
  mobile: string
  score: number
}

/** A class of the student, as the classroom service gives it. */
export interface ClassRecord {
  id: number
  className: string
  vxSchoolId: number
  vxStudents: ClassStudent[]
}

/** What the login service tells of an account. */
export interface AccountRecord {
  /** The empty text until the account has been loaded in this page's life. */
  userId: number | string
  name: string
  schoolId: number
  schoolName: string
  mobile: string
  /** Empty while the profile is not complete. */
  realname: string
  identity: string
  sex: string
  birthday: string
  avatarUrl: string
  /** 1 and 3 ask for a full name, 2 for a verified phone. */
  verify: number | undefined
}

export interface UserState extends AccountRecord {
  token: string
  /** True while a game or exam runs. */
  antiAddictionStopped: boolean
  /** What the service switches on or off for this version of the app. */
  showMatch: string
  jiangXin: string
  yanJi: string
  showLevel: string
  disableFn: string[]
  disableNote: string
  schoolLogo: string
  /** Columns of the home screen to hide. */
  columnLimit: string[] | null
  /** The student's credit in the first class. */
  vorpexCredit: number
  vxClass: ClassRecord[]
}

const nobody = (): UserState => ({
  token: '',
  userId: '',
  name: '',
  schoolId: 0,
  schoolName: '',
  mobile: '',
  realname: '',
  identity: '',
  sex: '',
  birthday: '',
  avatarUrl: '',
  verify: undefined,
  antiAddictionStopped: false,
  showMatch: '',
  jiangXin: '',
  yanJi: '',
  showLevel: '',
  disableFn: [],
  disableNote: '',
  schoolLogo: '',
  columnLimit: null,
  vorpexCredit: 0,
  vxClass: [],
})

/** The signed-in student; only the token outlives the page. */
export const useUser = defineStore('user', {
  state: nobody,
  actions: {
    set(values: Partial<UserState>) {
      copyKnown(this.$state, values)
    },

    /** Forgets the student; preferences stay for the next time. */
    clear() {
      this.set({ ...nobody(), columnLimit: [] })
      cookie.remove(tokenCookie)
      log.debug('[store user.clear] remove cookie')
    },
  },
  persist: {
    key: 'shell.user' satisfies PersistentKey,
    pick: ['token'],
    afterHydrate: ({ store }) => Object.assign(store, { token: textOf(store.token) }),
  },
})

export const getColumnLimit = (): void => useUser().set({ columnLimit: [] })
