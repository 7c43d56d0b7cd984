/*
 * Holds the speed presets behind their dialog. `init` lays the contest's configuration over the
 * defaults and the cloud's lists over both; `rows` then gives the list of the active tab, whose
 * rows are changed in place. Outside editing a choice is saved at once, while in editing changes
 * wait for `edit`, or are dropped by `cancalAction`, which goes back to `stored`.
 */
import { computed, reactive, ref, toRefs } from 'vue'
import type { SpeedPreset } from '../../core/catalogue.ts'
import { toast } from '../../core/lib/dialogs.ts'
import { catchErrorMessage } from '../../core/lib/failures.ts'
import { oneAtATime } from '../../core/oneAtATime.ts'
import {
  defaultPresets,
  voiceLabel as getLabel,
  misorderedColumn,
  pauseOf,
  type SpeedFamily,
  type SpeedPresets,
  type SpeedRow,
  steppedTime,
  steppedVoice,
  typedTime,
  withFixedPause,
  withStored,
} from './presets.ts'
import { copySpeedPresets, saveSpeedPresets } from './storage.ts'

export const orderRule = '特慢 > 慢 > 中 > 快 > 特快'

export interface SpeedSetOptions {
  matchId: number
  initConfig: SpeedPreset | null
  disableLightValue2Edit: boolean
}

type Tab = SpeedPreset['btnArr'][number]
export type SpeedField = 'value' | 'value2' | 'listenSpeed'

/** The presets while their dialog is open: loaded, chosen, edited and stored. */
export function useSpeedSet({ matchId, initConfig, disableLightValue2Edit }: SpeedSetOptions) {
  const presets = reactive(defaultPresets())
  const btnArr = ref<Tab[]>([
    { n: '听心算/听珠算', t: 'listen', a: true },
    { n: '闪电算', t: 'light', a: false },
    { n: '数码秒记/看珠写数/看数画珠', t: 'memory', a: false },
  ])
  // With no active tab the listening list is shown.
  const btnType = computed<SpeedFamily>(() => btnArr.value.find(({ a }) => a)?.t ?? 'listen')
  const rows = computed(() => presets[`${btnType.value}SpeedArr`])
  const isLoaded = ref(false)
  const hasFailed = ref(false)
  const editStatus = ref(false)

  // `withStored` builds new row objects, so later edits of `presets` don't reach the copy.
  const copy = (): SpeedPresets => withStored(presets, presets)
  /** As last sent to the service, for an editing that is cancelled. */
  let stored = copy()
  const send = oneAtATime((latest: SpeedPresets) => saveSpeedPresets(matchId, latest))

  function normalizeLightValue2(): void {
    if (disableLightValue2Edit) Object.assign(presets, withFixedPause(presets))
  }

  function takeOver(lists: unknown): void {
    // Lists missing from `lists` stay as they are, also when it is null or undefined. The fixed
    // pause comes afterwards, since a list taken over may bring pauses of its own.
    Object.assign(presets, withStored(presets, lists))
    normalizeLightValue2()
  }

  function applyInitConfig(): void {
    // Copied because `changeType` writes to the tabs.
    if (initConfig?.btnArr) btnArr.value = initConfig.btnArr.map(tab => ({ ...tab }))
    takeOver(initConfig)
  }

  async function init(): Promise<void> {
    applyInitConfig()
    isLoaded.value = hasFailed.value = false
    try {
      takeOver(await copySpeedPresets(matchId))
      // From here on cancelling leads back to what was loaded; if loading fails, `stored` stays as
      // it was.
      stored = copy()
      isLoaded.value = true
    } catch (error) {
      hasFailed.value = true
      catchErrorMessage(error)
    }
  }

  function changeType({ t }: Tab): void {
    for (const tab of btnArr.value) tab.a = tab.t === t
  }

  function selectItem(index: number): void {
    for (const [i, row] of rows.value.entries()) row.active = i === index
    if (!editStatus.value) save()
  }

  // 'listenSpeed' is no field of a row: it steps the voice in `value2` and renews its label. For
  // 'value2' the step starts from `pauseOf`, so a row with `value` 0.5 and no pause gets 0.6 after
  // '+'.
  function action(row: SpeedRow, direction: '+' | '-', step = 0.1, field: SpeedField = 'value'): void {
    if (!editStatus.value) return
    if (field === 'listenSpeed') {
      row.value2 = steppedVoice(row.value2, direction === '+' ? 'faster' : 'slower')
      row.label2 = getLabel(row.value2)
    } else
      row[field] = steppedTime(field === 'value' ? row.value : pauseOf(row), direction === '+' ? step : -step)
  }

  /** No control calls it: for a field in which a time is typed. */
  function numChange(text: string, index: number): void {
    rows.value[index].value = typedTime(text)
  }

  function save(): void {
    normalizeLightValue2()
    // The copy is what gets sent, so edits made from now on don't change it.
    stored = copy()
    send(stored).catch(catchErrorMessage)
  }

  // Switches editing on and off, and saves both times. The order is checked only on leaving; a
  // mistake keeps the dialog in editing, with nothing saved.
  function edit(): void {
    const column = editStatus.value && misorderedColumn(presets, disableLightValue2Edit)
    const message = `“${column}”栏目数值设置错误，请检查是否符合数值设置规则“${orderRule}”`
    if (column) return void toast({ message, type: 'error' })
    save()
    editStatus.value = !editStatus.value
  }

  function cancalAction(): void {
    takeOver(stored)
    editStatus.value = false
  }

  return {
    ...toRefs(presets),
    btnArr,
    btnType,
    rows,
    isLoaded,
    hasFailed,
    editStatus,
    init,
    applyInitConfig,
    normalizeLightValue2,
    changeType,
    selectItem,
    action,
    numChange,
    edit,
    cancalAction,
    save,
    getLabel,
  }
}
