import { Refused } from '../refused.ts'
import { bytesOf, clipPath, isLanguage, isPace, longestText } from './clips.ts'
import { spoken } from './numbers.ts'

export { clip } from './clips.ts'

/** What a page sends; every value is text. */
export interface SpeechRequest {
  /** One or more items parted by ",": the numbers of a question, or any words. */
  text_put?: string
  /** "T": digit by digit. */
  notUnit?: string
  spd?: string
  /** None for Chinese. */
  lang?: string
}

const mostItems = 200

/**
 * Speaks every item and answers with the clips' addresses in the items' order, joined by "|".
 * @param base the address under which the service is called, with a slash at its end
 * @param listening the user's listening settings as they are stored
 */
export async function speak(
  request: SpeechRequest,
  base: string,
  listening?: string,
): Promise<{ data: string }> {
  const items = (request.text_put ?? '').split(',').map(item => item.trim())
  if (items.every(item => !item)) throw new Refused('没有要朗读的内容')
  if (items.length > mostItems) throw new Refused('朗读内容过长')

  const language = isLanguage(request.lang) ? request.lang : 'cmn'
  const pace = isPace(request.spd) ? request.spd : 'medium'
  const wishes = wishesIn(listening)
  const places = (request.notUnit || wishes.notUnit) !== 'T'
  const reading = { language, places, plus: wishes.readPlus === 'T', shortTen: wishes.read10 === 'T' }

  const clips = items.map((item, i) => ({ text: spoken(item, i === 0, reading), language, pace }))
  if (clips.some(({ text }) => text.length > longestText)) throw new Refused('朗读内容过长')
  await Promise.all(clips.map(bytesOf))
  return { data: clips.map(one => base + clipPath(one)).join('|') }
}

type Wishes = Partial<Record<'notUnit' | 'readPlus' | 'read10', unknown>>

function wishesIn(listening = '{}'): Wishes {
  try {
    const wishes: unknown = JSON.parse(listening)
    return typeof wishes === 'object' && wishes !== null ? wishes : {}
  } catch {
    return {}
  }
}
