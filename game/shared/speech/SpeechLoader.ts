import { timers } from '#stage/timers'
import { mapped } from '#stage/versionMap'
import type { AudioClips } from '../audio/AudioClip.ts'
import { onNextHost, type SpeechClip, type SpeechEntry, unloadEntry } from './clipList.ts'

/** What an exam lends the loading of its speech. */
export interface SpeechPage {
  /** Nothing is tried again once it is destroyed. */
  readonly owner: { readonly destroyed: boolean }
  readonly clips: AudioClips
  /** All entries of the exam as they are now. */
  entries(): readonly SpeechEntry[]
  /** The status line; texts come in Chinese. */
  showTips(text: string): void
  hideTips(): void
  /** A toast that says this, and, if `isRetried`, that it is tried again. */
  showError(text: string, isRetried: boolean): void
  /** For the service's log; `url` is that of a clip. */
  logFailure(step: 'request' | 'clip' | 'element', failure: unknown, url?: string): void
  /** Entries were moved on to the next host. */
  onHostChange?(): void
}

/** What the student reads while clips are on their way. */
export const stillLoading = '音频正在加载中...'
/** Between two tries of whatever has failed. */
export const retryPause = 2000
const hostCount = 3
/** Some web views never tell what has become of an audio element. */
const elementPatience = 10_000

/** Loads under way, by the clips that they load: whoever asks for the same ones waits along. */
const underWay = new WeakMap<readonly SpeechClip[], Promise<void>>()

/** Gets the addresses of spoken questions and loads their clips, from whichever host has them. */
export class SpeechLoader {
  constructor(private readonly page: SpeechPage) {}

  /** Asks the speech service until its reply isn't empty; after `patience`, if given, without waiting for it. */
  async addresses(ask: () => Promise<string>, patience?: number): Promise<string> {
    const { page } = this
    for (;;) {
      try {
        const reply = await (patience ? Promise.race([ask(), this.pause(patience)]) : ask())
        // Also ends the asking for an exam that is over.
        await this.pause(0)
        if (reply === undefined) continue
        if (reply) {
          page.hideTips()
          return reply
        }
        page.showTips('合成音频错误，正在重新合成...')
      } catch (failure) {
        await this.pause(0)
        page.logFailure('request', failure)
        page.showTips('获取音频资源失败，正在重新获取...')
      }
      await this.pause(retryPause)
    }
  }

  /** Done when every clip can be played; fails with a text for the status line. */
  async load(entry: SpeechEntry | undefined, { asElements = false, ifEmpty = '题目音频不存在...' } = {}) {
    if (!entry) throw '题目音频不存在'
    if (!entry.generated) throw '正在获取音频地址...'
    if (entry.isLoading) return underWay.get(entry.list)
    if (entry.loaded) return
    if (entry.list.length === 0) throw ifEmpty
    await (asElements ? this.loadElements(entry) : this.loadClips(entry))
  }

  /** As audio elements of the page, one after the other. */
  loadElements(entry: SpeechEntry, from = 0): Promise<void> {
    return this.loading(entry, async list => {
      for (const clip of list.slice(from)) {
        if (!clip.url) throw this.missing()
        if (clip.loaded) continue
        clip.audio = await audioElement(clip.url).catch(failure => {
          if (entry.list === list) this.replaceAudioUrl(this.page.entries().indexOf(entry))
          this.page.logFailure('element', failure)
          throw this.failed(failure)
        })
        clip.loaded = true
      }
    })
  }

  /** Moves the entries from this place in the list on to the next host. */
  replaceAudioUrl(position: number): void {
    if (position < 0) return
    this.page.onHostChange?.()
    for (const entry of this.page.entries().slice(position)) unloadEntry(entry, onNextHost)
  }

  /** All at once; those that have loaded before stay. */
  private loadClips(entry: SpeechEntry): Promise<void> {
    return this.loading(entry, async list => {
      const gap = list.findIndex(({ url }) => !url)
      const wanted = (gap < 0 ? list : list.slice(0, gap)).filter(clip => !(clip.loaded && clip.audio))
      const results = Promise.allSettled(wanted.map(clip => this.create(clip, entry)))
      if (gap >= 0) throw this.missing()
      for (const result of await results) if (result.status === 'rejected') throw this.failed(result.reason)
    })
  }

  private loading(entry: SpeechEntry, load: (list: SpeechClip[]) => Promise<void>): Promise<void> {
    const { list } = entry
    entry.isLoading = true
    const run = async () => {
      try {
        await load(list)
      } finally {
        if (entry.list === list) entry.isLoading = false
      }
      // Unloaded on the way.
      if (entry.list !== list) throw stillLoading
      entry.loaded = true
    }
    const done = run()
    underWay.set(list, done)
    return done
  }

  private async create(clip: SpeechClip, entry: SpeechEntry): Promise<void> {
    clip.loaded = false
    for (let tries = 1; clip.url && entry.list.includes(clip); tries++) {
      try {
        const audio = await this.page.clips.create(clip.url)
        if (clip.loaded || !entry.list.includes(clip)) return audio.destroy()
        clip.audio = audio
        clip.loaded = true
        return
      } catch (failure) {
        this.page.logFailure('clip', failure, clip.url)
        if (tries === hostCount) throw failure
        clip.url = onNextHost(clip.url)
      }
    }
  }

  private missing(): string {
    this.page.showError('音频资源不存在', false)
    return '音频资源不存在'
  }

  private failed(failure: unknown): string {
    if (!this.page.owner.destroyed) this.page.showError(String(failure), true)
    return '音频加载失败'
  }

  /** Never over for an owner that is destroyed. */
  private pause(duration: number): Promise<undefined> {
    return new Promise(resolve => timers.once(duration, this.page.owner, () => resolve(undefined)))
  }
}

function audioElement(url: string): Promise<HTMLAudioElement> {
  return new Promise((resolve, reject) => {
    const element = new Audio(mapped(url))
    element.oncanplaythrough = () => resolve(element)
    element.onerror = () => reject(element.error?.message || '音频加载失败')
    setTimeout(reject, elementPatience, '音频加载失败')
    element.load()
  })
}
