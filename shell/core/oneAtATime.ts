/**
 * Sends one value after the other; of those given meanwhile only the latest follows.
 * The answer settles with the last of them: a failure is none when a later value gets through.
 */
export function oneAtATime<Value>(send: (value: Value) => Promise<unknown>): (value: Value) => Promise<void> {
  let waiting: [Value] | undefined
  let running: Promise<void> | undefined

  async function run(): Promise<void> {
    try {
      while (waiting) {
        const [value] = waiting
        waiting = undefined
        await send(value).catch(error => {
          if (!waiting) throw error
        })
      }
    } finally {
      running = undefined
    }
  }

  return value => {
    waiting = [value]
    running ??= run()
    return running
  }
}
