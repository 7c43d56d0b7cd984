import { provideGlobalConfig } from 'element-plus/es/components/config-provider/index.mjs'
import type { Language } from 'element-plus/es/locale/index.mjs'
import en from 'element-plus/es/locale/lang/en.mjs'
import zhCn from 'element-plus/es/locale/lang/zh-cn.mjs'
import { type App, shallowReactive } from 'vue'
import { loadLanguage } from '#common/lang/index'
import type { LangCode } from './store/index.ts'

/** The widget kit's own words, such as those on the buttons of its boxes. */
const words: Record<LangCode, () => Promise<Language>> = {
  CN: async () => zhCn,
  // The kit itself brings this one.
  EN: async () => en,
  KOR: async () => (await import('element-plus/es/locale/lang/ko.mjs')).default,
  RUS: async () => (await import('element-plus/es/locale/lang/ru.mjs')).default,
  JA: async () => (await import('element-plus/es/locale/lang/ja.mjs')).default,
}

const widgetKit = shallowReactive<{ locale: Language }>({ locale: zhCn })

/** Lets the widget kit of the page follow `speak`. */
export const widgetLocale = {
  install: (shell: App): void => void provideGlobalConfig(widgetKit, shell, true),
}

/** Gets everything ready that a language needs; awaited before its first text shows. */
export async function speak(langType: LangCode): Promise<void> {
  const [locale] = await Promise.all([words[langType](), loadLanguage(langType)])
  widgetKit.locale = locale
}
