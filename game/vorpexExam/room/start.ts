import { offerReload } from '#common/opening'
import type { RoundPlayer } from '#common/wire/room'
import { stage } from '#stage'
import { GApi } from '../GApi/GApi.ts'
import { loadGame } from '../Games/loadGame.ts'
import { getLang } from '../lang.ts'
import type { Duel } from '../Resource.ts'
import { screens } from '../screens.ts'
import { $_gameInfo, localTime } from '../socket/castle.ts'
import { wsManager } from '../socket/wsManager.ts'
import { $_RANK, duelOfRound, ReceiveParam, StudentList } from '../state/round.ts'
import { startRoleSelectAt } from '../state/roundChanges.ts'
import { getDateTimeCurrent } from '../state/serverTime.ts'
import { Util } from '../Util/Util.ts'
import { hideLoadingBox, showLoadingBox } from '../widgets/LoadingBoxDialog.ts'
import type { ReadyRoom } from './ReadyRoom.ts'

/** When the castle game's players began to choose their roles: with the round, unless the game says otherwise. */
function roleSelectStart(now: number): number {
  const { gameStartTime, pkRoundId } = $_gameInfo
  const told = pkRoundId === $_RANK.roundId && gameStartTime && localTime(gameStartTime, '[ReadyRoom]')
  return told || $_RANK.starttime || now
}

/** Takes the cover of a loading game away, unless it has come to tell of a lost connection. */
export function uncover(): void {
  if (!wsManager.isLost) hideLoadingBox()
}

async function waitForGame(room: ReadyRoom, duel: Duel): Promise<void> {
  room.isLoadingGame = true
  if (!wsManager.isLost) showLoadingBox()
  const endOffer = offerReload(getLang('重新加载'))
  // Without the game the questions can still be answered.
  await loadGame(duel).catch(Util.catchErrorMessage)
  endOffer()
  if (room.destroyed) return
  room.isLoadingGame = false
  uncover()
}

/** Hands the room's players over to the exam, which takes the room's place. `players` come back into a running round. */
export async function startExam(room: ReadyRoom, players: RoundPlayer[]): Promise<void> {
  const students = room.student.map(({ ready, linkAndReady, ...student }) => ({ robot: '', ...student }))
  StudentList.splice(0, Number.POSITIVE_INFINITY, ...students)
  GApi.post('hideCloseBtn')

  const duel = duelOfRound()
  const now = getDateTimeCurrent()
  if (duel) await waitForGame(room, duel)
  if (room.destroyed) return
  if (duel === 'castle' && !$_RANK.roleSelectStartTime) startRoleSelectAt(roleSelectStart(now))
  stage.addChild(screens.exam(ReceiveParam, players.length > 0 ? { pkRoundPlayerVOList: players } : {}))
  room.destroy()
}
