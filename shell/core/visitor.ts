import type { Visitor } from './api/index.ts'
import { app } from './app.ts'
import { describeDevice, deviceUuid } from './native/device.ts'

/** What every request of somebody who may not be signed in tells of the app and the device. */
export const visitor = (isAgreed?: boolean): Visitor => ({
  from: app.name,
  device: describeDevice(isAgreed),
  deviceUuid: deviceUuid(isAgreed),
})
