import { log } from '#common/log'
import { speedsCloudKey } from '#common/speeds'
import { persistentData } from '#common/storage'
import { Api } from '../../core/api/index.ts'
import { useUser } from '../../core/store/index.ts'
import type { SpeedPresets } from './presets.ts'

/** The student's own presets; any other number is that of a contest with presets of its own. */
export const ownPresets = -1

const placesOf = (matchId: number) =>
  matchId > ownPresets
    ? ({ cloud: speedsCloudKey(matchId), device: `speedConfig-${matchId}` } as const)
    : ({ cloud: speedsCloudKey(), device: 'speedConfig' } as const)

/** Tells later whether the same student is still there; before the session is confirmed nobody is known yet. */
function noteStudent(): () => boolean {
  const { userId } = useUser()
  return () => !userId || userId === useUser().userId
}

/**
 * Copies the presets from the cloud to the device, from where a game gets them, and hands them over.
 * Who has stored none must not play with those of the student before.
 */
export async function copySpeedPresets(matchId = ownPresets): Promise<unknown> {
  const { cloud, device } = placesOf(matchId)
  const isStillThere = noteStudent()
  const { val } = await Api.Common.getData({ key: cloud })
  if (!isStillThere()) return
  if (val) persistentData.set(device, val)
  else persistentData.remove(device)
  const presets = persistentData.read(device)
  if (val && !presets) log.warn('[SpeedSetBox init] 解析配置失败:', val)
  return presets
}

export async function saveSpeedPresets(matchId: number, presets: SpeedPresets): Promise<void> {
  const { cloud, device } = placesOf(matchId)
  const val = JSON.stringify(presets)
  const isStillThere = noteStudent()
  await Api.Common.setData({ key: cloud, val })
  if (isStillThere()) persistentData.set(device, val)
}
