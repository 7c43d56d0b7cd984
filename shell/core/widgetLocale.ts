import { provideGlobalConfig } from 'element-plus/es/components/config-provider/index.mjs'
import zhCn from 'element-plus/es/locale/lang/zh-cn.mjs'
import type { App } from 'vue'
import type { LangType } from './store/index.ts'

const others = {
  EN: () => import('element-plus/es/locale/lang/en.mjs'),
  KOR: () => import('element-plus/es/locale/lang/ko.mjs'),
  RUS: () => import('element-plus/es/locale/lang/ru.mjs'),
  JA: () => import('element-plus/es/locale/lang/ja.mjs'),
}

/** The language of the widget kit's own words, such as those on the buttons of its boxes. */
export async function setLocale(shell: App, langType: LangType): Promise<void> {
  const locale = langType === 'CN' ? zhCn : (await others[langType]()).default
  provideGlobalConfig({ locale }, shell, true)
}
