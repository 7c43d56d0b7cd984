import { ref } from 'vue'
import { clock } from '#common/clock'
import { Api } from './api/index.ts'

/** How far the service's time of day is ahead of this page's clock; 0 until it is known. */
const ahead = ref(0)
let question: Promise<void> | undefined

/** The service's time of day. Tablets of schools are hours or days late: what has a date begins by this. */
export const serviceTime = (): number => clock.now() + ahead.value

/** The detail of a room of the student's tells it, also where the pages lie on the device itself. */
export function learnServiceTime(roomId: number): Promise<void> {
  question ??= ask(roomId).catch(error => {
    question = undefined
    throw error
  })
  return question
}

// Whoever has corrected the device's time meanwhile has moved the page's clock: that took it for a sleep.
globalThis.document?.addEventListener('visibilitychange', () => {
  question = undefined
})

async function ask(id: number): Promise<void> {
  const { servertime } = (await Api.Vorpex.getPkRoomDetail({ id })).payload
  if (servertime) ahead.value = servertime - clock.now()
}
