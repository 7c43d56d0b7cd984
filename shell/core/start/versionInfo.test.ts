/*
 * Takes `compareVersions` through a first start, an unchanged one and both upgrades, checking the
 * event together with the record to keep.
 */
import { expect, test } from 'vitest'
import { compareVersions } from './versionInfo.ts'

const old = { app: '1.0.0', web: '260101000000' }

test.each([
  ['a first start', undefined, old, 'install', old],
  ['the same versions', old, old, undefined, old],
  [
    'new web content',
    old,
    { ...old, web: '260514161317' },
    'upgrade-web',
    { app: '1.0.0', web: '260514161317', previous: old },
  ],
  [
    'a new app, with or without new web content',
    old,
    { app: '1.1.0', web: '260514161317' },
    'upgrade-app',
    { app: '1.1.0', web: '260514161317', previous: old },
  ],
])('%s', (_name, last, current, event, info) => {
  // `toEqual` passes over undefined members, so an expected `event` of undefined also matches a
  // result without that key.
  expect(compareVersions(last, current)).toEqual({ info, event })
})
