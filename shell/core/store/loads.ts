/*
 * Asks the service for the newest release, the homework and the practice list, and writes the
 * answers into the stores. Callers get the reply as well, and a failed request reaches them as a
 * rejection.
 */
import { log } from '#common/log'
import { type ApiReply, listOf } from '#common/read'
import { Api } from '../api/index.ts'
import { app } from '../app.ts'
import type { Fields } from '../http/options.ts'
import { type PracticeList, useApp, useHomework, useUserPractice } from './index.ts'

export async function checkUpdate(): Promise<void> {
  if (useApp().findUpdate) return
  const { release } = await Api.checkUpdate()
  // Negated so that an unreadable release ends here too: a comparison with NaN is false.
  if (!(Number(app.release) < Number(release))) return
  log.info('[Store.App checkUpdate] 发现新版本，当前版本app.release:', app.release)
  useApp().set({ findUpdate: true })
}

async function loadHomeworks(list: 'news' | 'history', fields?: Fields): Promise<ApiReply> {
  // Emptied before the request, so a failure leaves an empty list instead of the former one.
  useHomework().set({ [list]: [] })
  const reply = await Api.Homework.userHomeworks(fields)
  useHomework().set({ [list]: listOf(reply.hwUsers, homework => homework) })
  return reply
}

export const homeworkLoads = {
  loadNews: () => loadHomeworks('news', { hwStatus: 1 }),
  loadUserHomeworks: (fields?: Fields) => loadHomeworks('history', fields),
}

export async function loadList(fields?: Fields): Promise<ApiReply> {
  const reply = await Api.UserPractice.getUserPracticeList(fields).catch(error => {
    useUserPractice().clear()
    throw error
  })
  if (reply.err !== 0) throw reply
  useUserPractice().setList(reply.payload as PracticeList | undefined)
  return reply
}
