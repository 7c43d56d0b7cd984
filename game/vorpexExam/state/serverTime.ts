import { log } from '#common/log'
import { $_RANK } from './round.ts'
import { setServerClock } from './roundChanges.ts'

/** A network that holds a message back for so long makes the clocks jump. */
const largestDrift = 5000

export const TimeCalibration = {
  /** Sets the round's clock by a time that the service has just sent. */
  calibrateServerTime(serverTime: number, localTime = Date.now()): void {
    const offset = serverTime - localTime
    const difference = Math.abs(offset - $_RANK.timeOffset)
    if (difference > largestDrift) {
      log.warn('时间偏移量变化过大，可能存在网络延迟:', $_RANK.timeOffset, offset, difference)
    }
    setServerClock(serverTime, localTime)
  },
}

/** The round's clock: every time sent to the service, or compared with one of its times. */
export const getDateTimeCurrent = (): number => Date.now() + $_RANK.timeOffset
