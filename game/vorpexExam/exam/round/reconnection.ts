import { type Answer, readResults } from '#common/wire/room'
import { GApi } from '../../GApi/GApi.ts'
import { SApi } from '../../SApi/SApi.ts'
import { $_RANK, $_USER } from '../../state/round.ts'
import type { Exam } from '../Exam.ts'
import { isOf } from '../ranking/ranking.ts'

/** After a lost connection: what the room has of the student. When the round is over, the exam is left. */
export async function bookedAnswers(exam: Exam): Promise<Answer[]> {
  const { payload } = await SApi.getPkRoomDetail({ id: $_RANK.roomId })
  if (exam.destroyed) return []
  const { pkRoundStatus, pkRoundId, pkRoundPlayerVOList } = payload
  $_RANK.pkRoundStatus = pkRoundStatus
  GApi.post('pkRoundStatusChange', pkRoundStatus)
  const isRunning = pkRoundStatus === 'RUNNING' || pkRoundStatus === 'WILL_BE_CLOSED'
  if (!isRunning || pkRoundId !== $_RANK.roundId) exam.backToReadyRoom()
  return readResults(pkRoundPlayerVOList.find(isOf($_USER.id))?.results ?? '')
}
