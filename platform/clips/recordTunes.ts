import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { join } from 'node:path'
import { playTune, TUNES } from '../runs/playTune'
import { playPiano } from './playPiano'
import { FILM_SECONDS } from './shoot'

/** Films need their music packed, which takes a tool: `opusenc` packs every melody once, for good. */
export async function recordTunes() {
  for (let seed = 0; seed < TUNES; seed++) await pack(String(seed), playTune({ seed, seconds: FILM_SECONDS }))
  await pack('piano', playPiano())
}

async function pack(name: string, wave: Buffer) {
  const file = join(import.meta.dirname, `tunes/${name}.opus`)
  const packing = spawn('opusenc', ['--quiet', '--bitrate', '32', '--discard-comments', '-', file])
  packing.stdin.end(wave)
  const [code] = await once(packing, 'close')
  if (code !== 0) throw new Error(`opusenc ended with ${code}`)
}
