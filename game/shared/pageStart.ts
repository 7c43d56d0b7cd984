import { log } from '#common/log'
import { randomInt } from '#common/numbers'
import { type Asset, loader, startStage } from '#stage'
import { readJson } from '#stage/request'
import { audio } from '#stage/sound'
import type { StageOptions } from '#stage/stage'
import { getPlatform, query } from './address.ts'

/** Web audio stutters on Android 6.0. To be called before the first sound is made. */
export function chooseAudioPath(): void {
  audio.mediaElements = getPlatform() === 'android' && /^6\.0/.test(query('platformVersion') ?? '')
}

const noGraphics = '这个浏览器画不出游戏：请打开它的“硬件加速”（WebGL），更新它，或者换一台设备'

declare global {
  /** The names of the files, as the page's head has asked for them. */
  var fileNamesRequest: XMLHttpRequest | undefined
}

interface PageLoad {
  stage: StageOptions
  /** Loaded one after the other. */
  lists: readonly (readonly Asset[])[]
  /** The first screen is a calm one: it needn't wait until the graphics card has every picture. */
  startsCalmly?: boolean
  /** Gives a text in the student's language. */
  translate(text: string): string
  /** The names of the files at the time of the page's own build, if nothing newer can be had. */
  builtNames(): Promise<{ default: unknown }>
  /** Called as soon as the names of the files are known. */
  onVersions?(): void
}

/** Done when the stage runs and the files are there, under the names that they were built with last. */
export async function loadPage(load: PageLoad): Promise<void> {
  const { stage, lists, startsCalmly, translate, builtNames, onVersions } = load
  const address = `version.json?${randomInt(9_999_999_999)}`
  // Where the line is away for a moment, neither may have come.
  const spare = () =>
    builtNames().then(
      names => names.default,
      () => readJson(address),
    )
  const versions = loader.useVersionMap(globalThis.fileNamesRequest ?? address, spare)
  // Making the stage holds up the page: the line's answer comes meanwhile.
  const started = startStage(stage).catch(error => {
    log.error('[loadPage]', error)
    throw translate(noGraphics)
  })
  await versions
  onVersions?.()
  const loadLists = async () => {
    for (const list of lists) await (startsCalmly ? loader.loadAhead(list) : loader.load(list))
  }
  await Promise.all([loadLists(), started])
}
