/*
 * Walks a question host over a list of two and notes the current reply after each step.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, test } from 'vitest'
import { useQuestionHost } from './questionHost.ts'

test('it steps through the questions with their replies, and stays inside the list', () => {
  setActivePinia(createPinia())
  const host = useQuestionHost({})
  host.setQuestions([{ q: '1,2' }, { q: '3,4' }])
  host.setReplies([{ u: '3' }, { u: '7' }])
  // From index 0, `prev` is ignored; at index 1, so are `next` and `go(5)`.
  const replies = [host.prev, host.next, host.next, () => host.go(5), host.prev].map(step => {
    step()
    return host.reply.value.u
  })
  expect(replies).toEqual(['3', '7', '7', '7', '3'])
})
