import { type Answer, isUnderWay, readResults } from '#common/wire/room'
import { changeRoundStatus } from '../../GApi/roundStatus.ts'
import { SApi } from '../../SApi/SApi.ts'
import { isOf } from '../../state/ranking.ts'
import { holdPushes } from '../../state/roomQuestions.ts'
import { $_RANK, $_USER } from '../../state/round.ts'
import { TimeCalibration } from '../../state/serverTime.ts'
import type { Exam } from '../Exam.ts'

/**
 * After a lost connection: the exam takes the questions that it has missed, or is left when the round is over.
 * Gives what the room has booked of the student.
 */
export async function bookedAnswers(exam: Exam): Promise<Answer[]> {
  holdPushes()
  const { payload } = await SApi.getPkRoomDetail({ id: $_RANK.roomId })
  if (exam.destroyed) return []
  const { pkRoundStatus, pkRoundId, pkRoundPlayerVOList, servertime } = payload
  const answers = readResults(pkRoundPlayerVOList.find(isOf($_USER.id))?.results ?? '')
  void changeRoundStatus(pkRoundStatus)
  if (servertime) TimeCalibration.calibrateServerTime(servertime)
  // Whoever has gone on elsewhere meanwhile comes in anew, too.
  const isSame = isUnderWay(pkRoundStatus) && pkRoundId === $_RANK.roundId && !exam.isBehind(answers)
  if (isSame) exam.catchUp(payload)
  else exam.backToReadyRoom()
  return answers
}
