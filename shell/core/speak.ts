import { provideGlobalConfig } from 'element-plus/es/components/config-provider/index.mjs'
import type { Language } from 'element-plus/es/locale/index.mjs'
import en from 'element-plus/es/locale/lang/en.mjs'
import zhCn from 'element-plus/es/locale/lang/zh-cn.mjs'
import { type App, shallowReactive } from 'vue'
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

/** Switches the widget kit's language, what it shows included; an unknown one is Chinese. */
export async function speak(langType: string): Promise<void> {
  widgetKit.locale = await words[Object.hasOwn(words, langType) ? (langType as LangCode) : 'CN']()
}

/** Lets the widget kit of the page follow `speak`, which every component has as `$setLocale`. */
export const widgetLocale = {
  install(shell: App): void {
    provideGlobalConfig(widgetKit, shell, true)
    shell.config.globalProperties.$setLocale = speak
  },
}
