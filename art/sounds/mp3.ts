import { Mp3Encoder } from '@breezystack/lamejs'
import { filtered, highPass } from '../../service/speech/filters.ts'
import { frameOf, joined, parts, tight } from './mp3Frames.ts'

export const rate = 44100
/** Silent samples that the encoder puts before the sound. */
const encoderDelay = 576

/** What half the samples can't carry is this much softer than the rest of speech and of deep tones. */
const unheard = 10 ** (-40 / 10)

/** One channel, as small as it can be without an audible loss. */
export function smallMp3(sound: Float32Array): Uint8Array {
  const energy = (samples: Float32Array): number => samples.reduce((sum, sample) => sum + sample ** 2, 0)
  const high = filtered(sound, ...[0.52, 0.71, 1.93].map(q => highPass(rate, 10_000, q)))
  if (energy(high) > energy(sound) * unheard) return mp3([sound], 80)
  return mp3([sound.filter((_, i) => i % 2 === 0)], 48, rate / 2)
}

/** One channel, or two for music. */
export function mp3(channels: Float32Array[], kilobits: number, samplesPerSecond = rate): Uint8Array {
  const [left, right] = channels.map(
    channel => new Int16Array(channel.map(sample => Math.round(sample * 32767))),
  )
  const encoder = new Mp3Encoder(channels.length, samplesPerSecond, kilobits)
  const frames = parts(joined(encoder.encodeBuffer(left, right), encoder.flush())).map(tight)
  return joined(opening(frames, left.length), ...frames)
}

/**
 * The first frame tells players which samples the encoder has added before and after, so that a sound starts at
 * once and a loop closes without a gap. It is a silent frame with the header of the others.
 */
function opening(frames: Uint8Array[], length: number): Uint8Array {
  let header = new DataView(frames[0].buffer).getUint32(0)
  const { sideInfo, samples } = frameOf(header)
  const note = 4 + sideInfo
  const table = note + 16
  const encoder = table + 104
  // The note needs more room than a frame of few kilobits has.
  while (frameOf(header).size < encoder + 36) header += 1 << 12

  const frame = new DataView(new ArrayBuffer(frameOf(header).size))
  const size = frames.reduce((sum, { length }) => sum + length, frame.byteLength)
  frame.setUint32(0, header)
  write(frame, note, 'Xing')
  frame.setUint32(note + 4, 0b1111)
  frame.setUint32(note + 8, frames.length)
  frame.setUint32(note + 12, size)
  // Where each hundredth of the time starts, as a part of the size.
  let at = frame.byteLength
  for (const [i, { length }] of frames.entries()) {
    const [from, to] = [i, i + 1].map(count => Math.ceil((count * 100) / frames.length))
    for (let part = from; part < to; part++) frame.setUint8(table + part, Math.floor((at * 256) / size))
    at += length
  }
  write(frame, encoder, 'LAME3.100')
  const added = frames.length * samples - length - encoderDelay
  // Two numbers of twelve bits each.
  frame.setUint32(encoder + 21, (encoderDelay * 2 ** 20 + added * 2 ** 8) >>> 0)
  return new Uint8Array(frame.buffer)
}

function write(frame: DataView, at: number, text: string): void {
  for (let i = 0; i < text.length; i++) frame.setUint8(at + i, text.charCodeAt(i))
}
