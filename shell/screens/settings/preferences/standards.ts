/*
 * Loads, offers and saves both kinds of standard for one screen. `loadStandards` starts the two
 * loads side by side; each fills its list and then applies the choice from the cloud through
 * `choose`, which the commands of the student use too. The standards in force are read from the
 * store, the lists are held here.
 */
import { computed, reactive } from 'vue'
import { catchErrorMessage } from '../../../core/lib/failures.ts'
import { keepStandard, loadStandard, type StandardKind, saveStandard } from '../../../core/standards.ts'
import { type Standard, useUserUses } from '../../../core/store/index.ts'
import { useUntilDone } from '../../../core/untilDone.ts'
import { getLang } from '../lang.ts'
import { useSending } from '../useSending.ts'
import { withNameTrans } from './nameTrans.ts'

/** The course of a student, and the order in which the abacus rules are learned. */
export function useStandards() {
  const uses = useUserUses()
  const untilDone = useUntilDone()
  // A guard for each kind, so that saving the one doesn't hold up the other.
  const writes = { level: useSending(), formula: useSending() }
  const standards = reactive({
    levelStandards: [] as Standard[],
    formulaStandards: [] as Standard[],
    levelStandard: computed(() => uses.getLevelStandard),
    formulaStandard: computed(() => uses.getFormulaStandard),
    isLevelStandardSetting: writes.level.isSending,
    isFormulaStandardSetting: writes.formula.isSending,
    showFormulaStandardSetting: false,
    standardCommand: (standard: Standard) => choose('level', standard),
    formulaStandardCommand: (standard: Standard) => choose('formula', standard),
    updateFormulaStandards,
    loadStandards,
  })

  function choose(kind: StandardKind, standard: Standard, quiet = false): Promise<void> {
    return writes[kind].send(async () => {
      // The one in force is only brought up to date.
      if (standard.id === standards[`${kind}Standard`]?.id) return keepStandard(kind, standard)
      // A refused save throws to `send`, so the formula setting closes only after a success.
      await saveStandard(kind, standard)
      if (kind === 'formula') standards.showFormulaStandardSetting = false
    }, quiet)
  }

  function updateFormulaStandards(): void {
    // Translates from `name`, which stays as it was, so this can be run again on the same list.
    standards.formulaStandards = standards.formulaStandards.map(each => withNameTrans(each, getLang))
  }

  async function load(kind: StandardKind): Promise<void> {
    const { offered, chosen } = await loadStandard(kind)
    standards[`${kind}Standards`] = offered
    // Before the lookup, so that the standard found below already has its translated name.
    if (kind === 'formula') updateFormulaStandards()
    const inCloud = standards[`${kind}Standards`].find(({ id }) => id === chosen?.id)
    // Quiet, because loading by itself must not close messages that the student is reading. A
    // plain copy is passed on instead of the reactive entry in the list.
    if (inCloud) await choose(kind, { ...inCloud }, true)
  }

  function loadStandards(): void {
    for (const kind of ['formula', 'level'] as const) void untilDone(() => load(kind), catchErrorMessage)
  }

  return standards
}
