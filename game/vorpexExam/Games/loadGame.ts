import { type DuelGame, duelGames } from '../exam/round/Duel.ts'
import { publishGame } from '../globals.ts'
import { type Duel, loadDuel } from '../Resource.ts'

const boards: Record<Duel, () => Promise<DuelGame['board']>> = {
  async castle() {
    const { Castle, ...parts } = await import('./castleParts.ts')
    publishGame({ Castle, ...parts })
    return () => new Castle()
  },
  async relay() {
    const { Relay } = await import('./Relay.ts')
    publishGame({ Relay })
    return players => new Relay(players)
  },
}

/** Fetches a game's code and pictures; from then on the exam can play it. */
export async function loadGame(duel: Duel): Promise<void> {
  const [board, { GameAction }] = await Promise.all([
    boards[duel](),
    import('./GameAction.ts'),
    loadDuel(duel),
  ])
  publishGame({ GameAction })
  duelGames[duel] = { board, panel: exam => new GameAction(exam) }
}
