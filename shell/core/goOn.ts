import { router } from './router.ts'

/** Goes where the student was going, but not back to a screen whose work is `done`. */
export async function goOn(...done: string[]): Promise<void> {
  const { redirect } = router.original.currentRoute.value.query
  const target = typeof redirect === 'string' ? redirect : '/'
  // The router also knows a path without its last slash.
  const isDone = done.some(path => `${target.split('?')[0]}/`.startsWith(path))
  await router.replace(isDone ? '/' : target)
}
