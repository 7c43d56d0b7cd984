import { GApi } from '../../GApi/GApi.ts'
import type { RoomEventHandlers } from '../../socket/roomEvents.ts'
import { $_RANK, StudentGameResultInfo, StudentRankList } from '../../state/round.ts'
import { clearCastleSkillCDStorage } from '../../state/skillStorage.ts'
import type { Exam } from '../Exam.ts'
import { applyRanking } from '../ranking/ranking.ts'

/** Seconds from the room's warning to the close of the round. */
const lastSeconds = 5

/** What the exam does when the room tells it something. */
export function roomEvents(exam: Exam): RoomEventHandlers {
  return {
    handleRankPush(ranking) {
      const replay = exam.noteAnswers(ranking)
      applyRanking(StudentRankList, ranking)
      replay()
      exam.needToChangeRank = true
      exam.gameTemplate?.updateAllUsersHearts?.()
      exam.calibrateClockTime()
    },
    handleRankCountDown: () => exam.startCountdown(lastSeconds),
    handleRankFinish(results) {
      applyRanking(StudentRankList, results)
      exam.needToChangeRank = true
      exam.updateRank()
      exam.htmlHideScroll()
      $_RANK.pkRoundStatus = 'FINISHED'
      GApi.post('pkRoundStatusChange', 'FINISHED')
      exam.endCountdown('end')
    },
    handleReconnect: () => void exam.reports.reconnected(),
    handleRoundCreated: () => exam.backToReadyRoom(),
    handleCreateRound() {
      if (exam.isTeacherView) exam.backToReadyRoom('createRound')
    },
    handleCreateQuestionsSuccess(blocks) {
      $_RANK.questions.push(...blocks)
      exam.appendQuestions(blocks)
    },
    handleGameOver(results) {
      StudentGameResultInfo.splice(0, Number.POSITIVE_INFINITY, ...results)
      exam.rankEnd?.redrawData?.()
      clearCastleSkillCDStorage()
    },
  }
}
