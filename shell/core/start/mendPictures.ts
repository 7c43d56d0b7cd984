/** Milliseconds before each new try. */
const pauses = [500, 2000, 8000]
/** How often pictures on their way are looked at. */
const lookPeriod = 8000

/** A picture that a bad line has cost is asked for again: some buttons are nothing but a picture. */
export function mendPictures(): void {
  const tries = new WeakMap<HTMLImageElement, number>()
  const retry = ({ target }: Event): void => {
    if (!(target instanceof HTMLImageElement)) return
    const { src } = target
    const count = tries.get(target) ?? 0
    tries.set(target, count + 1)
    const askAgain = (): void => {
      // Another may have taken its place.
      if (target.src === src) target.src = src
    }
    if (count < pauses.length) setTimeout(askAgain, pauses[count])
  }
  // Such an event doesn't bubble.
  window.addEventListener('error', retry, true)

  let pending: HTMLImageElement[] = []
  setInterval(() => {
    const before = pending
    pending = [...document.images].filter(({ complete }) => !complete)
    // The line has swallowed it: it will never fail either.
    for (const picture of pending) if (before.includes(picture)) askAnew(picture)
  }, lookPeriod)
}

/** A browser gives up a request only when nobody wants its picture any more. */
function askAnew(picture: HTMLImageElement): void {
  const { src } = picture
  picture.removeAttribute('src')
  setTimeout(() => {
    if (!picture.src) picture.src = src
  }, 500)
}
