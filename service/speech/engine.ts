import { type MessagePort, receiveMessageOnPort, workerData } from 'node:worker_threads'
import start from 'espeak-ng'
import { respelled } from './homophones.ts'
import { kanaReader } from './kana.ts'
import { polished, teacher } from './teacher.ts'
import type { EngineData, Language, Line } from './voice.ts'

type Reader = (text: string) => string

/*
 * Speaks in a thread of its own, one language each. The synthesiser is a program that reads lines and writes
 * sound until its input ends; it is started once and waits inside its input for the next text.
 */
const { language, port, posted }: EngineData & { port: MessagePort } = workerData
const readers: Partial<Record<Language, () => Promise<Reader>>> = {
  cmn: async () => respelled,
  ja: kanaReader,
}
const readable = (await readers[language]?.()) ?? (text => text)

// Within the synthesiser's own file system.
const voices = '/usr/local/share/espeak-ng-data/voices/!v'
const rates: Record<Line['pace'], string> = { slow: '62%', medium: '80%', fast: '100%', 'x-fast': '132%' }

let input = Buffer.from('1\n')
let read = 0
let lineEnded = false
let greeting = true
let output: number[] = []

await start({
  arguments: ['-v', `${language}+teacher`, '-a', '60', '-m', '--stdout'],
  preRun: [
    ({ FS }) => {
      FS.createPath('/', voices, true, true)
      FS.writeFile(`${voices}/teacher`, teacher)
    },
  ],
  stdin() {
    if (read === input.length) {
      lineEnded = !lineEnded
      if (lineEnded) return null
      // Asking for more means that the line before has been spoken to its end.
      answer()
      input = Buffer.from(marked(nextLine()))
      read = 0
    }
    return input[read++]
  },
  stdout(byte) {
    if (byte !== null) output.push(byte)
  },
  stderr() {},
})

function answer(): void {
  const bytes = Uint8Array.from(output)
  output = []
  // What comes first is a file header and the sound of that first line.
  if (greeting) {
    greeting = false
    return
  }
  const view = new DataView(bytes.buffer)
  const raw = Float32Array.from({ length: bytes.length >> 1 }, (_, i) => view.getInt16(2 * i, true) / 32768)
  const samples = polished(raw)
  port.postMessage(samples, [samples.buffer as ArrayBuffer])
}

function nextLine(): Line {
  for (;;) {
    const seen = Atomics.load(posted, 0)
    const received = receiveMessageOnPort(port)
    if (received) return received.message
    Atomics.wait(posted, 0, seen)
  }
}

function marked({ text, pace }: Line): string {
  // Signs that would be taken for orders, or end the line, or stop a reader.
  const plain = readable(text.replace(/[\s\p{Cc}<>&[\]]+/gu, ' '))
  return `<prosody rate="${rates[pace]}">${plain}</prosody>\n`
}
