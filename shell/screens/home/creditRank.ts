/*
 * Gathers the credit ranking page by page in one reactive object, with the student's own place
 * beside it. `rankLoadPush` asks `loadRank` for the page after the present one, and does nothing
 * while `isLoaded` is false. Arriving rows are appended, so the list grows in the order of the
 * answers.
 */
import { reactive } from 'vue'
import { log } from '#common/log'
import { Api } from '../../core/api/index.ts'
import type { CreditRank } from '../../core/api/student.ts'
import { catchError, catchErrorMessage } from '../../core/lib/failures.ts'
import { useUser } from '../../core/store/index.ts'

/** The ranking of all students by credit, one page after the other, and the student's own place. */
export function useCreditRank() {
  const ranking = reactive({
    /** A page has arrived, and no other is due. */
    isLoaded: false,
    pageNum: 1,
    pages: 0,
    pageSize: 10,
    rows: [] as (Omit<CreditRank, 'rank'> & { ranking: number })[],
    own: { ranking: '-' as number | string, credit: 0 },
  })
  let requests = 0

  async function loadRank({ pageNum }: { pageNum?: number } = {}): Promise<void> {
    // A call without a page number asks for the present page, unless it has arrived; after a
    // failure it thus repeats the same page.
    if (pageNum) Object.assign(ranking, { pageNum, isLoaded: false })
    if (ranking.isLoaded) return
    const request = ++requests
    try {
      const { records, current, pages } = (
        await Api.getCreditRank({ pageSize: ranking.pageSize, pageNum: ranking.pageNum })
      ).payload
      ranking.isLoaded = true
      // Only the latest request may add rows.
      if (request !== requests) return
      ranking.rows.push(
        ...records.map(({ rank, ...row }) => ({
          ...row,
          realname: row.realname || row.userId,
          ranking: rank,
        })),
      )
      // A zero or absent value from the service leaves the known one in place.
      ranking.pageNum = current || ranking.pageNum
      ranking.pages = pages || ranking.pages
    } catch (error) {
      catchErrorMessage(error)
    }
  }

  function rankLoadPush(): void {
    if (!ranking.isLoaded) return
    if (ranking.pageNum >= ranking.pages) log.debug('已经是最后一页，无需加载')
    else void loadRank({ pageNum: ranking.pageNum + 1 })
  }

  async function getUserScore(): Promise<void> {
    try {
      const { rank, credit } = (await Api.getMyCreditRank({ userId: useUser().userId })).payload
      // A rank of 0 or none is shown as a dash.
      ranking.own = { ranking: rank || '-', credit }
    } catch (error) {
      catchError(error)
    }
  }

  return { ranking, loadRank, rankLoadPush, getUserScore }
}
