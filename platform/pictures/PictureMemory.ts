import { appendFile, readFile } from 'node:fs/promises'
import sharp from 'sharp'
import { readNotes, writeNotes } from './notes'

type Memory = { ratio: number; print: Buffer; notes: string }

const SIDE = 12
/** The most by which a picture's colours change, on average, when somebody shrinks and packs it again. */
const MOST_CHANGE = 3
const RATIO_CHANGE = 0.01
/** One plain sheet looks like the next. */
const LEAST_CONTRAST = 8

/**
 * Knows drawn pictures again when somebody sends them back. Clients draw every upload anew, and whatever was written in
 * the file is gone by then.
 */
export class PictureMemory {
  private memories?: Promise<Memory[]>

  constructor(private readonly file: string) {}

  async remember(picture: Buffer) {
    const notes = await readNotes(picture)
    if (!notes) return
    const { ratio, print } = await takePrint(picture)
    if (contrastOf(print) < LEAST_CONTRAST) return
    // Places of faces are those of the original's pixels.
    const { words, outline } = notes
    const memory = { ratio, print, notes: writeNotes({ words, outline }) }
    const memories = await this.load()
    memories.push(memory)
    await appendFile(this.file, `${JSON.stringify({ ...memory, print: print.toString('base64') })}\n`)
  }

  /** The notes that a picture has lost on its way, as they stand in its description. */
  async recall(picture: Buffer): Promise<string | undefined> {
    if (await readNotes(picture)) return undefined
    const memories = await this.load()
    if (!memories.length) return undefined
    const { ratio, print } = await takePrint(picture)
    let [best, least]: [Memory | undefined, number] = [undefined, MOST_CHANGE]
    for (const memory of memories) {
      if (Math.abs(memory.ratio / ratio - 1) > RATIO_CHANGE) continue
      const change = measureChange(memory.print, print)
      if (change < least) [best, least] = [memory, change]
    }
    return best?.notes
  }

  private load(): Promise<Memory[]> {
    this.memories ??= readFile(this.file, 'utf8').then(
      text => text.split('\n').filter(Boolean).map(readMemory),
      () => [],
    )
    return this.memories
  }
}

function readMemory(line: string): Memory {
  const { ratio, print, notes } = JSON.parse(line)
  return { ratio, notes, print: Buffer.from(print, 'base64') }
}

async function takePrint(picture: Buffer): Promise<Pick<Memory, 'ratio' | 'print'>> {
  const { autoOrient } = await sharp(picture).metadata()
  const print = await sharp(picture)
    .rotate()
    .flatten({ background: '#fff' })
    .toColourspace('srgb')
    .resize(SIDE, SIDE, { fit: 'fill' })
    .raw()
    .toBuffer()
  return { ratio: autoOrient.width / autoOrient.height, print }
}

function measureChange(first: Buffer, second: Buffer): number {
  let sum = 0
  for (let at = 0; at < first.length; at++) sum += Math.abs(first[at] - second[at])
  return sum / first.length
}

function contrastOf(print: Buffer): number {
  const mean = print.reduce((sum, value) => sum + value, 0) / print.length
  return print.reduce((sum, value) => sum + Math.abs(value - mean), 0) / print.length
}
