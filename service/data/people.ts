import type { User } from '../accounts/Users.ts'
import type { Member } from '../classroom/SchoolClass.ts'

const student: Omit<User, 'id' | 'name'> = {
  realname: '',
  mobile: '',
  sex: '',
  birthday: '',
  avatarUrl: '',
  verify: 0,
  identity: 'S',
  schoolId: 1,
  schoolName: '晨光小学',
}

/** The accounts that can sign in; their numbers belong to no telephone. */
export const accounts: User[] = [
  { ...student, id: 2001, name: 'demo', realname: '林小满', mobile: '10000002001', sex: 'F' },
  { ...student, id: 2002, name: 'demo2', realname: '周子航', mobile: '10000002002', sex: 'M' },
  { ...student, id: 2003, name: 'teacher', realname: '陈老师', mobile: '10000002003', identity: 'T' },
  { ...student, id: 2004, name: 'newbie', verify: 1 },
  { ...student, id: 2005, name: 'phone', realname: '许安然', mobile: '10000002005', verify: 2 },
  { ...student, id: 2006, name: 'phone2', realname: '何一诺', verify: 2 },
  { ...student, id: 2007, name: 'empty', realname: '沈知远' },
]

export const teacherId = 2003

/** Name and credit; together the credits show every title. */
const classmateRows: [name: string, credit: number][] = [
  ['王梓涵', 0],
  ['李沐阳', 260],
  ['张语桐', 700],
  ['刘浩然', 1350],
  ['陈思远', 2100],
  ['杨若曦', 3200],
  ['赵天佑', 4600],
  ['黄诗雨', 6300],
  ['吴俊熙', 8800],
  ['徐可欣', 11_900],
  ['孙嘉树', 15_800],
  ['马清妍', 21_000],
  ['朱景行', 27_500],
  ['胡一鸣', 35_000],
  ['郭雨薇', 45_600],
  ['高子墨', 58_000],
  ['罗晨曦', 72_400],
  ['郑书瑶', 93_000],
  ['梁博文', 124_000],
  ['宋佳宁', 170_000],
  ['唐小鱼', 950],
  ['韩星辰', 5200],
]

export const firstSimulated = 3001

export const isSimulated = (userId: number): boolean => userId >= firstSimulated

/** The class has 22 simulated members, and a larger room as many more as it needs; every third has no portrait. */
export function simulated(id: number): Member {
  const index = id - firstSimulated
  const [name] = classmateRows[index % classmateRows.length]
  const [family] = classmateRows[(index + Math.floor(index / classmateRows.length)) % classmateRows.length]
  return {
    id,
    name: family[0] + name.slice(1),
    mobile: `100****${id}`,
    avatarUrl: index % 3 === 2 ? '' : `/avatar/robot/avatar_${(index % 7) + 1}.png`,
  }
}

export const schoolClass = {
  id: 1,
  className: '三年级一班',
  vxSchoolId: 1,
  /** Each member's credit at the start; `demo` stands shortly before a new title. */
  credits: new Map<number, number>([
    [2001, 1900],
    [2002, 640],
    ...classmateRows.map(([, credit], index): [number, number] => [firstSimulated + index, credit]),
  ]),
}

/** Of all demo accounts, unless `DEMO_PASSWORD` names another. */
export const usualDemoPassword = 'abacus'
