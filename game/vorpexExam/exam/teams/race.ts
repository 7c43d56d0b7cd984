import { math_weightedRandomIndex } from '#common/placement'

interface Member {
  group: number
  score: number
}

export const totalOf = (rows: readonly Member[], team: number): number =>
  rows.reduce((sum, { group, score }) => sum + (group === team ? score || 0 : 0), 0)

/** Team 1's share of the bar. A lead of 150 points takes three quarters of it, and no lead takes all. */
export function shareOf(first: number, second: number): number {
  const lead = first - second
  return 0.5 + (0.5 * lead) / (150 + Math.abs(lead))
}

/** A hundred points for each player of a team take its boat across the screen. */
export const boatPlace = (total: number, width: number, players: number, teams: number): number =>
  players ? (total * width * 0.01) / (players / teams) : 0

const [day, dusk, night] = ['#eafffe', '#f9d2ad', '#1a2a3a']

function blend(from: string, to: string, share: number): string {
  const channels = [1, 3, 5].map(at => {
    const [a, b] = [from, to].map(color => Number.parseInt(color.slice(at, at + 2), 16))
    return Math.round(a + (b - a) * share)
      .toString(16)
      .padStart(2, '0')
  })
  return `#${channels.join('')}`
}

export function skyColor(hours: number, minutes: number): string {
  const time = (hours + minutes / 60) / 24
  if (time < 0.25 || time >= 0.83) return night
  if (time < 0.708) return day
  return time < 0.75 ? blend(day, dusk, (time - 0.708) / 0.042) : blend(dusk, night, (time - 0.75) / 0.08)
}

export const between = (from: number, to: number): number => from + Math.random() * (to - from)

/** Most palms stand upright at their own size; every other one is mirrored. */
export function drawPalm(): { scaleX: number; scaleY: number; rotation: number } {
  const scaleX = [-1, 1, between(1, 1.5), between(-1.5, -1)][math_weightedRandomIndex([2, 2, 1, 1])]
  const rotation = [0, between(-10, 10)][math_weightedRandomIndex([3, 1])]
  return { scaleX, scaleY: Math.abs(scaleX), rotation }
}
