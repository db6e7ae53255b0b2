import { packWave } from '../runs/playTune'

const RATE = 24000
/** How long a beat is, and the whole waltz of eight bars. */
const BEAT = 0.4583
const PIANO_SECONDS = 11
/** What the right hand plays: when, in beats, and which key, as its distance from the middle A; then how long it sings. */
const MELODY = `
  0 12 1  1 15 1  2 19 1  3 24 2  5 23 1  6 20 1  7 17 1  8 20 1  9 19 2  11 15 1
  12 14 1  13 17 1  14 23 1  15 19 1.5  16.5 17 .5  17 14 1  18 15 1  19 14 1  20 11 1  21 12 3  22 24 2`
/** The left hand: a bass note, and a chord after it, twice in each bar. */
const BARS: [bass: number, ...chord: number[]][] = [
  [-12, 0, 3, 7],
  [-17, 0, 3, 7],
  [-7, 0, 5, 8],
  [-12, 0, 3, 7],
  [-17, -1, 2, 7],
  [-13, -1, 5, 7],
  [-12, 0, 3, 7],
  [-24, -12, -5, 0],
]

type Note = { beat: number; key: number; beats: number; loud: number }

/** A waltz on an old piano, as it was played below the screen. */
export function playPiano(): Buffer {
  const samples = new Float32Array(Math.round(RATE * PIANO_SECONDS))
  for (const note of [...readMelody(), ...BARS.flatMap(accompany)]) strike(samples, note)
  const loudest = samples.reduce((most, value) => Math.max(most, Math.abs(value)), 0)
  return packWave(
    samples.map(value => (value / loudest) * 26000),
    RATE,
  )
}

function readMelody(): Note[] {
  const values = MELODY.trim().split(/\s+/).map(Number)
  return Array.from({ length: values.length / 3 }, (_, index) => {
    const [beat, key, beats] = values.slice(index * 3)
    return { beat, key, beats, loud: 1 }
  })
}

function accompany([bass, ...chord]: number[], bar: number): Note[] {
  const first = bar * 3
  const low = { beat: first, key: bass, beats: 1.5, loud: 0.8 }
  // The last chord rings until the lamp goes out.
  if (bar === BARS.length - 1) return [low, ...chord.map(key => ({ beat: first, key, beats: 3, loud: 0.5 }))]
  return [
    low,
    ...[1, 2].flatMap(step => chord.map(key => ({ beat: first + step, key, beats: 0.7, loud: 0.32 }))),
  ]
}

/** Two strings that are no longer quite in tune; high tones of them end first, and a felt stops them all. */
function strike(samples: Float32Array, { beat, key, beats, loud }: Note) {
  const start = Math.round(beat * BEAT * RATE)
  const held = beats * BEAT
  const pitch = 440 * 2 ** (key / 12)
  const end = Math.min(samples.length, start + Math.round((held + 0.5) * RATE))
  for (let at = start; at < end; at++) {
    const time = (at - start) / RATE
    let wave = 0
    for (let tone = 1; tone <= 7 && pitch * tone < RATE / 2.4; tone++) {
      const stretched = pitch * tone * Math.sqrt(1 + 0.0004 * tone * tone)
      const fade = Math.exp(-time * (0.9 + 0.9 * tone + pitch / 900)) / tone ** 1.25
      for (const tuning of [0.9985, 1.0015]) wave += Math.sin(2 * Math.PI * stretched * tuning * time) * fade
    }
    const felt = time > held ? Math.exp(-(time - held) * 14) : 1
    samples[at] += wave * felt * loud * Math.min(1, time * 400)
  }
}
