/*
 * Asks the device for its position, reports the outcome to the service and hands back the reply. A
 * position that can't be had is reported with empty fields, and its reason is thrown afterwards. A
 * failed save doesn't reject: it is logged during a game and shown as a toast otherwise.
 */
import { log } from '#common/log'
import { Api } from '../api/index.ts'
import { router } from '../router.ts'
import { catchErrorMessage } from './failures.ts'

const reasons: Record<number, string> = {
  0: '获取位置失败，未知错误。',
  1: '用户拒绝对获取地理位置的请求。',
  2: '位置信息是不可用的。',
  3: '请求用户地理位置超时。',
}

/** Tells the service where the device is, or that it wasn't told; fails with the reason. */
export async function recordGeolocation(): Promise<unknown> {
  // Turns the rejection into a value, so that both outcomes go on to the same call of the service.
  const position = await currentPosition().catch((error: GeolocationPositionError) => {
    log.warn('[Lib recordGeolocationError] error:', error)
    return error
  })
  const failure = 'coords' in position ? undefined : reasons[position.code]
  // An error code outside the table ends here: nothing is sent and nothing thrown.
  if (!('coords' in position) && !failure) return undefined
  const fields = 'coords' in position ? { location: locationText(position) } : {}
  if (!failure) log.debug('[Lib recordGeolocationSuccess] locationStr:', fields)
  const reply = await Api.saveGeolocation(fields, { isQuiet: router.isInGame }).catch(error => {
    if (router.isInGame) log.warn('[Lib recordGeolocation]', error)
    else catchErrorMessage(error)
  })
  // Thrown only after the save has settled, so the service has been told first.
  if (failure) throw failure
  return reply
}

const currentPosition = (): Promise<GeolocationPosition> =>
  new Promise((resolve, reject) => {
    const geolocation = globalThis.phone?.geolocation ?? navigator.geolocation
    geolocation.getCurrentPosition(resolve, reject)
  })

function locationText({ coords, timestamp }: GeolocationPosition): string {
  // Read one by one, because a browser keeps these as getters on the prototype, where copying the
  // object would miss them.
  const { latitude, longitude, altitude, accuracy, altitudeAccuracy, heading, speed } = coords
  return JSON.stringify({
    coords: { latitude, longitude, altitude, accuracy, altitudeAccuracy, heading, speed },
    timestamp,
  })
}
