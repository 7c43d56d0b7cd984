/*
 * Makes the calls of one group from the rows of `declared`, whose names have the form
 * `Group.call`. The types take the same names apart, so a misspelt group or call fails to compile.
 */
import type { ApiReply } from '#common/read'
import type { Fields } from '../http/options.ts'
import { type Call, call } from './call.ts'
import { type DeclaredRow, declared } from './urls/declared.ts'
import { Urls } from './urls/index.ts'

type Named = NonNullable<Extract<DeclaredRow, { length: 4 }>[3]>
type Group = Named extends `${infer Name}.${string}` ? Name : never
/**
 * Tests each name of the union separately: for the group `PK`, `PK.x` gives `x` and `ClassPK.x`
 * gives nothing.
 */
type CallsOf<Name extends Group, All = Named> = All extends `${Name}.${infer Call}` ? Call : never

const withHeaderToken: readonly Group[] = ['Mind', 'UserPractice']

/** The calls of a group that no screen makes; their fields and replies are the caller's to know. */
export function declaredCalls<Name extends Group>(group: Name) {
  const calls = declared.flatMap(([constant, , kind, name]) => {
    if (!kind || !name.startsWith(`${group}.`)) return []
    const extras = {
      withHeaderToken: withHeaderToken.includes(group),
      ...(kind !== 'postFile' && { defaults: {} }),
    }
    return [[name.slice(group.length + 1), call(kind, Urls[constant], '自定义请求', extras)]]
  })
  return Object.fromEntries(calls) as Record<CallsOf<Name>, Call<Fields | FormData | undefined, ApiReply>>
}
