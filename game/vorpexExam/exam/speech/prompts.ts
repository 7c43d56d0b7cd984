import { isRecord, listOf, textOf } from '#common/read'
import { sessionData } from '#common/storage'
import { FONT_TYPE } from '../../lang.ts'
import { kindOf } from '../../model/kinds.ts'
import { fetchSpokenName } from '../../Util/spokenNames.ts'

/** Said after the last spoken number. */
export const writeAnswer = '写答案'

function storedTemplates(mode: string): unknown {
  if (mode === 'aitest') return undefined
  if (mode !== 'exam') return sessionData.read(mode === 'preview' ? 'teacherExamTemplates' : 'templates')
  const chapter = sessionData.read('brisolChapterSetting')
  return isRecord(chapter) ? chapter.templates : undefined
}

/** The recorded voice is Chinese: other pages have the service speak what the notices and the views say. */
export function fetchLanguageAudio(mode: string): void {
  if (FONT_TYPE === 'CN') return
  const notices = listOf(storedTemplates(mode), ({ group }) => kindOf(textOf(group))?.notice)
  const names = notices.flatMap(notice => (notice?.prompt ? notice.name : []))
  // A prompt that doesn't come is left out.
  for (const name of new Set([...names, writeAnswer])) fetchSpokenName(name).catch(() => {})
}
