/*
 * Keeps the page's windows in one list, found by name, and puts them on the UI root when they are
 * opened. A window must be registered first; opening or closing an unknown name does nothing
 * beyond a debug line. The layer given at registration becomes the zOrder, which decides what lies
 * above what.
 */
import { log } from '#common/log'
import type { Sprite } from '#stage'
import { uiRoot } from '#stage/packages'
import { namesOf } from '../utils/namesOf.ts'

export const WindowName = namesOf([
  'MainWindow',
  'WelcomeWindow',
  'GameWindow',
  'GameWindowOther',
  'BoxWindow',
])

const layers = { Normal: 0, PopWindow: 10, FloatTipsWindow: 20, GuideWindow: 30, OthersWindow: 40 } as const

/** The windows' layers by name, and their names by layer. */
export const windowSortingOrder: typeof layers & Readonly<Record<number, string>> = {
  ...layers,
  ...Object.fromEntries(Object.entries(layers).map(([name, layer]) => [layer, name])),
}

export interface NamedWindow {
  readonly mainWindow: Sprite
  windowName: string
  Open(param: unknown): void
  /** Whether its component leaves the root is the window's own matter. */
  Close(): void
}

export interface WindowItem {
  readonly windowName: string
  readonly window: NamedWindow
  /**
   * Unset until the first opening; closeAll leaves it alone.
   */
  active?: boolean
}

/** The page's windows by name. */
export class WindowFactory {
  private static instance: WindowFactory | undefined
  readonly windowItems: WindowItem[] = []

  static get s_instance(): WindowFactory {
    WindowFactory.instance ??= new WindowFactory()
    return WindowFactory.instance
  }

  /** The first window of a name stays. */
  registWnd(windowName: string, window: NamedWindow, layer?: number): void {
    if (this.isExistWnd(windowName)) return
    // A missing layer and 0 both mean Normal.
    window.mainWindow.zOrder = layer || windowSortingOrder.Normal
    this.windowItems.push({ windowName, window })
  }

  openWindow(name: string, param: unknown = null): void {
    log.debug(`openWindow ${name}`)
    const item = this.itemOf(name)
    if (!item) return
    const { mainWindow } = item.window
    // A Normal window is added again at each opening, which moves it to the front of its layer;
    // one on a higher layer keeps its place once it is on the root.
    if (mainWindow.parent !== uiRoot || mainWindow.zOrder === windowSortingOrder.Normal)
      uiRoot.addChild(mainWindow)
    // Open runs first, so a window whose Open throws is not marked active by this call.
    item.window.Open(param)
    item.active = true
  }

  closeWindow(name: string): void {
    log.debug(`close window ${name}`)
    const item = this.itemOf(name)
    if (!item) return
    item.window.Close()
    item.active = false
  }

  closeAll(): void {
    for (const { window } of this.windowItems) window.Close()
  }

  isExistWnd(name: string): boolean {
    return this.itemOf(name) !== undefined
  }

  getWnd(name: string): NamedWindow | null {
    return this.itemOf(name)?.window ?? null
  }

  getWindowItemInfoActive(name: string): boolean {
    return this.itemOf(name)?.active ?? false
  }

  private itemOf(name: string): WindowItem | undefined {
    return this.windowItems.find(({ windowName }) => windowName === name)
  }
}

/** Names a new window and registers it. */
export function registered<Window extends NamedWindow>(name: string, window: Window): Window {
  window.windowName = name
  WindowFactory.s_instance.registWnd(name, window)
  // The new window is returned even when the factory keeps an earlier one of that name.
  return window
}
