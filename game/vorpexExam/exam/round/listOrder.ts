import * as v from 'valibot'
import { persistentData } from '#common/storage'
import { read } from '#common/wire/lenient'
import { $_RANK, $_USER } from '../../state/round.ts'

/*
 * Questions asked again and the room's later blocks both go to the end of the list, as they come. The room keeps
 * neither's moment, so this device does, for the places of which the student's answers tell nothing.
 */
const stored = v.object({ round: v.string(), copiesBefore: v.array(v.number()) })

const ownRound = (): string => [$_USER.id, $_RANK.roomId, $_RANK.roundId, $_RANK.starttime].join()

/** For each block that this device has seen of the round, how many questions asked again stand before it. */
export function recallOrder(): number[] | undefined {
  const order = read(stored, persistentData.read('roundListOrder'))
  return order?.round === ownRound() ? order.copiesBefore : undefined
}

export function rememberOrder(copiesBefore: readonly number[]): void {
  persistentData.set('roundListOrder', JSON.stringify({ round: ownRound(), copiesBefore }))
}
