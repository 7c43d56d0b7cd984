import { Api } from './api/index.ts'
import { app } from './app.ts'
import { isRecord } from './http/reply.ts'
import { router } from './router.ts'
import { persistentData } from './sharedStorage.ts'
import { type Standard, useUser, useUserUses } from './store/index.ts'

const standards = (from: 'level' | 'formula') =>
  Api.standards({ from, app: 'brisol', appVer: `${app.version}.${app.release}` })

/** The cloud keeps ids as text. */
const withId = (list: Standard[], id: string) => list.find(standard => String(standard.id) === id)

/**
 * Makes sure that the student's language, level standard and formula order are known;
 * who has not chosen the standards yet is asked for them.
 */
export async function checkStandard(noCache = false): Promise<void> {
  const uses = useUserUses()
  const { userId } = useUser()
  const known = uses.getUserUse
  if (!noCache && known?.langType && known.levelStandard && known.formulaStandard) return

  const [levelId, levels, formulaId, formulas] = await Promise.all([
    Api.Common.getData({ key: 'user-level-id' }),
    standards('level'),
    Api.Common.getData({ key: 'user-formula-id' }),
    standards('formula'),
  ])
  if (!known?.langType) {
    uses.setUserUse({ userId, langType: 'CN' })
    persistentData.set('langType', 'CN')
  }
  const levelStandard = levelId.val && withId(levels, levelId.val)
  if (!levelStandard || !formulaId.val) {
    await router.push('/userstandard/')
    return
  }
  uses.setUserUse({ userId, levelStandard, formulaStandard: withId(formulas, formulaId.val) })
}

/** Takes the student's listening preferences over from the cloud. */
export async function checkPersonalSetting(): Promise<void> {
  const { val } = await Api.Common.getData({ key: 'user-listen-config' })
  const config: unknown = JSON.parse(val ?? 'null')
  if (!isRecord(config)) throw new Error(`user-listen-config为意外值：${val}`)
  useUserUses().setUserUse({
    userId: useUser().userId,
    audioIncludePlus: config.readPlus === 'T',
    audioTypeShi: config.read10 === 'T',
  })
}
