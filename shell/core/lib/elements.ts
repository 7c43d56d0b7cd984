/** Whether an element takes room, and all of it lies inside the window. */
export function inViewport(element: Element | null | undefined): boolean {
  if (!element) return false
  const { top, left, bottom, right, width, height } = element.getBoundingClientRect()
  const { clientWidth, clientHeight } = document.documentElement
  const fits = bottom <= (window.innerHeight || clientHeight) && right <= (window.innerWidth || clientWidth)
  return (width !== 0 || height !== 0) && top >= 0 && left >= 0 && fits
}

export function eleOuterWidth(element: Element): number {
  const { marginLeft, marginRight } = getComputedStyle(element)
  return (
    element.getBoundingClientRect().width + Number.parseFloat(marginLeft) + Number.parseFloat(marginRight)
  )
}

export function eleOuterHeight(element: Element): number {
  const { marginTop, marginBottom } = getComputedStyle(element)
  return (
    element.getBoundingClientRect().height + Number.parseFloat(marginTop) + Number.parseFloat(marginBottom)
  )
}

/** What opens the widget kit's drop-downs and date fields. */
const triggers = { 'el-dropdown': '.el-dropdown-link', 'el-date-editor': '.el-input__icon' }

/** Lets these elements act when they are touched, without the wait for the finger to leave. */
export function elClickLite(selector: string): void {
  for (const element of document.querySelectorAll<HTMLElement>(selector)) {
    const click = (event: TouchEvent) => {
      event.stopImmediatePropagation()
      event.preventDefault()
      const [, trigger] = Object.entries(triggers).find(([name]) => element.classList.contains(name)) ?? []
      const { screenX, screenY, clientX, clientY } = event.changedTouches[0]
      const target = (trigger && element.querySelector(trigger)) || element
      target.dispatchEvent(
        new MouseEvent('click', { bubbles: true, cancelable: true, screenX, screenY, clientX, clientY }),
      )
    }
    element.addEventListener('touchstart', click, { passive: false })
  }
}
