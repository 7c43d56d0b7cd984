import { type GameApiMessage, MessageLine } from '#common/bridge/line'
import type { GameMethods, Scroll, ScrollArea } from '#common/bridge/methods'
import { catchError } from '../lib/failures.ts'
import { gameMethods } from './gameMethods.ts'

/** What a game tells the screen that shows it; that screen puts its own operations here. */
export interface GameApiHooks {
  gameLoaded(): void
  goFinish(): void
  setCloseBtn(isVisible: boolean): void
  htmlInitScrollArea(area: ScrollArea): void
  htmlStartScroll(scroll: Scroll): void
  htmlHideScroll(): void
}

/** Events of the phone that a game may take before the shell does. */
export type PhoneEvent = 'back' | 'pause' | 'resume'

/** A game that doesn't answer in this time doesn't take the event. */
const patience = 1000

const after = (time: number) => new Promise<void>(resolve => setTimeout(resolve, time))

/** The shell's end of the line to the game page that it shows. */
export class GameBridge extends MessageLine<GameMethods> {
  readonly hooks: GameApiHooks = {
    gameLoaded() {},
    goFinish() {},
    setCloseBtn() {},
    htmlInitScrollArea() {},
    htmlStartScroll() {},
    htmlHideScroll() {},
  }

  /** Names of the methods to ask, as the game has registered them. */
  readonly listeners: Record<PhoneEvent, Set<string>> = {
    back: new Set(),
    pause: new Set(),
    resume: new Set(),
  }

  /** Whether the game takes the event; a game that can't be asked doesn't. */
  async findEvent(event: PhoneEvent): Promise<boolean> {
    const ask = (name: string) => Promise.race([this.request(name).catch(() => false), after(patience)])
    const answers = await Promise.all([...this.listeners[event]].map(ask))
    return answers.includes(true)
  }

  /** A request that fails shows why, and gets no reply: the line knows none for failures. */
  async receiveMessageCore(request: GameApiMessage): Promise<void> {
    try {
      await this.dispatch(gameMethods(this), request)
    } catch (error) {
      catchError(error)
    }
  }
}

export const GameApi = new GameBridge()
