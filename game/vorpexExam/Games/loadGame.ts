/*
 * Imports a duel's board and the answer panel on demand, loads the duel's resources beside them,
 * and then registers factories for both under the duel's name.
 */
import { type DuelGame, duelGames } from '../exam/round/Duel.ts'
import { publishGame } from '../globals.ts'
import { type Duel, loadDuel } from '../Resource.ts'

const boards: Record<Duel, () => Promise<DuelGame['board']>> = {
  async castle() {
    const { Castle } = await import('./castleParts.ts').then(publishGame)
    return () => new Castle()
  },
  async relay() {
    const { Relay } = await import('./relayParts.ts').then(publishGame)
    return players => new Relay(players)
  },
}

/** Fetches a game's code and pictures; from then on the exam can play it. */
export async function loadGame(duel: Duel): Promise<void> {
  const [board, { GameAction }] = await Promise.all([
    boards[duel](),
    import('./panelParts.ts').then(publishGame),
    loadDuel(duel),
  ])
  // Reached only when all three loads succeed; a failure rejects and registers nothing.
  duelGames[duel] = { board, panel: exam => new GameAction(exam) }
}
