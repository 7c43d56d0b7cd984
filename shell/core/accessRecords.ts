/*
 * Builds records of screen visits and app events and passes them to `Api.recordAccess`. The
 * details travel as JSON text in `gameParams`, and the timestamp tells when a record was built,
 * even if it is sent later.
 */
import type { RouteLocationNormalized } from 'vue-router'
import { log } from '#common/log'
import { type AccessRecord, Api } from './api/index.ts'
import { app } from './app.ts'
import { describeDevice, deviceUuid } from './native/device.ts'
import { router } from './router.ts'

type Place = Pick<RouteLocationNormalized, 'path' | 'query'>
type AppEvent = { event: string; [detail: string]: unknown }

const accessRecord = (gameName: string, params: object): AccessRecord => ({
  gameName,
  gameVersion: app.release,
  gameParams: JSON.stringify(params),
  timestamp: Date.now(),
})

const send = (record: AccessRecord) => Api.recordAccess(record).catch(log.debug)

export const here = (): Place => {
  const { path, query } = router.original.currentRoute.value
  return { path, query }
}

export function accessRecordGuard(accessName: string, { path, query }: Place): void {
  const record = accessRecord(accessName, { path, query, event: router.recordEvent })
  // The record and the device's identifier are ready before the timer starts; only the sending
  // waits for a later task.
  setTimeout(send, 0, { ...record, deviceUuid: deviceUuid() })
}

/** Notes what has happened to the app: at once, or after `delay` milliseconds. */
export function recordAppEvent(event: AppEvent, delay?: number): void {
  const record = accessRecord('vorpex', event)
  if (event.event === 'start') {
    log.info('[Main] 启动APP，查询设备信息')
    record.deviceInfo = describeDevice()
  }
  // A delay of 0 still goes through the timer.
  if (delay === undefined) void send(record)
  else setTimeout(send, delay, record)
}

/** Leaves the app: what the back key does on the outermost screens. */
export async function exitApp(): Promise<void> {
  // Awaited so that the record is handed over before the app closes; `send` catches a rejection,
  // so a failed record does not prevent the exit.
  await send({ ...accessRecord('vorpex', { event: 'exit', router: here() }), deviceUuid: deviceUuid() })
  globalThis.phone?.app?.exit()
}
