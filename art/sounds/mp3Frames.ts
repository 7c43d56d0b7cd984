const bitrates = [0, 32, 40, 48, 56, 64, 80, 96, 112, 128, 160, 192, 224, 256, 320]
const bitratesAtHalf = [0, 8, 16, 24, 32, 40, 48, 56, 64, 80, 96, 112, 128, 144, 160]

interface Frame {
  size: number
  samples: number
  /** Bytes between the header and the sound itself. */
  sideInfo: number
  /** The bits of the side information that tell how long each piece of the sound is. */
  lengthsAt: number[]
}

/** What a frame's header tells, at 44100 or at 22050 samples a second. */
export function frameOf(header: number): Frame {
  const version = header >>> 19
  const isWhole = version === 0b1111111111111
  if ((!isWhole && version !== 0b1111111111110) || (header >> 10) & 3) {
    throw new Error('The encoder lowers the sampling rate for so few kilobits')
  }
  const isMono = ((header >> 6) & 3) === 3
  const kilobits = (isWhole ? bitrates : bitratesAtHalf)[(header >> 12) & 15]
  // At half the rate a frame has half the samples, and so lasts as long.
  const size = Math.floor((144_000 * kilobits) / 44_100) + ((header >> 9) & 1)
  if (isWhole) {
    const lengthsAt = isMono ? [18, 77] : [20, 79, 138, 197]
    return { size, samples: 1152, sideInfo: isMono ? 17 : 32, lengthsAt }
  }
  return { size, samples: 576, sideInfo: isMono ? 9 : 17, lengthsAt: isMono ? [9] : [10, 73] }
}

/** The frames of a sound. */
export function parts(sound: Uint8Array): Uint8Array[] {
  const stream = new DataView(sound.buffer)
  const frames: Uint8Array[] = []
  for (let at = 0; at + 4 <= sound.length; at += frames[frames.length - 1].length) {
    frames.push(sound.slice(at, at + frameOf(stream.getUint32(at)).size))
  }
  return frames
}

/** The same frame without what the encoder has filled it up with, in the smallest size that holds the rest. */
export function tight(frame: Uint8Array): Uint8Array {
  const header = new DataView(frame.buffer).getUint32(0)
  const { sideInfo, lengthsAt } = frameOf(header)
  const bits = lengthsAt.reduce((sum, at) => sum + twelveBits(frame, 32 + at), 0)
  const content = 4 + sideInfo + Math.ceil(bits / 8)
  // Without the bit for one byte more, and from the lowest bitrate on.
  let smaller = (header & ~0xf200) + 0x1000
  while (frameOf(smaller).size < content) smaller += 0x1000
  const { size } = frameOf(smaller)
  if (size >= frame.length) return frame
  const packed = new Uint8Array(size)
  packed.set(frame.subarray(0, content))
  new DataView(packed.buffer).setUint32(0, smaller >>> 0)
  return packed
}

function twelveBits(bytes: Uint8Array, at: number): number {
  const [first, second, third] = bytes.subarray(at >> 3)
  return (((first << 16) | (second << 8) | third) >> (12 - (at & 7))) & 0xfff
}

export function joined(...pieces: ArrayBufferView[]): Uint8Array {
  const whole = new Uint8Array(pieces.reduce((length, piece) => length + piece.byteLength, 0))
  let at = 0
  for (const { buffer, byteOffset, byteLength } of pieces) {
    whole.set(new Uint8Array(buffer, byteOffset, byteLength), at)
    at += byteLength
  }
  return whole
}
