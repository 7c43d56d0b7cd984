import type { GameApiMessage, PostOptions } from '#common/bridge/line'
import type { PageMethods } from '#common/bridge/methods'
import { log } from '#common/log'
import { audioClips } from '#shared/audio/AudioClip'
import { failureReports } from '#shared/failureReports'
import { handOver, PageBridge } from '#shared/PageBridge'
import { Game, game } from '../Game.ts'
import { isDebug } from '../state/runEnv.ts'

class ContestBridge extends PageBridge<PageMethods> {
  /** Puts the contest on the stage, or throws. */
  startContest: (param: unknown) => void = () => {}

  /** Makes this page's clips of speech. */
  readonly CordovaAudio = audioClips({
    line: this,
    examUseAudio: () => game.examUseAudio,
    audioResumeKeep: Game.audioResumeKeep,
    failureText: reason => `音频加载失败，请稍后重试（${reason}）`,
  })

  protected override answersItself = isDebug

  override init(): void {
    log.info('[Game.GApi init]')
    super.init()
  }

  override receiveMessageCore(request: GameApiMessage): void {
    if (request.method === 'init') this.onInit(request)
    else this.dispatch(handOver, request)
  }

  protected override request(method: string, param?: unknown, options?: PostOptions): Promise<unknown> {
    log.info('[Game.GApi parseMessage] method:', method)
    log.debug('[Game.GApi post] message:', { method, param, ...options })
    return super.request(method, param, options)
  }

  /** The host hears of a start only when there is one. */
  private onInit({ param, id }: GameApiMessage): void {
    log.info('[Game.GApi receiveMessageCore] init', param)
    try {
      this.startContest(param)
      this.post('init', undefined, { id })
    } catch (error) {
      failureReports(this).catchError(error)
    }
  }
}

export const GApi = new ContestBridge()
export const GApiCordovaAudio = GApi.CordovaAudio
