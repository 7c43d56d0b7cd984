import { getLang } from '../../lang.ts'
import type { FormulaCatalog } from '../../SApi/SApi.ts'
import { type FormulaTypeEntry, type Mark, $_mathod_cache as test } from './cache.ts'
import { getRandomInt } from './numbers.ts'
import type { TestKind } from './testKind.ts'

/** The moves that need no rule; no catalogue lists them. */
const direct: FormulaCatalog = {
  id: '+-',
  name: '直加直减',
  types: [
    { type: '+-:0-4', name: '1-4下珠' },
    { type: '+-:1-5', name: '1-5上珠' },
    { type: '+-:6-9', name: '1-9上下珠混合' },
  ],
}

/** All moves in teaching order, without the catalogue's own exams. */
export const entriesOf = (catalogs: readonly FormulaCatalog[]): FormulaTypeEntry[] =>
  [direct, ...catalogs].flatMap(({ id, name: idName, types }) =>
    types
      .filter(({ type }) => type && !type.startsWith('exam'))
      .map(({ type, name }) => ({ type, name, id, idName, times: 0, passTimes: 0, isPass: '' })),
  )

const marks = (): Mark[] => test.formulaTypesMapping.map(({ isPass }) => isPass)
const isDecided = (mark: Mark | undefined): boolean => mark === 'T' || mark === 'F'
/** Right answers in a row, as far as they shorten a test that goes step by step. */
const streak = (): number => (test.rule === 'order' ? test.continuityRightCount : 0)

/** The first move not passed yet, or by leaps the middle between the last one passed and the first one failed. */
function nextIndex(): number {
  const all = marks()
  if (test.rule === 'order') return all.findIndex(mark => mark !== 'T')
  if (all.includes('G')) return all.indexOf('G')
  const failed = all.includes('F') ? all.indexOf('F') : all.length
  return Math.min(all.length - 1, Math.ceil((all.lastIndexOf('T') + failed) / 2))
}

function verdictOf({ times, passTimes, isPass }: FormulaTypeEntry): Mark {
  if (streak() >= 10) return passTimes >= (streak() >= 20 ? 1 : 2) ? 'T' : isPass
  if (times - passTimes >= 2) return 'F'
  return passTimes >= 4 ? 'T' : 'G'
}

/** How far a student has come in the abacus moves. */
export const formulas: TestKind = {
  plan() {
    const testIndex = Math.max(0, nextIndex())
    const entry = test.formulaTypesMapping[testIndex]
    const { type } = entry
    // A move that only the catalogue knows is asked with the numbers of the first.
    const { paramIndex } = test.formulaList.find(row => row.type === type) ?? test.formulaList[0]
    const isEasy = paramIndex.length <= 1 || (entry.times === 0 && streak() < 10)
    const testPindex = isEasy ? 0 : getRandomInt(1, paramIndex.length - 1)
    Object.assign(test.formulaCache, { testIndex, testPindex })
    const { param, n, tn } = test.formulaParam[paramIndex[testPindex]]
    return { param: { order: 11, from: test.formulaId, type, qcount: 1, ...param }, tn, n, t: tn * n }
  },

  book({ isRight }) {
    const entry = test.formulaTypesMapping[test.formulaCache.testIndex]
    entry.times++
    if (isRight) entry.passTimes++
    test.continuityRightCount = isRight ? test.continuityRightCount + 1 : 0
    entry.isPass = verdictOf(entry)
  },

  isOver(answers) {
    const all = marks()
    if (test.rule === 'order') return all.includes('F') || all.every(mark => mark === 'T')
    return answers >= test.formulaMaxQcount || all.some((mark, i) => isDecided(mark) && isDecided(all[i + 1]))
  },

  title: () =>
    getLang('当前口诀类型：') + getLang(test.formulaTypesMapping[test.formulaCache.testIndex]?.name ?? ''),

  result() {
    const formulaTypesMapping = test.formulaTypesMapping.map(({ times, passTimes, ...told }) => told)
    return ['setAiTestFormulaMsg', { formulaTypesMapping, rule: test.rule }]
  },
}
