import type { RouteLocationRaw, Router } from 'vue-router'
import { log } from '#common/log'

/** The way in which every screen and service navigates: each step tells how it came about. */
class Navigation {
  /** The router itself; the page's start sets it. */
  original!: Router
  /** How the navigation under way came about: "open", "back", or a screen's own word. */
  recordEvent = 'open'

  /** A game is open: whatever can wait doesn't cover it. */
  get isInGame(): boolean {
    return this.original.currentRoute.value.name === 'gameExam'
  }

  push(location: RouteLocationRaw, eventName = 'open') {
    this.note('push', eventName, location)
    return this.original.push(location)
  }

  replace(location: RouteLocationRaw, eventName = 'open') {
    this.note('replace', eventName, location)
    return this.original.replace(location)
  }

  go(steps: number, eventName = steps < 0 ? 'back' : 'open'): void {
    this.note('go', eventName, steps)
    this.original.go(steps)
  }

  /** One step; from a screen that was opened by its address to the home screen. */
  back(eventName = 'back'): void {
    if (window.history.state?.back) this.go(-1, eventName)
    else void this.replace('/', eventName)
  }

  /** What the phone's back key does where no screen takes it. */
  readonly backbuttonHandler = (): void => this.back()

  private note(step: string, eventName: string, target: unknown): void {
    log.debug(`[Lib.router] ${step}:`, target, eventName)
    this.recordEvent = eventName
  }
}

export const router = new Navigation()
