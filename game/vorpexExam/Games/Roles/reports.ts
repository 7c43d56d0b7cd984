import { log } from '#common/log'
import type { StudentAction } from '#common/wire/castle'
import { wsManager } from '../../socket/wsManager.ts'
import { $_RANK, $_USER } from '../../state/round.ts'
import type { BoardMonster } from './board.ts'
import type { Hit } from './sheets/sheet.ts'

/** Only the attacker's own page tells the service; all others replay what it passes on. */
export const isOwn = ({ userId }: { userId: number }): boolean =>
  userId === $_USER.id && $_RANK.viewPoint === 'student'

/** The monsters change only when the service has answered, on this page as on every other. */
export function reportHit(
  monsters: readonly BoardMonster[],
  { atk, statusEffects }: Pick<Hit, 'atk' | 'statusEffects'>,
): void {
  if (monsters.length === 0) return
  const hits = monsters.map(({ id }) => ({ entityId: id, damage: atk, statusEffects }))
  wsManager.gameEntityHit({ hits }).catch(error => log.warn('[BaseRole reportHit]', error))
}

export function reportAction(action: StudentAction): void {
  wsManager.gameStudentAction(action).catch(error => log.warn('[BaseRole reportAction]', error))
}
