import type { PhoneBridge } from './contract.ts'

const denied: GeolocationPositionError = {
  code: 1,
  message: '',
  PERMISSION_DENIED: 1,
  POSITION_UNAVAILABLE: 2,
  TIMEOUT: 3,
}

/** Tells the place only where the browser already may: no child is asked for it. */
export const geolocation: PhoneBridge['geolocation'] = {
  async getCurrentPosition(done, failed, options) {
    const permission = await navigator.permissions?.query({ name: 'geolocation' }).catch(() => undefined)
    if (permission?.state === 'granted') navigator.geolocation.getCurrentPosition(done, failed, options)
    else failed?.(denied)
  },
}
