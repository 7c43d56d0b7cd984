import type { ObjectDirective } from 'vue'

/** `v-focus`: the field takes the keyboard when it appears. */
export const vFocus: ObjectDirective<HTMLElement> = { mounted: element => element.focus() }
