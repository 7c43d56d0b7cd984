/*
 * Checks which values `oneAtATime` sends on and which failures reach its caller. The tests settle
 * the recorded requests by hand, and so decide what is still running when another value comes.
 */
import { expect, test } from 'vitest'
import { oneAtATime } from './oneAtATime.ts'

/** Each request waits until the test answers it. */
function service() {
  const requests: { value: string; resolve: () => void; reject: (reason: string) => void }[] = []
  const send = oneAtATime(
    (value: string) =>
      new Promise<void>((resolve, reject) => {
        requests.push({ value, resolve, reject })
      }),
  )
  return { send, requests, sent: () => requests.map(({ value }) => value) }
}

/**
 * The timer fires after the promise callbacks already queued, so `run` has taken its next value by
 * then.
 */
const settled = () => new Promise(resolve => setTimeout(resolve))

test('one request at a time, then the latest value', async () => {
  const { send, requests, sent } = service()
  const all = Promise.all([send('a'), send('b'), send('c')])
  await settled()
  expect(sent()).toEqual(['a'])
  requests[0].resolve()
  await settled()
  expect(sent()).toEqual(['a', 'c'])
  requests[1].resolve()
  await all
})

test('a failure counts only when no later value gets through', async () => {
  const { send, requests, sent } = service()
  const all = Promise.all([send('a'), send('b')])
  // `b` is already waiting, so this failure is swallowed; that of `c` below has nothing behind it
  // and gets through.
  requests[0].reject('down')
  await settled()
  requests[1].resolve()
  await all

  const last = send('c')
  requests[2].reject('down')
  await expect(last).rejects.toBe('down')
  const after = send('d')
  requests[3].resolve()
  await after
  expect(sent()).toEqual(['a', 'b', 'c', 'd'])
})
