/*
 * Turns untyped parts of service replies into the records that the rest of the shell works with.
 * Members are picked by name, so whatever is not listed here is dropped, and a new member needs
 * both its type and a line in the reader.
 */
import { isRecord, listOf, numberOf, textOf } from '#common/read'
import type { AccountRecord, ClassRecord, Standard } from '../store/index.ts'

type Outside = Readonly<Record<string, unknown>>

/** A school's practice set; `parts` is the JSON text of its parts. */
export interface ParameterSet {
  id: number
  vxSchoolId: number
  title: string
  parts: string
}

/**
 * A numeric id stays a number and anything else goes through `textOf`, so ids from different
 * replies may differ in type.
 */
const idOf = (value: unknown): number | string => (typeof value === 'number' ? value : textOf(value))

export const readAccount = (value: unknown): AccountRecord => {
  // Anything but a record is read as an empty one, so the caller gets an account object even from
  // a missing answer.
  const account: Outside = isRecord(value) ? value : {}
  // `verify` keeps absent apart from zero: null or a missing member gives undefined, while 0 is
  // read as a number.
  return {
    userId: idOf(account.userId),
    name: textOf(account.name),
    schoolId: numberOf(account.schoolId),
    schoolName: textOf(account.schoolName),
    mobile: textOf(account.mobile),
    realname: textOf(account.realname),
    identity: textOf(account.identity),
    sex: textOf(account.sex),
    birthday: textOf(account.birthday),
    avatarUrl: textOf(account.avatarUrl),
    verify: account.verify == null ? undefined : numberOf(account.verify),
  }
}

export const readClass = (value: Outside): ClassRecord => ({
  id: numberOf(value.id),
  className: textOf(value.className),
  vxSchoolId: numberOf(value.vxSchoolId),
  vxStudents: listOf(value.vxStudents, student => ({
    id: numberOf(student.id),
    uuserId: numberOf(student.uuserId),
    name: textOf(student.name),
    avatarUrl: textOf(student.avatarUrl),
    mobile: textOf(student.mobile),
    score: numberOf(student.score),
  })),
})

export const readParameterSet = (value: Outside): ParameterSet => ({
  id: numberOf(value.id),
  vxSchoolId: numberOf(value.vxSchoolId),
  title: textOf(value.title),
  parts: textOf(value.parts),
})

export const readStandard = (value: Outside): Standard => ({ id: idOf(value.id), name: textOf(value.name) })
