import { type Ref, shallowRef } from 'vue'
import { isRecord, parseJson } from '#common/read'
import { Api } from '../../../core/api/index.ts'
import { Lib } from '../../../core/lib/index.ts'
import { oneAtATime } from '../../../core/oneAtATime.ts'
import { useUser, useUserUses } from '../../../core/store/index.ts'
import { useUntilDone } from '../../../core/untilDone.ts'

/** Where the student starts to type an answer; stored in these words. */
export const fromHigh = 'Enter from the high position'
export const fromLow = 'Enter from the low position'

type Flag = 'T' | 'F'
export type Operation = 'plusMinusName' | 'multiplyName' | 'divideName'

/** How numbers are spoken and answers typed: one cloud setting, always written whole. */
export interface ListeningRecord {
  readPlus: Flag
  /** 10 is read 十, not 一十. */
  read10: Flag
  /** Digits are read without their places. */
  notUnit: Flag
  inputOrder: Record<Operation, typeof fromHigh | typeof fromLow>
}

const key = 'user-listen-config'

/** Whatever is missing is "F", and typed from the high position. */
export function readListening(value: unknown): ListeningRecord {
  const { readPlus, read10, notUnit, inputOrder } = isRecord(value) ? value : {}
  const flag = (given: unknown): Flag => (given === 'T' ? 'T' : 'F')
  const order = (operation: Operation) =>
    isRecord(inputOrder) && inputOrder[operation] === fromLow ? fromLow : fromHigh
  return {
    readPlus: flag(readPlus),
    read10: flag(read10),
    notUnit: flag(notUnit),
    inputOrder: {
      plusMinusName: order('plusMinusName'),
      multiplyName: order('multiplyName'),
      divideName: order('divideName'),
    },
  }
}

export interface Listening {
  /** What the service has accepted. */
  chosen: Readonly<Ref<ListeningRecord>>
  /** With the changes that are on their way. */
  wanted: Readonly<Ref<ListeningRecord>>
  change(values: Partial<ListeningRecord>): Promise<void>
}

/** A visitor has no record to load. */
export function useListening(isVisitor: boolean): Listening {
  const chosen = shallowRef(fromDevice())
  const wanted = shallowRef(chosen.value)

  const send = oneAtATime(async (record: ListeningRecord) => {
    await Api.Common.setData({ key, val: JSON.stringify(record) })
    accept(record)
  })

  function accept(record: ListeningRecord): void {
    chosen.value = record
    useUserUses().setUserUse({
      userId: useUser().userId,
      audioIncludePlus: record.readPlus === 'T',
      audioTypeShi: record.read10 === 'T',
      audioNotUnit: record.notUnit === 'T',
    })
  }

  let loading: Promise<void> | undefined
  /** Nothing may be written before it is known what a change leaves as it is. */
  function load(): Promise<void> {
    loading ??= loadRecord().then(record => {
      accept(record)
      wanted.value = record
    })
    loading.catch(() => {
      loading = undefined
    })
    return loading
  }

  if (!isVisitor) void useUntilDone()(load, Lib.catchErrorMessage)
  return {
    chosen,
    wanted,
    async change(values) {
      try {
        await load()
        wanted.value = { ...wanted.value, ...values }
        await send(wanted.value)
      } catch (error) {
        wanted.value = chosen.value
        Lib.catchErrorMessage(error)
      }
    },
  }
}

/** The device knows the flags of its last use, which hold until the service has answered. */
function fromDevice(): ListeningRecord {
  const { audioIncludePlus, audioTypeShi, audioNotUnit } = useUserUses().getUserUse ?? {}
  const flag = (isSet = false): Flag => (isSet ? 'T' : 'F')
  return readListening({
    readPlus: flag(audioIncludePlus),
    read10: flag(audioTypeShi),
    notUnit: flag(audioNotUnit),
  })
}

/** A record that is missing or unreadable is told of; the first change then writes a whole one. */
async function loadRecord(): Promise<ListeningRecord> {
  const { val } = await Api.Common.getData({ key })
  const record = parseJson(val)
  if (isRecord(record)) return readListening(record)
  Lib.catchErrorMessage(`user-listen-config为意外值：${val}`)
  return fromDevice()
}
