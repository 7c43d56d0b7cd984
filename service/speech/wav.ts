/** A sound file of one channel, as every page plays it. */
export function wav(samples: Float32Array, rate: number): Uint8Array {
  const header = 44
  const bytes = Buffer.alloc(header + samples.length * 2)
  bytes.write('RIFF')
  // The size leaves out the first eight bytes: ten samples make 64 bytes, and 56 is written.
  bytes.writeUInt32LE(bytes.length - 8, 4)
  bytes.write('WAVEfmt ', 8)
  bytes.writeUInt32LE(16, 16)
  bytes.writeUInt16LE(1, 20)
  bytes.writeUInt16LE(1, 22)
  bytes.writeUInt32LE(rate, 24)
  bytes.writeUInt32LE(rate * 2, 28)
  bytes.writeUInt16LE(2, 32)
  bytes.writeUInt16LE(16, 34)
  bytes.write('data', 36)
  bytes.writeUInt32LE(samples.length * 2, 40)
  // Samples must lie within -1 and 1: Int16Array wraps larger values around instead of clamping
  // them.
  bytes.set(new Uint8Array(Int16Array.from(samples, sample => Math.round(sample * 32767)).buffer), header)
  return bytes
}
