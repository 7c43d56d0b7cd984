import { clock } from '#common/clock'
import { insist } from '#shared/insist'
import { SApiCore } from './SApiCore.ts'

/** How long each request is waited for that the contest can't go on without. */
export const patience = 12_000
/** After this another one goes out beside it, in case a silent line has swallowed it. */
const pause = 4000

/** Gives the first answer; `ask` sees the later ones too. For what may reach the service more than once. */
export async function untilAnswered<Reply>(ask: () => Promise<Reply>): Promise<Reply> {
  let requests = 0
  try {
    const { reply, number, sent } = await insist(async () => {
      const [number, sent] = [++requests, clock.now()]
      // While the student signs in again, the first ones wait for that.
      if (number * pause > patience) return new Promise<never>(() => {})
      return { reply: await ask(), number, sent }
    }, pause)
    // It has overtaken the first one, so the line has swallowed what was sent by then.
    if (number > 1) SApiCore.giveUpOlder(clock.now() - sent)
    return reply
  } catch (failure) {
    SApiCore.giveUpOlder(patience)
    throw failure
  }
}
