/*
 * Drives the stores by name, as in `user/set`, through `store.commit`, `store.state` and
 * `store.getters`. Each test starts with a fresh active Pinia, so no state carries over from one
 * to the next.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { createApp } from 'vue'
import { log } from '#common/log'
import { store } from './byName.ts'
import { strict } from './strict.ts'

vi.mock('../lib/dialogs.ts', () => ({}))

beforeEach(() => void setActivePinia(createPinia()))

test('a change copies what the module knows, also when it is empty, and nothing else', () => {
  store.commit('user/set', { name: 'demo', mobile: '123', stranger: 1 })
  store.commit('user/set', { mobile: '' })
  expect(store.state.user).toMatchObject({ name: 'demo', mobile: '' })
  expect(store.state.user).not.toHaveProperty('stranger')
  // A nested record is merged, not replaced: `realname` keeps its empty start value although the
  // change names only `userId`.
  store.commit('pk/set', { owner: { userId: '7' } })
  expect(store.state.pk.owner).toEqual({ userId: '7', realname: '' })
  expect(() => store.commit('user/login')).toThrow('user/login')
})

test('a change outside of a mutation is reported', () => {
  const reported = vi.spyOn(log, 'error').mockImplementation(() => {})
  // Pinia holds plugins back until an app installs it; the installation also makes this Pinia the
  // active one, in place of that from `beforeEach`.
  createApp({}).use(createPinia().use(strict))
  store.commit('pk/usersPush', { userId: 1 })
  store.commit('generalQuestions/addResult', 1)
  store.commit('generalQuestions/clearQueData')
  expect(reported).not.toHaveBeenCalled()
  store.state.pk.users.push({ userId: 2 })
  expect(reported).toHaveBeenCalled()
})

test('questions meet their replies by order, a contest’s by id', () => {
  store.commit('homework/setQuestions', [
    { id: 1, q: '1,2', o: '3,4' },
    { id: 2, q: '5' },
  ])
  // The only reply has id 2 but position 0: by order it goes to question 1, by id to question 2.
  store.commit('homework/setReplies', [{ id: 2, u: '5' }])
  expect(store.getters['homework/questions']).toMatchObject([
    { qa: ['1', '2'], oa: ['3', '4'], u: '5' },
    { qa: ['5'] },
  ])
  expect(store.getters['homework/bsQuestions']).toEqual([
    { id: 1, q: '1,2', o: '3,4', qa: ['1', '2'], oa: ['3', '4'] },
    { id: 2, q: '5', qa: ['5'], u: '5' },
  ])
})
