import type { Fields } from '../http/call.ts'
import { Refused } from '../refused.ts'
import type { User } from './Users.ts'

type Profile = Partial<Pick<User, 'realname' | 'sex' | 'birthday' | 'avatarUrl'>>

const rules: Record<keyof Profile, RegExp> = {
  realname: /^\s*\S.{0,29}$/,
  sex: /^[MF]$/,
  birthday: /^\d{4}-(0[1-9]|1[0-2])-(0[1-9]|[12]\d|3[01])$/,
  avatarUrl: /^(https?:\/\/\S{1,500})?$/,
}

const complaints: Record<keyof Profile, string> = {
  realname: '请输入姓名（最多30个字）',
  sex: '性别错误，请更正',
  birthday: '生日错误，请更正',
  avatarUrl: '头像地址错误',
}

/** The profile fields among what a page sends. */
export function profileFrom(fields: Fields): Profile {
  const profile: Partial<Record<keyof Profile, string>> = {}
  for (const name of Object.keys(rules) as (keyof Profile)[]) {
    const value = fields[name]
    if (value === undefined) continue
    if (!rules[name].test(value)) throw new Refused(complaints[name])
    profile[name] = value.trim()
  }
  return profile as Profile
}

/** What a new telephone brings: an account that it belongs to, or a profile for a new one. */
export function registrationFrom(text: string): { account?: Fields; profile: Profile } {
  const fields = textsOf(text)
  if (fields.name !== undefined) return { account: fields, profile: {} }
  const profile = profileFrom(fields)
  if (!profile.realname) throw new Refused(complaints.realname)
  return { profile }
}

/** The texts of a JSON record. */
export function textsOf(json: string): Fields {
  try {
    const record: unknown = JSON.parse(json)
    return Object.fromEntries(Object.entries(record ?? {}).filter(([, value]) => typeof value === 'string'))
  } catch {
    throw new Refused('请求格式错误')
  }
}
