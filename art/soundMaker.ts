/*
 * Runs as a child process that answers each path with its sound or a fault.
 */
import { sounds } from './sounds/index.ts'

const recipes = new Map(sounds.map(one => [one.path, one]))

process.on('message', async (path: string) => {
  try {
    process.send?.({ content: await recipes.get(path)?.make() })
  } catch (error) {
    process.send?.({ fault: String(error) })
  }
})
