import { getLang, loadLanguage } from '#common/lang/onDemand'
import { persistentData } from '#common/storage'

/** Contests are held in Chinese, whatever language the shell speaks. */
export const FONT_TYPE: string = 'CN'

const shellLanguage = persistentData.get('langType') ?? FONT_TYPE

/** For what a student must understand to go on. Chinese until the shell's language has been loaded. */
export const inShellLanguage = (text: string): string => getLang(shellLanguage, text)

export async function loadShellLanguage(): Promise<void> {
  if (shellLanguage !== FONT_TYPE) await loadLanguage(shellLanguage)
}
