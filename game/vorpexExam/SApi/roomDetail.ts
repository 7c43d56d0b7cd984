import { isRecord, listOf, numberOf, textOf } from '#common/read'
import { type RoundStatus, readRoundStatus } from '../state/round.ts'

/** A member of the room. */
export interface RoomPlayer {
  userId: number
  /** Team, counted from 1. */
  group: number
  groupName: string
  name: string
  /** Points of all rounds. */
  score: number
  mobile: string
  /** 1: connected. */
  online: number
}

/** A player of the current round. */
export interface RoundPlayer {
  uuserId: number
  online: number
  /** 1: ready. */
  isReady: number
  score: number
  qright: number
  qwrong: number
  /** The last answer. */
  lastU: string
  /** Questions answered. */
  qtotal: number
  /** JSON text of the answers given. */
  results: string
}

/** A room as the service tells it; the settings and questions in it are JSON texts. */
export interface RoomDetail {
  /** The lowest version that the room admits. */
  appVersion: string
  title: string
  /** Milliseconds on the service's clock; 0: not told. */
  roundStartat: number
  servertime: number
  pkRoundStatus: RoundStatus
  pkRound: number
  pkRoundId: number
  stuPlayerVOS: RoomPlayer[]
  pkRoundPlayerVOList: RoundPlayer[]
  musicSettings: string
  gameSettings: string
  questions: string
}

export function readRoomDetail(payload: unknown): RoomDetail {
  const room = isRecord(payload) ? payload : {}
  return {
    // The host is handed all that the service tells.
    ...room,
    appVersion: textOf(room.appVersion),
    title: textOf(room.title),
    roundStartat: numberOf(room.roundStartat),
    servertime: numberOf(room.servertime),
    pkRoundStatus: readRoundStatus(room.pkRoundStatus),
    pkRound: numberOf(room.pkRound),
    pkRoundId: numberOf(room.pkRoundId),
    stuPlayerVOS: listOf(room.stuPlayerVOS, player => ({
      userId: numberOf(player.userId),
      group: numberOf(player.group),
      groupName: textOf(player.groupName),
      name: textOf(player.name),
      score: numberOf(player.score),
      mobile: textOf(player.mobile),
      online: numberOf(player.online),
    })),
    pkRoundPlayerVOList: listOf(room.pkRoundPlayerVOList, player => ({
      uuserId: numberOf(player.uuserId ?? player.userId),
      online: numberOf(player.online),
      isReady: numberOf(player.isReady),
      score: numberOf(player.score),
      qright: numberOf(player.qright),
      qwrong: numberOf(player.qwrong),
      lastU: textOf(player.lastU),
      qtotal: numberOf(player.qtotal),
      results: textOf(player.results),
    })),
    musicSettings: textOf(room.musicSettings),
    gameSettings: textOf(room.gameSettings),
    questions: textOf(room.questions),
  }
}
