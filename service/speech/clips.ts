import { voiceRate } from './teacher.ts'
import { type Language, type Line, type Pace, say } from './voice.ts'
import { wav } from './wav.ts'

export interface Clip extends Line {
  language: Language
}

const mostBytes = 64 * 2 ** 20
export const longestText = 200

const languages: readonly string[] = ['cmn', 'en', 'ko', 'ru', 'ja'] satisfies Language[]
const paces: readonly string[] = ['slow', 'medium', 'fast', 'x-fast'] satisfies Pace[]
export const isLanguage = (text: string | undefined): text is Language => languages.includes(text ?? '')
export const isPace = (text: string | undefined): text is Pace => paces.includes(text ?? '')

/** A clip's path tells what it says, so that one no longer kept can be spoken again. */
export const clipPath = ({ language, pace, text }: Clip): string =>
  `speech/${language}/${pace}/${Buffer.from(text).toString('base64url')}.wav`

function clipAt(path: string): Clip | undefined {
  const [, language, pace, code] = /^speech\/(\w+)\/([\w-]+)\/([\w-]*)\.wav$/.exec(path) ?? []
  if (code === undefined || !isLanguage(language) || !isPace(pace)) return undefined
  const text = Buffer.from(code, 'base64url').toString()
  return text.length <= longestText ? { language, pace, text } : undefined
}

/** Spoken clips by path, the longest unheard first. */
const kept = new Map<string, Uint8Array>()
let keptBytes = 0

/** The sound file under a path; nothing where no clip can be. */
export async function clip(path: string): Promise<Uint8Array | undefined> {
  const asked = clipAt(path)
  return asked && bytesOf(asked)
}

export async function bytesOf(asked: Clip): Promise<Uint8Array> {
  const path = clipPath(asked)
  const bytes = kept.get(path) ?? wav(await say(asked.text, asked.language, asked.pace), voiceRate)
  forget(path)
  kept.set(path, bytes)
  keptBytes += bytes.length
  for (const oldest of kept.keys()) {
    if (keptBytes <= mostBytes) break
    forget(oldest)
  }
  return bytes
}

function forget(path: string): void {
  keptBytes -= kept.get(path)?.length ?? 0
  kept.delete(path)
}
