import { app } from '../app.ts'

/** Marks the page with the window's shape, and keeps the mark up to date. */
export function followAspectRation(): void {
  const { classList } = document.documentElement
  const mark = () => {
    classList.remove(`aspectration-${app.aspectration}`)
    app.aspectration = window.innerWidth / window.innerHeight < 1.5 ? 'standard' : 'widescreen'
    classList.add(`aspectration-${app.aspectration}`)
  }
  mark()
  window.addEventListener('resize', mark)
}

/** Tells the styles how much of the page's top an iPhone has pushed out of sight for its keyboard. */
export function followKeyboard(): void {
  const viewport = window.visualViewport
  const mark = () => document.documentElement.style.setProperty('--hidden-top', `${viewport?.offsetTop}px`)
  for (const change of ['resize', 'scroll']) viewport?.addEventListener(change, mark)
}

/** Gives the styles one pixel of a drawing of 1920 by 1080, and of one of 2336 by 1098, that just fits the window. */
export function updateAspectRatio(): void {
  const ratio = (window.innerWidth / window.innerHeight).toFixed(2)
  const pixel = (width: number, height: number) =>
    Number(ratio) >= width / height ? `${100 / height}vh` : `${100 / width}vw`
  const { style } = document.body
  style.setProperty('--screen-aspect-ratio', ratio)
  style.setProperty('--screen-adapter-type-16-9', pixel(1920, 1080))
  style.setProperty('--screen-adapter-type-2336-1098', pixel(2336, 1098))
}
