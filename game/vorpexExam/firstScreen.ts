import { endOpening } from '#common/opening'
import { isRecord, numberOf, textOf } from '#common/read'
import { speedsCloudKey } from '#common/speeds'
import { stage } from '#stage'
import { SApi } from './SApi/SApi.ts'
import { screens } from './screens.ts'
import { $_RANK, type ClassroomInitParam, hasOwnLook } from './state/round.ts'
import { applySpeedConfig, useContestSpeeds } from './state/speedConfig.ts'

function readParam(param: unknown): ClassroomInitParam {
  const { chapterName, html5Audio, userId, speedConfig } = isRecord(param) ? param : {}
  return {
    chapterName: textOf(chapterName),
    html5Audio: numberOf(html5Audio),
    userId: numberOf(userId),
    speedConfig: textOf(speedConfig),
  }
}

/** Opens what the page address asks for: the exam for a teacher's demonstration, else the waiting room. */
export function openFirstScreen(message: unknown): void {
  endOpening()
  const { speedConfig, ...param } = readParam(message)
  const { mode, matchId } = $_RANK
  if (mode === 'teach') {
    stage.addChild(screens.exam({ ...param, speedConfig }))
    return
  }
  const hasOwnSpeeds = hasOwnLook(matchId)
  if (hasOwnSpeeds) useContestSpeeds()
  else applySpeedConfig(speedConfig)
  stage.addChild(screens.readyRoom(param))
  if (!hasOwnSpeeds) void loadSpeeds(matchId)
}

/** The speeds that the student keeps in the cloud; without them the present ones stay. */
async function loadSpeeds(matchId: string): Promise<void> {
  const key = speedsCloudKey(matchId || undefined)
  const { val } = await SApi.get_shared_val({ key }).catch(() => ({ val: undefined }))
  applySpeedConfig(val)
}
