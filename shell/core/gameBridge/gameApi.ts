import { type GameApiMessage, MessageLine } from '#common/bridge/line'
import { log } from '#common/log'
import { catchError } from '../lib/failures.ts'
import { noReply } from './gameAudio.ts'
import { gameMethods } from './gameMethods.ts'

/** Where the numbers scroll that the shell draws over the game, in pixels of the page. */
export interface ScrollArea {
  x: number
  y: number
  width: number
  height: number
}

export interface Scroll {
  /** One number a line. */
  text: string
  /** Milliseconds from the first line to the last. */
  time: number
  fontSize?: number
  bold?: boolean
  color?: string
  init?: boolean
}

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
export class GameBridge extends MessageLine {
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
    const ask = (name: string) => Promise.race([this.post(name).catch(() => false), after(patience)])
    const answers = await Promise.all([...this.listeners[event]].map(ask))
    return answers.includes(true)
  }

  /** A request that fails shows why, and gets no reply: the line knows none for failures. */
  protected async handle({ method, param, id }: GameApiMessage): Promise<void> {
    if (!Object.hasOwn(gameMethods, method)) return log.warn('[GameApi] unknown method:', method)
    try {
      const reply = gameMethods[method](param, this)
      const answer = reply instanceof Promise ? await reply : reply
      if (answer !== noReply) this.postDone(id, answer)
    } catch (error) {
      catchError(error)
    }
  }
}

export const GameApi = new GameBridge()
