import { defineStore } from 'pinia'

/** `html5Audio`: speech of this student plays through plain media elements. */
export const useHomework = defineStore('homework', { state: () => ({ html5Audio: false }) })
