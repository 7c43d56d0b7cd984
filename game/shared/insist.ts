/**
 * Asks again every few seconds until the first answer, be it a failure. A line that was silent leaves connections
 * behind that swallow what is sent on them, and the browser goes on using them. For questions that change nothing.
 */
export function insist<Reply>(ask: () => Promise<Reply>, pause = 3000): Promise<Reply> {
  return new Promise((resolve, reject) => {
    const send = () => {
      ask()
        .then(resolve, reject)
        .finally(() => clearInterval(timer))
    }
    const timer = setInterval(send, pause)
    send()
  })
}
