/*
 * Offers the standards of one kind and saves the one that is chosen. The list begins with the
 * standard in force, if there is one, and is replaced once the loaded list arrives. The choice
 * found in the cloud then goes through `choose`, as a choice made by the student does.
 */
import { computed, type Ref, ref } from 'vue'
import { Lib } from '../../../core/lib/index.ts'
import { keepStandard, loadStandard, type StandardKind, saveStandard } from '../../../core/standards.ts'
import { type Standard, useUserUses } from '../../../core/store/index.ts'
import { useUntilDone } from '../../../core/untilDone.ts'
import { getLang } from '../lang.ts'
import { useSending } from '../useSending.ts'
import { withNameTrans } from './nameTrans.ts'

export interface StandardSetting {
  offered: Readonly<Ref<readonly Standard[]>>
  chosen: Readonly<Ref<Standard | undefined>>
  isSaving: Readonly<Ref<boolean>>
  choose(standard: Standard): Promise<void>
}

/** The course of a student, or the order in which the abacus rules are learned. */
export function useStandard(kind: StandardKind): StandardSetting {
  const uses = useUserUses()
  const chosen = computed(() => (kind === 'level' ? uses.getLevelStandard : uses.getFormulaStandard))
  const offered = ref<readonly Standard[]>(chosen.value ? [chosen.value] : [])
  const { isSending, send } = useSending()

  /** The one in force is only brought up to date. */
  const choose = (standard: Standard) =>
    send(async () => (standard.id === chosen.value?.id ? keepStandard : saveStandard)(kind, standard))

  void useUntilDone()(async () => {
    const loaded = await loadStandard(kind)
    offered.value =
      kind === 'level' ? loaded.offered : loaded.offered.map(each => withNameTrans(each, getLang))
    // Looked up in the new list, so that a formula standard comes with its translated name. A
    // cloud choice that isn't offered is passed over.
    const inCloud = offered.value.find(({ id }) => id === loaded.chosen?.id)
    // Dropped by `send` if a choice of the student is being saved at that moment.
    if (inCloud) await choose(inCloud)
  }, Lib.catchErrorMessage)

  return { offered, chosen, isSaving: isSending, choose }
}
