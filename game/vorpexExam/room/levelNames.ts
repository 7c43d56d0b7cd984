import { loader } from '#stage'
import { getLang } from '../lang.ts'
import { SApi } from '../SApi/SApi.ts'
import { $_langAudio, $_RANK } from '../state/round.ts'
import { ExamTemplateInfo } from '../state/templates.ts'

const asked = new Set<string>()

/** Fetches the voice for levels that a teacher has named; the exam finds it by the name. */
export function fetchLanguageAudio(): void {
  for (const { levelName } of $_RANK.gameSettings.levelSettings?.set ?? []) {
    if (Object.hasOwn(ExamTemplateInfo, levelName) || asked.has(levelName)) continue
    asked.add(levelName)
    load(levelName).catch(() => asked.delete(levelName))
  }
}

async function load(key: string): Promise<void> {
  const addresses = await SApi.onlineTts({ text_put: getLang(key) })
  const url = addresses.split('|').filter(Boolean)
  await loader.load(url)
  if (url.length > 0) $_langAudio.push({ key, url })
}
