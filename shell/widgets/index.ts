import type { App } from 'vue'
import TvLang from './TvLang.vue'
import TvTouch from './TvTouch.vue'

/** Every screen can place these without importing them. */
export const widgets = {
  install(shell: App): void {
    shell.component('tv-touch', TvTouch).component('tv-lang', TvLang)
  },
}

declare module 'vue' {
  interface GlobalComponents {
    TvTouch: typeof TvTouch
    TvLang: typeof TvLang
  }
}
