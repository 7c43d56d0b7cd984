import { type GameApiMessage, isPostMessage, type PostOptions } from '#common/bridge/line'
import type { PageMethods } from '#common/bridge/methods'
import { log } from '#common/log'
import { getRandomId } from '#common/numbers'
import { audioClips } from '#shared/audio/AudioClip'
import { failureReports } from '#shared/failureReports'
import { handOver, PageBridge } from '#shared/PageBridge'
import { Game, game } from '../Game.ts'
import { isDebug } from '../state/runEnv.ts'

class ContestBridge extends PageBridge<PageMethods> {
  /** Puts the contest on the stage, or fails; a promise, where it has to load something first. */
  startContest: (param: unknown) => unknown = () => {}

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

  override postDone(id: string, param?: unknown): void {
    this.request('', param, { id })
  }

  /** Only the data are logged: a token in the event itself would get past the mask. */
  override receiveMessage(event: MessageEvent): void {
    log.debug('[Game.GApi receiveMessage] event:', event.data)
    if (isPostMessage(event.data)) super.receiveMessage(event)
    else log.info('[Game.GApi receiveMessage] 不是有效message事件，event:', event.data)
  }

  override receiveMessageCore(request: GameApiMessage): void {
    if (request.method === 'init') this.onInit(request)
    else this.dispatch(handOver, request)
  }

  protected override request(method: string, param?: unknown, options?: PostOptions): Promise<unknown> {
    const id = options?.id ?? getRandomId()
    log.info('[Game.GApi parseMessage] method:', method)
    log.debug('[Game.GApi post] message:', { method, param, id })
    return super.request(method, param, { id })
  }

  /** The host hears of a start only when there is one. */
  private async onInit({ param, id }: GameApiMessage): Promise<void> {
    log.info('[Game.GApi receiveMessageCore] init', param)
    try {
      await this.startContest(param)
      this.post('init', undefined, { id })
    } catch (error) {
      failureReports(this).catchError(error)
    }
  }
}

export const GApi = new ContestBridge()
export const GApiCordovaAudio = GApi.CordovaAudio
