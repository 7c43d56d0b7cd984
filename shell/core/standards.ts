import { log } from '#common/log'
import { isRecord } from '#common/read'
import { persistentData } from '#common/storage'
import { Api } from './api/index.ts'
import { appVer } from './app.ts'
import { router } from './router.ts'
import { speak } from './speak.ts'
import { type Standard, usePk, useUser, useUserUses } from './store/index.ts'

/** Where a student's choice is kept: in the cloud, and on the device. */
const places = {
  level: { key: 'user-level-id', field: 'levelStandard' },
  formula: { key: 'user-formula-id', field: 'formulaStandard' },
} as const

export type StandardKind = keyof typeof places

/** What can be chosen from, and what the student has chosen; that may not be offered any more. */
export async function loadStandard(
  kind: StandardKind,
): Promise<{ offered: Standard[]; chosen: Standard | undefined; wasChosen: boolean }> {
  const [{ val }, offered] = await Promise.all([
    Api.Common.getData({ key: places[kind].key }),
    Api.standards({ from: kind, app: 'brisol', appVer: appVer() }),
  ])
  // The cloud keeps ids as text.
  const chosen = offered.find(({ id }) => String(id) === val)
  return { offered, chosen, wasChosen: Boolean(val) }
}

/** On this device alone. */
export function keepStandard(kind: StandardKind, standard: Standard): void {
  useUserUses().setUserUse({ userId: useUser().userId, [places[kind].field]: standard })
}

export async function saveStandard(kind: StandardKind, standard: Standard): Promise<void> {
  await Api.Common.setData({ key: places[kind].key, val: standard.id })
  keepStandard(kind, standard)
  usePk().set({ catalogs: null })
}

/**
 * Makes sure that the student's language, level standard and formula order are known;
 * who has not chosen the standards yet is asked for them.
 */
export async function checkStandard({ noCache = false } = {}): Promise<void> {
  const uses = useUserUses()
  const { userId } = useUser()
  const known = uses.getUserUse
  if (!noCache && known?.langType && known.levelStandard && known.formulaStandard) return

  const [level, formula] = await Promise.all([loadStandard('level'), loadStandard('formula')])
  if (!known?.langType) {
    uses.setUserUse({ userId, langType: 'CN' })
    persistentData.set('langType', 'CN')
    void speak('CN')
  }
  if (!level.chosen || !formula.wasChosen) {
    await router.push('/userstandard/')
    return
  }
  const { levelStandard, formulaStandard } = known ?? {}
  if (levelStandard && formulaStandard) {
    const isOther =
      levelStandard.id !== level.chosen.id || (formula.chosen && formulaStandard.id !== formula.chosen.id)
    if (!isOther) return
    log.info('[App checkStandard] 级别标准、口诀顺序修改，需要重置口诀目录数据')
    usePk().set({ catalogs: null })
  }
  uses.setUserUse({ userId, levelStandard: level.chosen, formulaStandard: formula.chosen })
}

/** Takes the student's listening preferences over from the cloud. */
export async function checkPersonalSetting(): Promise<void> {
  // Another student may have signed in by the time the answer is there.
  const { userId } = useUser()
  const { val } = await Api.Common.getData({ key: 'user-listen-config' })
  log.debug('[App checkPersonalSetting] res:', val)
  const config: unknown = JSON.parse(val ?? 'null')
  if (!isRecord(config)) throw new Error(`user-listen-config为意外值：${val}`)
  useUserUses().setUserUse({
    userId,
    audioIncludePlus: config.readPlus === 'T',
    audioTypeShi: config.read10 === 'T',
  })
}
