import { isRecord, listOf, textOf } from '#common/read'
import { sessionData } from '#common/storage'
import { FONT_TYPE } from '../../lang.ts'
import { templateNames } from '../../model/contract.ts'
import { fetchSpokenName } from '../../Util/spokenNames.ts'

/** Said after the last spoken number. */
export const writeAnswer = '写答案'
const unspoken = ['table', 'formulaOpt', 'verticalMultiply']

function storedTemplates(mode: string): unknown {
  if (mode === 'aitest') return undefined
  if (mode !== 'exam') return sessionData.read(mode === 'preview' ? 'teacherExamTemplates' : 'templates')
  const chapter = sessionData.read('brisolChapterSetting')
  return isRecord(chapter) ? chapter.templates : undefined
}

/** The recorded voice is Chinese: other pages have the service speak what the notices and the views say. */
export function fetchLanguageAudio(mode: string): void {
  if (FONT_TYPE === 'CN') return
  const groups = listOf(storedTemplates(mode), ({ group }) => textOf(group))
  const named = new Map<string, string>(Object.entries(templateNames))
  const names = groups.flatMap(group => (unspoken.includes(group) ? [] : (named.get(group) ?? [])))
  // A prompt that doesn't come is left out.
  for (const name of new Set([...names, writeAnswer])) fetchSpokenName(name).catch(() => {})
}
