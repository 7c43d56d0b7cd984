import { computed, reactive } from 'vue'
import { log } from '#common/log'
import { isRecord, parseJson, textOf } from '#common/read'
import { Api } from '../../../core/api/index.ts'
import { catchErrorMessage } from '../../../core/lib/failures.ts'
import { oneAtATime } from '../../../core/oneAtATime.ts'
import { useUser, useUserUses } from '../../../core/store/index.ts'
import { useUntilDone } from '../../../core/untilDone.ts'

/** Where the student starts to type an answer; stored in these words. */
export const fromHigh = 'Enter from the high position'
export const fromLow = 'Enter from the low position'

export type Operation = 'plusMinusName' | 'multiplyName' | 'divideName'
export type Option = 'audioIncludePlus' | 'audioTypeShi' | 'audioNotUnit'
type Options = Record<Option, boolean>
type InputOrder = Partial<Record<Operation, string>>

const key = 'user-listen-config'
const flag = (isSet: boolean) => (isSet ? 'T' : 'F')

/** How numbers are spoken and answers typed: one cloud setting, always written whole. */
export function useListening() {
  const uses = useUserUses()
  const untilDone = useUntilDone()
  /** Options on their way to the service; they are in force once it has them. */
  const wanted = reactive<Partial<Options>>({})
  const inForce = (name: Option) => uses.getUserUse?.[name] ?? false
  const keep = (options: Options) => uses.setUserUse({ userId: useUser().userId, ...options })
  const option = (name: Option) =>
    computed({ get: () => inForce(name), set: value => void setOption(name, value) })
  const isSetting = (name: Option) => computed(() => name in wanted)

  const listening = reactive({
    audioIncludePlus: option('audioIncludePlus'),
    /** 10 is read 十, not 一十. */
    audioTypeShi: option('audioTypeShi'),
    /** Digits are read without their places. */
    audioNotUnit: option('audioNotUnit'),
    isAudioIncludePlusSetting: isSetting('audioIncludePlus'),
    isAudioTypeShiSetting: isSetting('audioTypeShi'),
    isNotUnitSetting: isSetting('audioNotUnit'),
    inputOrder: { plusMinusName: fromHigh, multiplyName: fromHigh, divideName: fromHigh } as InputOrder,
    openInputOrder: false,
    isInputOrderSetting: false,
    wanted,
    setInputOrder,
    loadListening,
  })

  /** A record that is missing or unreadable is told of; the first change then writes a whole one. */
  async function loadRecord(): Promise<void> {
    const { val } = await Api.Common.getData({ key })
    const record = parseJson(val)
    if (!isRecord(record)) return catchErrorMessage(`user-listen-config为意外值：${val}`)
    const { readPlus, read10, notUnit, inputOrder } = record
    keep({ audioIncludePlus: readPlus === 'T', audioTypeShi: read10 === 'T', audioNotUnit: notUnit === 'T' })
    if (!isRecord(inputOrder)) return
    listening.inputOrder = Object.fromEntries(
      Object.entries(inputOrder).map(([name, end]) => [name, textOf(end)]),
    )
  }

  let loading: Promise<void> | undefined
  /** Nothing may be written before it is known what a change leaves as it is. */
  function load(): Promise<void> {
    loading ??= loadRecord().catch(error => {
      loading = undefined
      throw error
    })
    return loading
  }

  function loadListening(): void {
    void untilDone(load, catchErrorMessage)
  }

  const write = oneAtATime<void>(async () => {
    const {
      audioIncludePlus = inForce('audioIncludePlus'),
      audioTypeShi = inForce('audioTypeShi'),
      audioNotUnit = inForce('audioNotUnit'),
    } = wanted
    const flags = {
      readPlus: flag(audioIncludePlus),
      read10: flag(audioTypeShi),
      notUnit: flag(audioNotUnit),
    }
    await Api.Common.setData({ key, val: JSON.stringify({ ...flags, inputOrder: listening.inputOrder }) })
    keep({ audioIncludePlus, audioTypeShi, audioNotUnit })
  })

  async function setOption(name: Option, value: boolean): Promise<void> {
    if (wanted[name] === value) return log.info('[Set] a write is under way')
    wanted[name] = value
    await load().then(write).catch(catchErrorMessage)
    delete wanted[name]
  }

  /** The screen shows the new order also when it could not be stored: it goes along with the next write. */
  async function setInputOrder(change: InputOrder = {}): Promise<void> {
    listening.isInputOrderSetting = true
    try {
      await load()
      Object.assign(listening.inputOrder, change)
      await write()
    } catch (error) {
      catchErrorMessage(error)
    }
    listening.isInputOrderSetting = false
  }

  return listening
}

export type Listening = ReturnType<typeof useListening>
