/*
 * Drives the node check through its outcomes: a node kept, left, offered again, chosen by the
 * user, or unchanged because nothing answers. `up` decides which nodes answer, `confirmBox` plays
 * the user's reply, and `stored` takes the place of `localStorage`. Fake timers make the
 * ten-second waits immediate.
 */
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useUser } from '../store/index.ts'
import { Common } from './account.ts'
import { checkServiceNode, setServiceNode } from './serviceNode.ts'
import { Urls } from './urls/index.ts'

// Vitest lifts this above the imports, so `serviceNode.ts` already receives the mocked `Common`.
vi.mock('./account.ts', () => ({ Common: { commonGet: vi.fn() } }))

const confirmBox = vi.fn()
const view = { $confirm: confirmBox }
const accepted = vi.fn()
const stored = new Map<string, string>()

/** Lets only these nodes answer. */
const up = (...nodes: ('default' | 'serverNode1')[]) =>
  vi
    .mocked(Common.commonGet)
    .mockImplementation(address =>
      nodes.some(node => Urls.nodeProbe(node) === address)
        ? Promise.resolve({ err: 0 })
        : Promise.reject('down'),
    )

beforeEach(() => {
  setActivePinia(createPinia())
  vi.useFakeTimers()
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => stored.set(key, value),
  })
})

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.resetAllMocks()
  stored.clear()
  Urls.currentNode = 'default'
})

test('a node that answers is kept without a word', async () => {
  up('default', 'serverNode1')
  await checkServiceNode(view, 'serverNode1', accepted)
  expect([stored.get('serverNode'), Urls.currentNode]).toEqual(['serverNode1', 'serverNode1'])
  expect(confirmBox).not.toHaveBeenCalled()
})

test('a silent node is offered to be left for one that answers', async () => {
  up('default')
  confirmBox.mockResolvedValue(true)
  await checkServiceNode(view, 'serverNode1', accepted)
  expect([stored.get('serverNode'), Urls.currentNode]).toEqual(['default', 'default'])
  expect(accepted).toHaveBeenCalledWith('default')
})

test('a refused offer comes back after ten seconds, until the node answers again', async () => {
  up('serverNode1')
  confirmBox.mockResolvedValue(false)
  await checkServiceNode(view, '')
  // One millisecond short of the wait, so that the next step pins the second offer to exactly
  // 10000.
  await vi.advanceTimersByTimeAsync(9999)
  expect(confirmBox).toHaveBeenCalledTimes(1)
  await vi.advanceTimersByTimeAsync(1)
  expect(confirmBox).toHaveBeenCalledTimes(2)
  up('default')
  await vi.advanceTimersByTimeAsync(20000)
  expect(confirmBox).toHaveBeenCalledTimes(2)
  // The empty name was probed as `default`, but the check keeps the name as it was passed.
  expect(Urls.currentNode).toBe('')
})

test('a node that the user chooses after a refusal stays', async () => {
  up('serverNode1')
  confirmBox.mockResolvedValue(false)
  await checkServiceNode(view, '')
  setServiceNode('serverNode1')
  // With both nodes answering, a repeated check would put the empty name back; the pending one has
  // to notice the new choice and stop.
  up('default', 'serverNode1')
  await vi.advanceTimersByTimeAsync(20000)
  expect(Urls.currentNode).toBe('serverNode1')
})

test('an offer waits for the end of a game', async () => {
  up('serverNode1')
  confirmBox.mockResolvedValue(true)
  useUser().set({ antiAddictionStopped: true })
  await checkServiceNode(view, '', accepted)
  // The check repeated at 10000 still finds the game running and waits again; the one at 20000
  // makes the offer, and still knows `accepted`.
  await vi.advanceTimersByTimeAsync(10000)
  expect(confirmBox).not.toHaveBeenCalled()
  useUser().set({ antiAddictionStopped: false })
  await vi.advanceTimersByTimeAsync(10000)
  expect(accepted).toHaveBeenCalledWith('serverNode1')
})

test('when no node answers, nothing changes', async () => {
  up()
  await checkServiceNode(view, 'default')
  expect(stored.size).toBe(0)
  expect(confirmBox).not.toHaveBeenCalled()
})
