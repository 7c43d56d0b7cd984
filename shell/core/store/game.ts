import { defineStore } from 'pinia'

/** `params`: what a game page leaves for the next one. */
export const useGame = defineStore('game', { state: () => ({ params: undefined as unknown }) })
