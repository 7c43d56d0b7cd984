import { Howler } from 'howler'
import { readBytes } from '../request.ts'
import { Sound, type SoundOptions } from './sound.ts'

/** More of one sound at once only crackle. */
const mostVoices = 6

interface Voice {
  node: AudioBufferSourceNode
  /** By the output's clock. */
  endsAt: number
}

/**
 * For a short sound that comes many times a second. Where it can, it goes straight to the output, without the timers
 * that each playback else brings; it then has the page's volume and reports no end.
 */
export class FrequentSound extends Sound {
  private samples: AudioBuffer | undefined
  private voices: Voice[] = []

  constructor(options: Pick<SoundOptions, 'src'>) {
    super(options)
    if (!this.mediaElement && Howler.usingWebAudio) void this.decode()
  }

  override play(): void {
    const { samples } = this
    if (!samples || this.muted || Howler.ctx.state !== 'running') {
      if (this.playbacks.size < mostVoices) super.play()
      return
    }
    const now = Howler.ctx.currentTime
    while (this.voices.length > 0 && this.voices[0].endsAt <= now) this.voices.shift()
    if (this.voices.length >= mostVoices) return
    const node = Howler.ctx.createBufferSource()
    node.buffer = samples
    node.connect(Howler.masterGain)
    node.start()
    this.voices.push({ node, endsAt: now + samples.duration })
  }

  override playing(): boolean {
    return super.playing() || this.voices.some(({ endsAt }) => endsAt > Howler.ctx.currentTime)
  }

  override stop(): void {
    this.silence()
    super.stop()
  }

  override unload(): void {
    this.silence()
    this.samples = undefined
    super.unload()
  }

  private silence(): void {
    for (const { node } of this.voices.splice(0)) node.stop()
  }

  private async decode(): Promise<void> {
    await new Promise<void>(loaded => this.once('load', loaded))
    // Without them it is played the usual way.
    const samples = await this.file?.place
      .then(readBytes)
      .then(bytes => Howler.ctx.decodeAudioData(bytes))
      .catch(() => undefined)
    if (this.state() === 'loaded') this.samples = samples
  }
}
