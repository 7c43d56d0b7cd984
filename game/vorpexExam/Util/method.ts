import { log } from '#common/log'
import { versionLess } from '#common/numbers'
import type { SoundSwitch } from '#common/wire/settings'
import type { Point } from '#stage'
import { $_RANK } from '../state/round.ts'

/** Rules that several screens share. */
export const method = {
  versionLess,
  isIntegerString: (text: string): boolean => /^-?(0|[1-9]\d*)$/.test(text),
  isNumeric: (text: string): boolean => /^-?\d+(\.\d+)?$/.test(text),

  /** Whether the round's settings let a sound play on the viewer's side. */
  checkAllowToPlay(sound: SoundSwitch): boolean {
    const { viewPoint, musicSettings } = $_RANK
    if (viewPoint === 'teacher') return musicSettings.teacher?.[sound] !== false
    return musicSettings.student?.[sound] !== false && !musicSettings.student?.mute
  },

  /** On unless the round's settings say no. */
  checkGameSetting: (key: 'resultAniEnabled'): boolean => $_RANK.gameSettings[key] !== false,

  /** Direction from one point to another: degrees clockwise from straight up, below 360. */
  getAngleForScreenCoordinates(from: Point, to: Point): number {
    const [right, up] = [to.x - from.x, from.y - to.y]
    if (!right && !up) return 0
    return (90 - (Math.atan2(up, right) * 180) / Math.PI + 360) % 360
  },

  /** Turns `b` round `a`, counterclockwise on the screen; 60 degrees make an equilateral triangle. */
  findEquidistantPoint(a: Point, b: Point, angle: number): Point {
    if (a.x === b.x && a.y === b.y) log.warn('点A和点B重合，无法确定唯一的等边三角形')
    const [x, y, turn] = [b.x - a.x, b.y - a.y, (angle * Math.PI) / 180]
    return {
      x: a.x + x * Math.cos(turn) + y * Math.sin(turn),
      y: a.y - x * Math.sin(turn) + y * Math.cos(turn),
    }
  },
}
