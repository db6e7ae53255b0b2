/**
 * Computes a melody by arithmetic alone, so the same seed and length give the same bytes. Each
 * sample follows from its own time, and packWave then sets the WAV header before them.
 */
const SAMPLE_RATE = 11025
const HEADER_BYTES = 44
const BEATS_PER_SECOND = 3
const SCALE = [220, 246.94, 277.18, 329.63, 369.99, 440, 493.88, 554.37]

/** So many seeds sound different. */
export const TUNES = SCALE.length

/** A small plucked melody as a WAV file; the seed chooses its notes. */
export function playTune({ seed, seconds }: { seed: number; seconds: number }): Buffer {
  const samples = Float32Array.from({ length: Math.round(SAMPLE_RATE * seconds) }, (_, index) => {
    const time = index / SAMPLE_RATE
    const beat = Math.floor(time * BEATS_PER_SECOND)
    // Seed 1 at beat 2 gives (4 + 2 + 1) % 8 = 7, so 554.37 Hz. Seeds that differ by 8 play the
    // same notes.
    const pitch = SCALE[(beat * beat + beat * seed + seed) % SCALE.length]
    const fade = Math.exp(-4 * (time - beat / BEATS_PER_SECOND))
    const wave = Math.sin(2 * Math.PI * pitch * time) + 0.4 * Math.sin(4 * Math.PI * pitch * time)
    // The two sines together stay within 1.4, so no sample passes 12600; writeInt16LE throws above
    // 32767.
    return wave * fade * 9000
  })
  return packWave(samples, SAMPLE_RATE)
}

/** One channel of 16 bits. */
export function packWave(samples: Float32Array, rate: number): Buffer {
  const file = Buffer.alloc(HEADER_BYTES + samples.length * 2)
  file.write('RIFF', 0)
  file.writeUInt32LE(file.length - 8, 4)
  file.write('WAVEfmt ', 8)
  file.writeUInt32LE(16, 16)
  file.writeUInt16LE(1, 20)
  file.writeUInt16LE(1, 22)
  file.writeUInt32LE(rate, 24)
  file.writeUInt32LE(rate * 2, 28)
  file.writeUInt16LE(2, 32)
  file.writeUInt16LE(16, 34)
  file.write('data', 36)
  file.writeUInt32LE(samples.length * 2, 40)
  for (const [index, sample] of samples.entries())
    file.writeInt16LE(Math.round(sample), HEADER_BYTES + index * 2)
  return file
}
