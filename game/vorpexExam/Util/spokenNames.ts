import { loader } from '#stage'
import { getLang } from '../lang.ts'
import { SApi } from '../SApi/SApi.ts'
import { $_langAudio } from '../state/round.ts'

/** Has the service speak a Chinese name in the page's language, and keeps the clips under that name. */
export async function fetchSpokenName(key: string): Promise<void> {
  const addresses = await SApi.onlineTts({ text_put: getLang(key) }, { isQuiet: true })
  const url = addresses.split('|').filter(Boolean)
  await loader.load(url)
  if (url.length > 0) $_langAudio.push({ key, url })
}
