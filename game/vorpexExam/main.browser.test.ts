/*
 * Loads the real entry module and checks that the page gets as far as its waiting room. As
 * `main.ts` starts on import, the mocks have to be in place before it is imported.
 */
import { expect, test, vi } from 'vitest'
import { GApi } from './GApi/GApi.ts'
import { Resource } from './Resource.ts'
import { wsManager } from './socket/wsManager.ts'
import { page } from './Util/page.ts'

// Tests run in a frame, and a page in a frame is never a developer's.
vi.mock('./state/environment.ts', async original => ({
  ...(await original<object>()),
  environmentOf: () => ({ runEnv: 0, env: 'prod', isTestingInLocal: false, isTestingInLocal2: true }),
}))

test('a page that a developer opens by itself starts itself, and publishes what it has', async () => {
  document.head.append(Object.assign(document.createElement('base'), { href: '/game/vorpexExam/' }))
  // A promise that never settles keeps the test from opening a connection.
  vi.spyOn(wsManager, 'connect').mockReturnValue(new Promise(() => {}))
  // The page is its own host here, so its messages come back to it.
  GApi.otherWindow = window
  const posted = vi.spyOn(GApi, 'post')
  const { started } = await import('./main.ts')
  await started
  // `results` runs parallel to `calls`, so the index of the "init" call finds its promise.
  await posted.mock.results[posted.mock.calls.findIndex(([method]) => method === 'init')].value
  expect(page.readyRoom).toBeInstanceOf(Reflect.get(window, 'ReadyRoom'))
  expect([Resource.all.length, Resource.sounds.countdown2]).toEqual([54, 'sounds/backwards.mp3'])
  await expect.poll(() => Reflect.get(window, 'ui')?.components?.ConfirmDialogUI).toBeDefined()
})
