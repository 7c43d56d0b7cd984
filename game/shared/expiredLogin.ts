import type { MessageLine } from '#common/bridge/line'
import type { HostMethods } from '#common/bridge/methods'
import { errIsLogout } from '#common/http'
import { log } from '#common/log'
import { type ApiReply, textOf } from '#common/read'

/**
 * Gives a page its way to ask the service whatever becomes of the login: when that has expired, the shell signs the
 * student in over the page, and what was refused is asked once more. All who are refused meanwhile wait for that. What
 * is quiet doesn't begin it.
 */
export function withLogin(shell: MessageLine<HostMethods>, takeToken: (token: string) => void) {
  let signIns = 0
  let signingIn: Promise<void> | undefined

  async function signIn(): Promise<void> {
    await shell.post('login', { from: 'gamePage', iframeRedirect: '' })
    takeToken(textOf(await shell.post('getToken')))
    signIns++
  }

  return async (ask: () => Promise<ApiReply>, isQuiet = false): Promise<ApiReply> => {
    const before = signIns
    const reply = await ask()
    const { otherWindow } = shell
    // A page that is opened by itself has nobody to ask.
    if (reply.err !== errIsLogout || !otherWindow || otherWindow === window) return reply
    log.warn('[withLogin] 用户未登录')
    if (before === signIns) {
      if (isQuiet && !signingIn) return reply
      signingIn ??= signIn().finally(() => {
        signingIn = undefined
      })
      await signingIn
    }
    return ask()
  }
}
