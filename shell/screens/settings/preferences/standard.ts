import { computed, type Ref, ref } from 'vue'
import { Lib } from '../../../core/lib/index.ts'
import { loadStandard, type StandardKind, saveStandard } from '../../../core/standards.ts'
import { type Standard, useUser, useUserUses } from '../../../core/store/index.ts'
import { useSending } from '../useSending.ts'

export interface StandardSetting {
  offered: Readonly<Ref<readonly Standard[]>>
  chosen: Readonly<Ref<Standard | undefined>>
  isSaving: Readonly<Ref<boolean>>
  choose(standard: Standard): Promise<void>
}

/** The course of a student, or the order in which the abacus rules are learned. */
export function useStandard(kind: StandardKind): StandardSetting {
  const uses = useUserUses()
  const offered = ref<readonly Standard[]>([])
  const chosen = computed(() => (kind === 'level' ? uses.getLevelStandard : uses.getFormulaStandard))
  const { isSending, send } = useSending()

  loadStandard(kind)
    .then(loaded => {
      offered.value = loaded.offered
      const field = kind === 'level' ? 'levelStandard' : 'formulaStandard'
      if (loaded.chosen) uses.setUserUse({ userId: useUser().userId, [field]: loaded.chosen })
    })
    .catch(Lib.catchErrorMessage)

  return {
    offered,
    chosen,
    isSaving: isSending,
    choose: standard => send(() => saveStandard(kind, standard)),
  }
}
