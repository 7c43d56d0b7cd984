/*
 * Turns text into speech samples through one worker thread per language, started by the first line
 * in that language and kept for later ones. Each line goes to the worker over a private message
 * channel while its promise waits in a queue. Replies carry no identifier, so the engine must
 * answer in the order in which the lines were sent.
 */
import { MessageChannel, type MessagePort, Worker } from 'node:worker_threads'

export type Language = 'cmn' | 'en' | 'ko' | 'ru' | 'ja'
export type Pace = 'slow' | 'medium' | 'fast' | 'x-fast'

export interface Line {
  text: string
  pace: Pace
}

export interface EngineData {
  language: Language
  port: MessagePort
  /** Counts the lines sent, so that the engine can sleep until the next. */
  posted: Int32Array
}

/** The project's one voice: samples at `voiceRate`, equally loud, without silence around them. */
export function say(text: string, language: Language = 'cmn', pace: Pace = 'medium'): Promise<Float32Array> {
  const mouth = mouths.get(language) ?? new Mouth(language)
  mouths.set(language, mouth)
  return mouth.say({ text, pace })
}

const mouths = new Map<Language, Mouth>()

interface Waiting {
  resolve(samples: Float32Array): void
  reject(error: Error): void
}

class Mouth {
  /**
   * Shared memory lets the worker see the count change without receiving a message; four bytes
   * hold one Int32.
   */
  private readonly posted = new Int32Array(new SharedArrayBuffer(4))
  private readonly waiting: Waiting[] = []
  private readonly port: MessagePort
  private readonly worker: Worker

  constructor(private readonly language: Language) {
    const { port1, port2 } = new MessageChannel()
    const data: EngineData = { language, port: port2, posted: this.posted }
    this.port = port1
    this.worker = new Worker(new URL('./engineThread.mjs', import.meta.url), {
      workerData: data,
      transferList: [port2],
    })
    this.port.on('message', (samples: Float32Array) => {
      this.waiting.shift()?.resolve(samples)
      this.rest()
    })
    this.worker.on('error', error => this.fail(error))
    this.worker.on('exit', () => this.fail(new Error(`The ${language} voice has ended`)))
    this.rest()
  }

  say(line: Line): Promise<Float32Array> {
    return new Promise((resolve, reject) => {
      this.waiting.push({ resolve, reject })
      // An idle voice is unreferenced, so without this the program could end before the line is
      // answered.
      this.worker.ref()
      this.port.postMessage(line)
      // Counted only after posting, so that an engine woken by the count has its message already
      // sent.
      Atomics.add(this.posted, 0, 1)
      Atomics.notify(this.posted, 0)
    })
  }

  /** A voice with nothing to say keeps no program running. */
  private rest(): void {
    if (this.waiting.length > 0) return
    this.worker.unref()
    this.port.unref()
  }

  private fail(error: Error): void {
    mouths.delete(this.language)
    // `splice(0)` empties the queue, so the exit that follows an error rejects no promise twice.
    for (const { reject } of this.waiting.splice(0)) reject(error)
  }
}
