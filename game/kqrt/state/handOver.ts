import * as v from 'valibot'
import { isRecord, numberOf } from '#common/read'
import { persistentData, sessionData } from '#common/storage'
import { read, type Schema } from '#common/wire/lenient'
import { contestPlan, HandOverError } from '../model/plan.ts'
import { contestInitParam, contestQuestion, contestTemplateSetting } from '../model/records.ts'

function required<Value>(name: string, schema: Schema<Value>, value: unknown): Value {
  const found = read(schema, value)
  if (found === undefined) throw new HandOverError(name)
  return found
}

/** What the host has left for a run. Each of these throws when its piece is missing or broken. */
export const handOver = {
  param: (param: unknown) => required('lifes', contestInitParam, param),
  questions: () => required('questions', v.array(contestQuestion), sessionData.read('questions')),
  templates: () => required('templates', v.array(contestTemplateSetting), sessionData.read('templates')),
  bsQuery: (given = sessionData.read('bsQuery')) => required('bsQuery', contestPlan, given),

  isPractice: (): boolean => sessionData.get('gameState') === 'practice',

  /** The index of the one part that a practice plays; nothing when it plays all. */
  practisedPart(): number | undefined {
    const info = persistentData.read('modePracticeInfo')
    return isRecord(info) ? numberOf(info.index) - 1 : undefined
  },
}
