import { choosesSpeed } from '../../state/round.ts'
import { getSpeedConfig } from '../../state/speedConfig.ts'

/** The milliseconds of the student's own gear; nothing when the question's time holds. */
export function userTime(
  kind: 'memory' | 'light' | 'mental',
  field: 'value' | 'value2' = 'value',
): number | undefined {
  const seconds = choosesSpeed() ? getSpeedConfig(kind, field) : undefined
  return seconds === undefined ? undefined : 1000 * seconds
}
