import { log } from '#common/log'
import { numberOf } from '#common/read'
import { copySpeedPresets } from '../../widgets/speed/storage.ts'
import { type GameChoice, presetOf } from './classroomPage.ts'

const patience = 3000

/**
 * Takes over the speeds that the student has chosen for the room's contest: those kept on the device may be another
 * student's. A slow service doesn't keep the room back.
 */
export async function refreshSpeeds({ roomId, matchId }: GameChoice): Promise<void> {
  const contest = numberOf(matchId)
  if (!roomId || !presetOf(contest)) return
  const copied = copySpeedPresets(contest).catch(error => log.warn('[BrisolExam] speeds:', error))
  await Promise.race([copied, new Promise(resolve => setTimeout(resolve, patience))])
}
