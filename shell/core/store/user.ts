import { defineStore } from 'pinia'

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
  vorpexCredit: 0,
  vxClass: [],
})

/** The signed-in student; only the token outlives the page. */
export const useUser = defineStore('user', {
  state: nobody,
  persist: { key: 'shell.user', pick: ['token'] },
})
