import { type Answer, isUnderWay, type RoomDetail, readResults } from '#common/wire/room'
import { changeRoundStatus } from '../../GApi/roundStatus.ts'
import { SApi } from '../../SApi/SApi.ts'
import { isOf } from '../../state/ranking.ts'
import { holdPushes } from '../../state/roomQuestions.ts'
import { $_RANK, $_USER } from '../../state/round.ts'
import { TimeCalibration } from '../../state/serverTime.ts'
import type { Exam } from '../Exam.ts'

const answersIn = ({ pkRoundPlayerVOList }: RoomDetail): Answer[] =>
  readResults(pkRoundPlayerVOList.find(isOf($_USER.id))?.results ?? '')

/** Leaves a round that is over, or in which the student has gone on elsewhere; tells whether the exam goes on. */
function goesOn(exam: Exam, room: RoomDetail): boolean {
  const { pkRoundStatus, pkRoundId, servertime } = room
  void changeRoundStatus(pkRoundStatus)
  if (servertime) TimeCalibration.calibrateServerTime(servertime)
  const isSame =
    isUnderWay(pkRoundStatus) && pkRoundId === $_RANK.roundId && !exam.isOvertaken(answersIn(room))
  if (isSame) exam.awake()
  else exam.backToReadyRoom()
  return isSame
}

/**
 * After a lost connection: the exam takes the questions that it has missed, unless it is left. Gives what the room has
 * booked of the student.
 */
export async function bookedAnswers(exam: Exam): Promise<Answer[]> {
  holdPushes()
  const { payload } = await SApi.getPkRoomDetail({ id: $_RANK.roomId })
  if (exam.destroyed) return []
  if (goesOn(exam, payload)) exam.catchUp(payload)
  return answersIn(payload)
}

/** After a sleep that the connection may have outlived: the room tells how late it is, without disturbing anybody. */
export async function lookAfterSleep(exam: Exam): Promise<void> {
  const { payload } = await SApi.getPkRoomDetail({ id: $_RANK.roomId }, { isQuiet: true })
  if (!exam.destroyed && !exam.isPkEnded) goesOn(exam, payload)
}
