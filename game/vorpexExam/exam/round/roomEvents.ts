/*
 * Turns what the room reports into calls on the exam and changes to the shared ranking and result
 * lists. Rankings are applied to the list before the exam is told to redraw or close, so that it
 * works with the new rows.
 */
import { changeRoundStatus } from '../../GApi/roundStatus.ts'
import { handleReconnect, type RoomEventHandlers } from '../../socket/roomEvents.ts'
import { applyRanking } from '../../state/ranking.ts'
import { $_RANK, StudentGameResultInfo, StudentRankList } from '../../state/round.ts'
import type { Exam } from '../Exam.ts'

/** Seconds from the room's warning to the close of the round. */
const lastSeconds = 5

/** What the exam does when the room tells it something. */
export function roomEvents(exam: Exam): RoomEventHandlers {
  return {
    handleRankPush(ranking) {
      // Must see the ranking before it is applied to the list; the function it returns runs only
      // afterwards.
      const replay = exam.noteAnswers(ranking)
      applyRanking(StudentRankList, ranking)
      replay()
      exam.needToChangeRank = true
      exam.gameTemplate?.updateAllUsersHearts?.()
      exam.awake()
    },
    handleRankCountDown: () => exam.startCountdown(lastSeconds),
    handleRankFinish(results) {
      applyRanking(StudentRankList, results)
      exam.needToChangeRank = true
      exam.updateRank()
      exam.htmlHideScroll()
      void changeRoundStatus('FINISHED')
      exam.roundCloses()
    },
    [handleReconnect]: () => exam.lineIsBack(),
    handleRoundCreated: () => exam.backToReadyRoom(),
    handleCreateRound() {
      if (exam.isTeacherView) exam.backToReadyRoom('createRound')
    },
    handleCreateQuestionsSuccess: blocks => exam.takePush({ blocks, time: $_RANK.lastServerTime }),
    handleGameOver(results) {
      // Replaces the contents but keeps the array itself, which other modules import. Without
      // results the earlier rows stay, and an open end screen is still asked to redraw.
      if (results) StudentGameResultInfo.splice(0, Number.POSITIVE_INFINITY, ...results)
      exam.rankEnd?.redrawData?.()
      exam.clearCastleSkillCDStorage()
    },
  }
}
