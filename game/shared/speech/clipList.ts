import { settings } from '#common/settings'
import { AudioClip } from '../audio/AudioClip.ts'

export interface SpeechClip {
  /** What it says. */
  val: string
  url?: string
  /** There once it is loaded. */
  audio?: AudioClip | HTMLAudioElement
  loaded: boolean
}

/** The clips of one question, in the order in which they are heard. */
export interface SpeechEntry {
  /** Of the question. */
  index: number
  /** The clips have their addresses. */
  generated: boolean
  loaded: boolean
  isLoading: boolean
  list: SpeechClip[]
}

/** One clip for each item, none with an address yet. */
export const newEntry = (index: number, items: readonly string[] = []): SpeechEntry => ({
  index,
  generated: false,
  loaded: false,
  isLoading: false,
  list: items.map(val => ({ val, loaded: false })),
})

/** Takes the addresses of the speech service's reply; surplus ones are left out. `stamp` gets them past caches. */
export function setAddresses(entry: SpeechEntry, reply: string, stamp: number): void {
  const addresses = reply.split('|')
  for (const [k, clip] of entry.list.entries()) if (addresses[k]) clip.url = `${addresses[k]}?v=${stamp}`
  entry.generated = true
}

/** The same clip on the next of the speech hosts. After the last comes the first, which may be back by then. */
export function onNextHost(url: string): string {
  const hosts = settings.speechHosts
  const at = hosts.findIndex(host => url.includes(host))
  return at < 0 ? url : url.replace(hosts[at], hosts[(at + 1) % hosts.length])
}

export function stopClip({ audio }: SpeechClip): void {
  if (audio instanceof AudioClip) audio.stop()
  else audio?.pause()
}

/** Frees the players. The entry counts as loaded still: a clip that is played again loads again. */
export function releaseClips({ list }: SpeechEntry): void {
  for (const { audio } of list) if (audio instanceof AudioClip) audio.release()
}

/** Gives up what is loaded. The clips are new ones, so that a load under way no longer counts. */
export function unloadEntry(entry: SpeechEntry, addressOf = (url: string): string | undefined => url): void {
  for (const { audio } of entry.list) {
    if (audio instanceof AudioClip) audio.destroy()
    else audio?.pause()
  }
  entry.list = entry.list.map(({ val, url }) => ({ val, url: url && addressOf(url), loaded: false }))
  entry.loaded = entry.isLoading = false
}

/** Back to the start: it has to be spoken anew. */
export function resetEntry(entry: SpeechEntry): void {
  unloadEntry(entry, () => undefined)
  entry.generated = false
}
