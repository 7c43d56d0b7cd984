import { getLang } from '#common/lang/index'
import { persistentData } from '#common/storage'

/** Contests are held in Chinese, whatever language the shell speaks. */
export const FONT_TYPE: string = 'CN'

const shellLanguage = persistentData.get('langType') ?? FONT_TYPE

/** For what a student must understand to go on. */
export const inShellLanguage = (text: string): string => getLang(shellLanguage, text)
