/** The live ranking: the service is asked on one beat, and the panel follows on another. */

import { log } from '#common/log'
import { stage, timers } from '#stage'
import { RankPanel } from '../components/RankPanel.ts'
import { type RankRow, rankRows } from '../model/ranking.ts'
import { SApi } from '../SApi/SApi.ts'
import type { SyncExamStage } from './SyncExamStage.ts'
import { widestRanking } from './stageLayout.ts'

const period = 1000
/**
 * The space above the panel, and the same again below its list.
 */
const top = 150

/**
 * The next request is timed from the end of the last, so a slow reply never has a second request
 * beside it. After a failure the previous rows stay.
 */
export async function getRankList(this: SyncExamStage): Promise<void> {
  try {
    const { payload } = await SApi.getMatchRank({ groupId: this.groupId }, { isBulky: true, isQuiet: true })
    this.responseStudentRank = rankRows(payload, this)
  } catch (failure) {
    log.warn('[SyncExamStage getRankList]', failure)
  }
  // The contest may end while a request is under way, when stopRanking finds no timer to clear.
  // Without this check the asking would start again.
  if (!this.isFinished) this.rankRequestTimer = setTimeout(() => this.getRankList(), period)
}

/**
 * Called at the start of each question's view; the flag keeps a second loop from being started.
 */
export function startRankPanel(this: SyncExamStage): void {
  if (!this.isRanked || this.isRankPanelTimerOn) return
  this.isRankPanelTimerOn = true
  timers.loop(period, this, showRanking)
}

function showRanking(this: SyncExamStage): void {
  // Copies, because initRank sorts its list in place and would otherwise disturb the service's
  // order.
  const rows = this.responseStudentRank.map(row => ({ ...row }))
  if (!rows.length) return
  if (this.rankPanel) this.updateRank(rows)
  else this.initRank(rows)
}

export function initRank(this: SyncExamStage, rows: RankRow[]): void {
  const count = rows.length
  this.studentRank = rows.sort((a, b) => a.id - b.id)
  const panel = new RankPanel(this.studentRank)
  // Five rows need 75 * 3 + 70 * 2 + 130 = 495. From ten rows on the height stays at 845, and the
  // rest is reached by dragging.
  const needed = 75 * Math.min(count, 3) + 70 * Math.min(Math.abs(count - 3), 7) + 130
  const scale = Math.min((widestRanking * stage.width) / panel.width, (stage.height - top) / needed)
  panel.vPanel.height = stage.height - 2 * top
  panel.hLabel.height = Math.max(panel.vPanel.height, 72 * count)
  this.rankPanel = this.addChild(panel).set({ x: 0, y: top, zOrder: 100, scaleX: scale, scaleY: scale })
  this.updateQuestionRegion()
}

/** The service's order gives the places. Who wasn't in the first list gets no row. */
export function updateRank(this: SyncExamStage, rows: readonly RankRow[]): void {
  const shown = new Map(this.studentRank?.map(row => [row.id, row]))
  // Writes into the row objects that studentRank already holds. For an unknown id the values go
  // into a throwaway object.
  for (const [k, { id, wrong, right, score }] of rows.entries())
    Object.assign(shown.get(id) ?? {}, { rank: k + 1, wrong, right, score })
  this.rankPanel?.renewData()
}

/**
 * Ends both beats, the panel's loop on the stage's timers and the page's timer for the next
 * request.
 */
export function stopRanking(this: SyncExamStage): void {
  timers.clear(this, showRanking)
  clearTimeout(this.rankRequestTimer)
}
