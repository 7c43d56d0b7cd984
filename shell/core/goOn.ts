import { router } from './router.ts'

/** Goes where the student was going, but not back to a screen whose work is `done`. */
export async function goOn(...done: string[]): Promise<void> {
  const { redirect } = router.original.currentRoute.value.query
  const target = typeof redirect === 'string' ? redirect : '/'
  await router.replace(done.some(path => target.startsWith(path)) ? '/' : target)
}
