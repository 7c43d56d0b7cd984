import type { ExamQuestion, TemplateSetting } from '#common/wire/questions'
import type { SpeechClip } from '#shared/speech/clipList'

export interface SpeechRequest {
  text_put: string
  ver: '2.0'
  notUnit?: 'T' | 'F'
  spd?: number | string
}

/** What the speech service is asked for a question. `gear` is the pace that the student has chosen. */
export function speechRequest(
  { q = '' }: ExamQuestion,
  setting: TemplateSetting,
  gear?: string,
): SpeechRequest {
  const { speed, isReadUnit, expMode } = setting
  const stated = isReadUnit === 'T' ? 'F' : isReadUnit === 'F' ? 'T' : undefined
  // Numbers that stand like steps have no places to name.
  const notUnit = expMode?.includes('shift') ? 'T' : stated
  const spd = gear ?? speed
  return {
    text_put: q,
    ver: '2.0',
    ...(stated && { notUnit }),
    ...(spd && { spd }),
    ...(notUnit && { notUnit }),
  }
}

/** By a rod's number; that of the units is 1. */
export const columnNames = ['', ...'个 十 百 千 万 十万 百万 千万 亿 十亿 百亿 千亿'.split(' ')]

const paces: readonly unknown[] = ['slow', 'medium', 'fast', 'x-fast']

/** The recorded clips that tell a number rod by rod. `readOrder`: 2 from the units up, 3 by chance. */
export function beadClips(
  number: string,
  pace: unknown,
  readOrder: unknown,
  shuffle: (rods: unknown[]) => void,
): SpeechClip[] {
  const speed = Math.max(0, paces.indexOf(pace)) + 1
  const clip = (val: string, file: string) => ({
    val,
    url: `sounds/listen/${file}_${speed}.mp3`,
    loaded: false,
  })
  const rods = [...number].flatMap((text, k) => {
    const [digit, column] = [Number(text), number.length - k]
    if (!digit) return []
    const upper = digit >= 5 ? [clip('梁上1颗珠', 'up_5')] : []
    const lower = digit % 5 ? [clip(`梁下${digit % 5}颗珠`, `down_${digit % 5}`)] : []
    return [[clip(`${columnNames[column] ?? ''}位档`, `column_${column}`), ...upper, ...lower]]
  })
  if (Number(readOrder) === 2) rods.reverse()
  if (Number(readOrder) === 3) shuffle(rods)
  return rods.flat()
}
