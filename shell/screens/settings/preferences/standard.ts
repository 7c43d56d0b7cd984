import { computed, type Ref, ref } from 'vue'
import { Lib } from '../../../core/lib/index.ts'
import { loadStandard, type StandardKind, saveStandard } from '../../../core/standards.ts'
import { type Standard, useUser, useUserUses } from '../../../core/store/index.ts'
import { useUntilDone } from '../../../core/untilDone.ts'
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
  const chosen = computed(() => (kind === 'level' ? uses.getLevelStandard : uses.getFormulaStandard))
  const offered = ref<readonly Standard[]>(chosen.value ? [chosen.value] : [])
  const { isSending, send } = useSending()

  void useUntilDone()(async () => {
    const loaded = await loadStandard(kind)
    offered.value = loaded.offered
    const field = kind === 'level' ? 'levelStandard' : 'formulaStandard'
    if (loaded.chosen) uses.setUserUse({ userId: useUser().userId, [field]: loaded.chosen })
  }, Lib.catchErrorMessage)

  return {
    offered,
    chosen,
    isSaving: isSending,
    choose: standard => send(() => saveStandard(kind, standard)),
  }
}
