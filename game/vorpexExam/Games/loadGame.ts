import { type DuelGame, duelGames } from '../exam/round/Duel.ts'
import { type Duel, loadDuel } from '../Resource.ts'

const boards: Record<Duel, () => Promise<DuelGame['board']>> = {
  castle: () =>
    import('./Castle.ts').then(
      ({ Castle }) =>
        () =>
          new Castle(),
    ),
  relay: () =>
    import('./Relay.ts').then(
      ({ Relay }) =>
        players =>
          new Relay(players),
    ),
}

/** Fetches a game's code and pictures; from then on the exam can play it. */
export async function loadGame(duel: Duel): Promise<void> {
  const [board, { GameAction }] = await Promise.all([
    boards[duel](),
    import('./GameAction.ts'),
    loadDuel(duel),
  ])
  duelGames[duel] = { board, panel: exam => new GameAction(exam) }
}
