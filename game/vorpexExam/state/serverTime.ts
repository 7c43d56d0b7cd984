import { clock } from '#common/clock'
import { log } from '#common/log'
import { $_RANK } from './round.ts'
import { setServerClock } from './roundChanges.ts'

/** A network that holds a message back for so long makes the clocks jump. */
const largestDrift = 5000

/** How long the clocks count as set. */
const shelfLife = 30_000

/** "Local" is the page's steady clock: a correction of the device's time moves nothing in a running round. */
export const TimeCalibration = {
  /** Sets the round's clock by a time that the service has just sent. */
  calibrateServerTime(serverTime: number, localTime = clock.now()): void {
    if (!$_RANK.timeCalibrationEnabled) return
    const offset = serverTime - localTime
    const difference = Math.abs(offset - $_RANK.timeOffset)
    if (difference > largestDrift) {
      log.warn('时间偏移量变化过大，可能存在网络延迟:', $_RANK.timeOffset, offset, difference)
    }
    setServerClock(serverTime, localTime)
  },

  getCalibratedServerTime: (localTime = clock.now()): number => localTime + $_RANK.timeOffset,

  isCalibrationValid(): boolean {
    const { timeCalibrationEnabled, lastServerTime, lastLocalTime } = $_RANK
    return timeCalibrationEnabled && lastServerTime !== 0 && clock.now() - lastLocalTime < shelfLife
  },

  /** Milliseconds left of a time that began at `start`. */
  getRemainingTime(duration: number, start: number): number {
    const isValid = TimeCalibration.isCalibrationValid()
    if (!isValid) log.warn('时间校准无效，使用本地时间计算')
    const now = isValid ? TimeCalibration.getCalibratedServerTime() : clock.now()
    return Math.max(0, duration - (now - start))
  },
}

/** The round's clock: every time sent to the service, or compared with one of its times. */
export const getDateTimeCurrent = (): number => TimeCalibration.getCalibratedServerTime()
