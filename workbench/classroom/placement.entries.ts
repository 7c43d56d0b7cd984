/*
 * Lists the scenes of the placement test: every family of questions combined with every kind of
 * test, one round with a clock and lives, and one page that enters through a room. The test itself
 * is chosen by the page's query, so the scenes open a round without classmates or questions of
 * their own.
 */
import type { GameSettings } from '#common/wire/settings'
import { timed } from '../../service/rooms/kinds.ts'
import { after, type Entry, group, type Query } from '../entry.ts'
import { classroomPage, classroomScene } from '../hosts/classroom.ts'

/**
 * The empty list is needed: without blocks, openRound would fill in its forty sums.
 */
const open = (game: GameSettings) => async () =>
  (await import('./roundsStage.ts')).openRound(game, { blocks: [], classmates: 0 })

const placement = (title: string, query: Query, game: GameSettings = {}): Entry =>
  after(2500, classroomScene(title, open(game), { query: { mode: 'aitest', ...query } }))

const families = { watch: 'Seen', listen: 'Heard', light: 'Flashed' }

const kinds: Readonly<Record<string, [title: string, suffix: string, query?: Query]>> = {
  Score: ['by score', '', { score: 1500 }],
  Steps: ['step by step', '', { aitestrule: 'order' }],
  Moves: ['abacus moves, by leaps', '_f'],
  MovesInOrder: ['abacus moves, in order', '_f', { aitestrule: 'order' }],
  Multiply: ['multiplication', '_multiply'],
  Divide: ['division', '_divide'],
}

/**
 * Three families times six kinds make 18 entries. For example, watch and Multiply become the key
 * watchMultiply with the mode 'watch_multiply'.
 */
const everyKind = Object.entries(families).flatMap(([family, name]) =>
  Object.entries(kinds).map(([kind, [title, suffix, query]]) => [
    family + kind,
    placement(`${name}: ${title}`, { aitestmode: family + suffix, ...query }),
  ]),
)

export default group('Classroom: placement test', {
  inRoom: after(
    2500,
    classroomPage('In a room, from its start', {
      query: { roomId: 1020, mode: 'aitest', aitestmode: 'watch_multiply' },
    }),
  ),
  timed: placement('With a clock and lives', { score: 1500 }, timed(5, { lifeCount: 3 }).game),
  ...Object.fromEntries(everyKind),
})
