import { type GameApiMessage, MessageLine } from '#common/bridge/line'
import type { GameMethods, Scroll, ScrollArea } from '#common/bridge/methods'
import { log } from '#common/log'
import { numberOf, recordOf } from '#common/read'
import { sessionData } from '#common/storage'
import { Api } from '../api/index.ts'
import { app } from '../app.ts'
import { alert } from '../lib/dialogs.ts'
import { NativeAudio } from '../native/NativeAudio.ts'
import { useGame, useUser } from '../store/index.ts'
import { nativeAudios } from './gameAudio.ts'
import { gameMethods } from './gameMethods.ts'
import type { BackStyle } from './params.ts'

type Hook<Given extends unknown[] = []> = (...given: Given) => void

const nothing = () => {}

/** A game that doesn't answer in this time doesn't take the event. */
const patience = 1000

const after = (time: number) => new Promise<void>(resolve => setTimeout(resolve, time))

/** What a game tells the screen that shows it; that screen puts its own operations here, and they stay. */
abstract class GameApiHooks extends MessageLine<GameMethods> {
  gameLoaded: Hook = nothing
  goFinish: Hook = nothing
  setCloseBtn: Hook<[isVisible: boolean]> = nothing
  btnBackStyleChange: Hook<[BackStyle]> = nothing
  backToPanel: Hook = nothing
  levelBack: Hook = nothing
  changeGame: Hook<[gameId?: string]> = nothing
  share: Hook = nothing
  cmData: Hook = nothing
  saveResult: Hook<[result: unknown]> = nothing
  saveRepliesResult: Hook = nothing
  showGameResultPanel: Hook<[result?: object]> = nothing
  htmlInitScrollArea: Hook<[ScrollArea]> = nothing
  htmlStartScroll: Hook<[Scroll]> = nothing
  htmlHideScroll: Hook = nothing
}

/** The shell's end of the line to the game page that it shows. */
export class GameBridge extends GameApiHooks {
  // Names of the methods that say whether the game takes an event of the phone, as it has registered them.
  readonly findBackEventListeners: string[] = []
  readonly pauseEventListeners: string[] = []
  readonly resumeEventListeners: string[] = []

  readonly nativeAudios = nativeAudios
  readonly NativeAudio = NativeAudio
  readonly alert = alert

  findBackEvent = () => this.isTakenBy(this.findBackEventListeners)
  findPauseEvent = () => this.isTakenBy(this.pauseEventListeners)
  findResumeEvent = () => this.isTakenBy(this.resumeEventListeners)

  /** Credits the score of a placement test, if one was set up. */
  saveAiTestQues(): void {
    const { vScore } = recordOf(sessionData.read('aiTestScoreMsg'))
    const { isInit, type } = useGame().aiTest
    if (!isInit || !vScore) return
    const credit = Math.round(numberOf(vScore) * 100)
    const fields = { credit, sourceFrom: app.name, type, uUserId: useUser().userId, note: '单题答题结算' }
    Api.Mind.addCredit(fields).catch(error => log.warn('[GameApi saveAiTestQues]', error))
  }

  /** A request that can't be read gets no reply: the line knows none for failures. */
  receiveMessageCore(request: GameApiMessage): void {
    try {
      this.dispatch(gameMethods(this), request)
    } catch (error) {
      log.error('[GameApi receiveMessage]', request.method, error)
    }
  }

  /** A game that can't be asked doesn't take the event. */
  private async isTakenBy(methods: readonly string[]): Promise<boolean> {
    const ask = (name: string) => Promise.race([this.request(name).catch(() => false), after(patience)])
    return (await Promise.all(methods.map(ask))).includes(true)
  }
}

export const GameApi = new GameBridge()
