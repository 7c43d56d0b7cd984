import { tokenCookie } from '#common/cookie'
import { log } from '#common/log'
import { settings } from '#common/settings'
import { getPlatform, query } from '#shared/address'
import type { ClipType } from '#shared/audio/AudioClip'
import { audioResume, audioResumeKeep } from '#shared/audioResume'
import { Box, Button, type Sprite, stage } from '#stage'
import { Sound } from '#stage/sound'
import { wideScreen } from './model/screenClass.ts'
import { Resource, type SoundKey } from './Resource.ts'
import { isDebug, runEnv } from './state/runEnv.ts'

/** What the page knows of its device, and its way to sounds. */
export class Game {
  /** The address of the page's folder, to go before the name of a sound. */
  static get staticPath(): string {
    return isDebug ? '' : new URL('.', document.baseURI).href
  }

  /** The screen's width by its height, and the class of that shape: 1.78, 2, 1.6 or 1.34. */
  static screenScale = wideScreen
  static screenAdapt = wideScreen

  static get isNarrow(): boolean {
    return Game.screenAdapt < wideScreen
  }

  static readonly audioResume = audioResume
  static readonly audioResumeKeep = audioResumeKeep

  /** A new player of one of the page's sounds. */
  static sound(key: SoundKey): Sound {
    return new Sound({ src: [Game.staticPath + Resource.sounds[key]] })
  }

  /** Makes the container's buttons, and those in its boxes, take presses; each view plays the click itself. */
  static onClickPlaySound(container: Sprite): void {
    const nodes = container.children.flatMap(child =>
      child instanceof Box ? [child, ...child.children] : child,
    )
    for (const node of nodes) if (node instanceof Button) node.on('mousedown', container, () => {})
  }

  /** Fits backgrounds that stand off the left edge to the stage's width. */
  static adapterScreen(container: Sprite): void {
    const scale = Math.floor((stage.width / stage.designWidth) * 100) / 100
    for (const child of container.children.filter(({ name, x }) => name === 'bg' && x > 0)) {
      log.debug('[Game adapterScreen] scale:', scale)
      child.set({ scaleX: scale, scaleY: scale, x: 0 })
    }
  }

  readonly isDebug = isDebug
  readonly runEnv = runEnv
  /** Signs in a page that a developer has opened by itself. */
  readonly debugData = { cookie: `${tokenCookie}=${settings.development.token}` }
  readonly platform = getPlatform()
  readonly platformVersion = query('platformVersion')
  /** What plays the speech of questions. */
  examUseAudio: ClipType = 'library'
  /** What the host has started. */
  screen: Sprite | undefined
  private click: Sound | undefined

  /** Of every key and button. */
  get clickAudio(): Sound {
    this.click ??= Game.sound('click')
    return this.click
  }
}

export const game = new Game()
