import { GApi } from '../../GApi/GApi.ts'
import type { RoomEventHandlers } from '../../socket/roomEvents.ts'
import { $_RANK, StudentGameResultInfo, StudentRankList } from '../../state/round.ts'
import { clearCastleSkillCDStorage } from '../../state/skillStorage.ts'
import type { Exam } from '../Exam.ts'
import { addQuestions } from '../questions/paper.ts'
import { applyRanking } from '../ranking/ranking.ts'

/** Seconds from the room's warning to the close of the round. */
const lastSeconds = 5

/** What the exam does when the room tells it something. */
export function roomEvents(exam: Exam): RoomEventHandlers {
  const renewRank = () => {
    if (exam.hud) exam.hud.needToChangeRank = true
  }
  return {
    handleRankPush(ranking) {
      applyRanking(StudentRankList, ranking)
      renewRank()
      exam.hud?.calibrateClockTime()
    },
    handleRankCountDown: () => exam.roundEnd.startCountdown(lastSeconds),
    handleRankFinish(results) {
      applyRanking(StudentRankList, results)
      renewRank()
      exam.hud?.updateRank()
      exam.htmlHideScroll()
      $_RANK.pkRoundStatus = 'FINISHED'
      GApi.post('pkRoundStatusChange', 'FINISHED')
      exam.roundEnd.endCountdown()
      exam.roundEnd.rankEnds()
    },
    handleReconnect: () => void exam.reports.reconnected(),
    handleRoundCreated: () => exam.backToReadyRoom(),
    handleCreateRound() {
      if (exam.isTeacherView) exam.backToReadyRoom('createRound')
    },
    handleCreateQuestionsSuccess(blocks) {
      $_RANK.questions.push(...blocks)
      addQuestions(exam, blocks)
    },
    handleGameOver(results) {
      StudentGameResultInfo.splice(0, Number.POSITIVE_INFINITY, ...results)
      clearCastleSkillCDStorage()
    },
  }
}
