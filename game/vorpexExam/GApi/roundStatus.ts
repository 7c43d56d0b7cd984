import type { RoundStatus } from '#common/wire/room'
import { setRoundStatus } from '../state/roundChanges.ts'
import { GApi } from './GApi.ts'

/** The host hears of every change; done when it has answered. */
export function changeRoundStatus(status: RoundStatus): Promise<unknown> {
  setRoundStatus(status)
  return GApi.post('pkRoundStatusChange', status)
}
