import { ref } from 'vue'
import { clock } from '#common/clock'

/** How far the service's time of day is ahead of this page's clock; 0 until it is known. */
const ahead = ref(0)
let question: Promise<void> | undefined

/** The service's time of day. Tablets of schools are hours or days late: what has a date begins by this. */
export const serviceTime = (): number => clock.now() + ahead.value

/** The server of the page's own files tells its time with each answer. It is asked once. */
export function learnServiceTime(): Promise<void> {
  question ??= ask().catch(error => {
    question = undefined
    throw error
  })
  return question
}

async function ask(): Promise<void> {
  const { headers } = await fetch(window.location.href, { method: 'HEAD', cache: 'no-store' })
  const told = Date.parse(headers.get('date') ?? '')
  if (told) ahead.value = told - clock.now()
}
