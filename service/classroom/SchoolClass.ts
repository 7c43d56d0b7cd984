import type { Users } from '../accounts/Users.ts'
import { isSimulated, schoolClass, simulated } from '../data/people.ts'

/** A member of the class as the others see him. */
export interface Member {
  id: number
  name: string
  mobile: string
  /** An address, or a path on this service. */
  avatarUrl: string
}

/** The one class and the points that its members have won. */
export class SchoolClass {
  private readonly credits = new Map(schoolClass.credits)

  constructor(private readonly users: Users) {}

  credit(userId: number): number {
    return this.credits.get(userId) ?? 0
  }

  addCredit(userId: number, points: number): void {
    this.credits.set(userId, this.credit(userId) + points)
  }

  member(id: number): Member {
    const user = this.users.get(id)
    if (user) return { id, name: user.realname || user.name, mobile: user.mobile, avatarUrl: user.avatarUrl }
    return isSimulated(id) ? simulated(id) : { id, name: '', mobile: '', avatarUrl: '' }
  }

  /** The class as the pages read it; `origin` completes the portraits' paths. */
  record(origin: string) {
    const { id, className, vxSchoolId } = schoolClass
    const vxStudents = [...this.credits].map(([userId, score], index) => {
      const { name, avatarUrl, mobile } = this.member(userId)
      const portrait = avatarUrl.startsWith('/') ? origin + avatarUrl : avatarUrl
      return { id: index + 1, uuserId: userId, name, avatarUrl: portrait, mobile, score }
    })
    return { id, className, vxSchoolId, vxStudents }
  }

  has(userId: number): boolean {
    return this.credits.has(userId)
  }
}
