import { isRecord, parseJson } from '#common/read'
import type { RoomDetail } from '#common/wire/room'
import { type GameSettings, readGameSettings, readMusicSettings } from '#common/wire/settings'

/**
 * Rooms from before the kinds of games had names tell theirs by the number of teams. Only a team defends a castle:
 * anybody else plays an ordinary round.
 */
function withKind(settings: GameSettings): GameSettings {
  const { contestType, gameType, groupCount = 0 } = settings
  if (contestType)
    return gameType === 'castle' && contestType !== 'team' ? { ...settings, gameType: '' } : settings
  if (groupCount > 2) return { ...settings, contestType: 'team', gameType: 'boat' }
  if (groupCount === 2) return { ...settings, contestType: 'group', gameType: 'again' }
  return { ...settings, contestType: 'individual', gameType: '' }
}

/** What follows from a round's settings. */
export const rulesOf = (gameSettings: GameSettings) => ({
  gameSettings,
  groupCount: gameSettings.groupCount ?? 0,
  time: gameSettings.timeLimitMode ? 60 * (gameSettings.timeLimit ?? 0) : 0,
  heart: gameSettings.lifeCount ?? 0,
})

/** What the page keeps of a room's round, besides its questions. */
export const roundOf = (room: RoomDetail) => ({
  ...rulesOf(withKind(readGameSettings(room.gameSettings))),
  appVersion: room.appVersion,
  pkRoundStatus: room.pkRoundStatus,
  round: room.pkRound,
  roundId: room.pkRoundId,
  musicSettings: readMusicSettings(room.musicSettings) ?? {},
  otherSettings: [parseJson(room.otherSettings)].find(isRecord) ?? {},
  ...(room.roundStartat && { starttime: room.roundStartat }),
})
