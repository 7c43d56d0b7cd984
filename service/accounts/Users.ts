import { randomBytes } from 'node:crypto'
import { opens, type Secret, seal } from './passwords.ts'

/** A student or teacher as the pages read the record; `userId` stands for `id` there. */
export interface User {
  id: number
  name: string
  realname: string
  mobile: string
  sex: 'M' | 'F' | ''
  /** "yyyy-MM-dd" or empty. */
  birthday: string
  avatarUrl: string
  /** 1 or 3: the name may be missing, 2: the telephone is to be proven, 0: nothing is missing. */
  verify: 0 | 1 | 2 | 3
  identity: 'S' | 'T'
  schoolId: number
  schoolName: string
}

/** All people, and the sessions of those who are signed in. */
export class Users {
  private readonly byId = new Map<number, User>()
  private readonly secrets = new Map<number, Secret>()
  private readonly sessions = new Map<string, User>()
  private nextId = 5001

  add(user: User, secret?: Secret): void {
    this.byId.set(user.id, user)
    if (secret) this.secrets.set(user.id, secret)
  }

  /** A new student, known by telephone alone. */
  register(mobile: string, realname: string): User {
    const user: User = {
      id: this.nextId++,
      name: mobile,
      realname,
      mobile,
      sex: '',
      birthday: '',
      avatarUrl: '',
      verify: 0,
      identity: 'S',
      schoolId: 0,
      schoolName: '',
    }
    this.add(user)
    return user
  }

  get(id: number): User | undefined {
    return this.byId.get(id)
  }

  byMobile(mobile: string): User | undefined {
    return mobile ? [...this.byId.values()].find(user => user.mobile === mobile) : undefined
  }

  /** The user whose account name or telephone this is, if the password is right. */
  async identify(name: string, password: string): Promise<User | undefined> {
    const user = [...this.byId.values()].find(other => other.name === name) ?? this.byMobile(name)
    return user && (await this.knows(user, password)) ? user : undefined
  }

  async knows(user: User, password: string): Promise<boolean> {
    const secret = this.secrets.get(user.id)
    return secret !== undefined && (await opens(password, secret))
  }

  async setPassword(user: User, password: string): Promise<void> {
    this.secrets.set(user.id, await seal(password))
  }

  /** Starts a session and tells its token. */
  signIn(user: User): string {
    const token = randomBytes(16).toString('hex')
    this.sessions.set(token, user)
    return token
  }

  signOut(token: string): void {
    this.sessions.delete(token)
  }

  signedIn(token: string): User | undefined {
    return this.sessions.get(token)
  }
}
