/*
 * Plays one expired login through `withLogin`, with a shell whose "login" stays open until the
 * test calls `signIn`.
 */
import { expect, test, vi } from 'vitest'
import type { MessageLine } from '#common/bridge/line'
import type { HostMethods } from '#common/bridge/methods'
import { withLogin } from './expiredLogin.ts'

test('only a question that matters opens the sign-in; whatever is refused meanwhile waits for it', async () => {
  // `withLogin` compares `otherWindow` with this object; were they the same, it would hand back
  // the refusal.
  vi.stubGlobal('window', {})
  let signIn = () => {}
  let isSignedIn = false
  const post = vi.fn(async (method: string) => {
    if (method === 'login') await new Promise<void>(done => (signIn = done))
    return 'token'
  })
  const shell = { otherWindow: {}, post } as unknown as MessageLine<HostMethods>
  const askSignedIn = withLogin(shell, () => {
    isSignedIn = true
  })
  const ask = async () => ({ err: isSignedIn ? 0 : -1 })

  expect(await askSignedIn(ask, true)).toEqual({ err: -1 })
  expect(post).not.toHaveBeenCalled()
  const important = askSignedIn(ask)
  await vi.waitFor(() => expect(post).toHaveBeenCalledOnce())
  const quiet = askSignedIn(ask, true)
  // One microtask lets the quiet question be refused and join the open sign-in before that ends.
  await Promise.resolve()
  signIn()
  expect(await Promise.all([important, quiet])).toEqual([{ err: 0 }, { err: 0 }])
  expect(post.mock.calls).toEqual([['login', expect.anything()], ['getToken']])
})
