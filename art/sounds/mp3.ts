import { Mp3Encoder } from '@breezystack/lamejs'

export const rate = 44100
const frameSamples = 1152
/** Silent samples that the encoder puts before the sound. */
const encoderDelay = 576

/** One channel, or two for music. */
export function mp3(channels: Float32Array[], kilobits: number): Uint8Array {
  const [left, right] = channels.map(channel =>
    Int16Array.from(channel, sample => Math.round(sample * 32767)),
  )
  const encoder = new Mp3Encoder(channels.length, rate, kilobits)
  const sound = joined(encoder.encodeBuffer(left, right), encoder.flush())
  return joined(opening(sound, left.length), sound)
}

function joined(...parts: ArrayBufferView[]): Uint8Array {
  const whole = new Uint8Array(parts.reduce((length, part) => length + part.byteLength, 0))
  let at = 0
  for (const { buffer, byteOffset, byteLength } of parts) {
    whole.set(new Uint8Array(buffer, byteOffset, byteLength), at)
    at += byteLength
  }
  return whole
}

/**
 * The first frame tells players which samples the encoder has added before and after, so that a sound starts at
 * once and a loop closes without a gap. It is a silent frame with the header of the others.
 */
function opening(sound: Uint8Array, samples: number): Uint8Array {
  const stream = new DataView(sound.buffer)
  const size = frameLength(stream, 0)
  let frames = 0
  for (let at = 0; at + 4 <= sound.length; at += frameLength(stream, at)) frames++

  const frame = new DataView(new ArrayBuffer(size))
  const isMono = sound[3] >> 6 === 3
  const note = isMono ? 21 : 36
  const table = note + 16
  const encoder = table + 104
  frame.setUint32(0, stream.getUint32(0))
  write(frame, note, 'Info')
  frame.setUint32(note + 4, 0b1111)
  frame.setUint32(note + 8, frames)
  frame.setUint32(note + 12, size + sound.length)
  for (let part = 0; part < 100; part++) frame.setUint8(table + part, Math.floor(part * 2.56))
  write(frame, encoder, 'LAME3.100')
  const added = frames * frameSamples - samples - encoderDelay
  // Two numbers of twelve bits each.
  frame.setUint32(encoder + 21, (encoderDelay * 2 ** 20 + added * 2 ** 8) >>> 0)
  return new Uint8Array(frame.buffer)
}

function write(frame: DataView, at: number, text: string): void {
  for (let i = 0; i < text.length; i++) frame.setUint8(at + i, text.charCodeAt(i))
}

const bitrates = [0, 32, 40, 48, 56, 64, 80, 96, 112, 128, 160, 192, 224, 256, 320]

function frameLength(stream: DataView, at: number): number {
  const header = stream.getUint32(at)
  const isAtRate = header >>> 21 === 2047 && ((header >> 10) & 3) === 0
  if (!isAtRate) throw new Error('The encoder lowers the sampling rate for so few kilobits')
  const isPadded = (header >> 9) & 1
  return Math.floor((144_000 * bitrates[(header >> 12) & 15]) / rate) + isPadded
}
