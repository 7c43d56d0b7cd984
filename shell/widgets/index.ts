/*
 * Registers three widgets for the whole app as a Vue plugin and declares them for type-checked
 * templates; both lists have to name the same ones.
 */
import type { App } from 'vue'
import TvHead from './TvHead.vue'
import TvLang from './TvLang.vue'
import TvTouch from './TvTouch.vue'

/** Every screen can place these without importing them. */
export const widgets = {
  install(shell: App): void {
    shell.component('tv-head', TvHead).component('tv-touch', TvTouch).component('tv-lang', TvLang)
  },
}

declare module 'vue' {
  interface GlobalComponents {
    TvHead: typeof TvHead
    TvTouch: typeof TvTouch
    TvLang: typeof TvLang
  }
}
