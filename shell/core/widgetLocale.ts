import { provideGlobalConfig } from 'element-plus/es/components/config-provider/index.mjs'
import type { Language } from 'element-plus/es/locale/index.mjs'
import en from 'element-plus/es/locale/lang/en.mjs'
import zhCn from 'element-plus/es/locale/lang/zh-cn.mjs'
import type { App } from 'vue'
import type { LangType } from './store/index.ts'

const others = {
  KOR: () => import('element-plus/es/locale/lang/ko.mjs'),
  RUS: () => import('element-plus/es/locale/lang/ru.mjs'),
  JA: () => import('element-plus/es/locale/lang/ja.mjs'),
}

async function load(langType: LangType): Promise<Language> {
  if (langType === 'CN') return zhCn
  // The kit itself brings this one.
  if (langType === 'EN') return en
  return (await others[langType]()).default
}

/** The language of the widget kit's own words, such as those on the buttons of its boxes. */
export async function setLocale(shell: App, langType: LangType): Promise<void> {
  provideGlobalConfig({ locale: await load(langType) }, shell, true)
}
