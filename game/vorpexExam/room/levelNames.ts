import { ExamTemplateInfo } from '../state/ExamTemplateInfo.ts'
import { $_RANK } from '../state/round.ts'
import { fetchSpokenName } from '../Util/spokenNames.ts'

const asked = new Set<string>()

/** Fetches the voice for levels that a teacher has named; the exam finds it by the name. */
export function fetchLanguageAudio(): void {
  for (const { levelName } of $_RANK.gameSettings.levelSettings?.set ?? []) {
    if (Object.hasOwn(ExamTemplateInfo, levelName) || asked.has(levelName)) continue
    asked.add(levelName)
    fetchSpokenName(levelName).catch(() => asked.delete(levelName))
  }
}
