import { expect, type Page } from '@playwright/test'

/** The shell's toasts that no test has asked for yet, each as "type: text". */
const shown = new WeakMap<Page, string[]>()

/** A toast is gone after three seconds, which a busy machine can sleep through: the page reports each one. */
export async function recordToasts(page: Page): Promise<void> {
  const toasts: string[] = []
  shown.set(page, toasts)
  await page.exposeFunction('reportToast', (toast: string) => toasts.push(toast))
  await page.addInitScript(() => {
    const known = new WeakSet<Element>()
    new MutationObserver(() => {
      for (const toast of document.querySelectorAll('.el-message')) {
        if (known.has(toast)) continue
        known.add(toast)
        const type = /el-message--(\w+)/.exec(toast.className)?.[1]
        Reflect.get(window, 'reportToast')(`${type}: ${toast.textContent}`)
      }
    }).observe(document, { childList: true, subtree: true })
  })
}

/** Waits until a toast has been shown whose "type: text" holds these words, and forgets all up to it. */
export async function expectToast(page: Page, words: string): Promise<void> {
  const toasts = shown.get(page) ?? []
  await expect.poll(() => toasts.join('\n')).toContain(words)
  toasts.splice(0, toasts.findIndex(toast => toast.includes(words)) + 1)
}
