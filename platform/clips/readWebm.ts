/**
 * Walks the nested elements of a film, descending only into the containers in `PARENTS`, and
 * gathers size and pictures in one shared object.
 */
const IDS = { segment: 0x18538067, tracks: 0x1654ae6b, track: 0xae, video: 0xe0, cluster: 0x1f43b675 }
const PARENTS = new Set(Object.values(IDS))
const [WIDTH, HEIGHT, BLOCK] = [0xb0, 0xba, 0xa3]
const BLOCK_HEAD = 4

/** The pictures in a film of `writeWebm`. */
export function readWebm(film: Buffer): { frames: Buffer[]; width: number; height: number } {
  const found = { frames: [] as Buffer[], width: 0, height: 0 }
  const read = (part: Buffer) => {
    for (let at = 0; at < part.length; ) {
      // Leading zero bits tell how long an id is: 0xae has none, so 24 - 23 = 1 byte; 0x1a has
      // three, so 4.
      const idLength = Math.clz32(part[at]) - 23
      const id = part.readUIntBE(at, idLength)
      // A size must fill 8 bytes; the last 6 are read, as many as `readUIntBE` takes.
      const start = at + idLength + 8
      at = start + part.readUIntBE(at + idLength + 2, 6)
      const content = part.subarray(start, at)
      if (PARENTS.has(id)) read(content)
      else if (id === WIDTH) found.width = content.readUInt32BE()
      else if (id === HEIGHT) found.height = content.readUInt32BE()
      else if (id === BLOCK && (content[0] & 0x7f) === 1) found.frames.push(content.subarray(BLOCK_HEAD))
    }
  }
  read(film)
  if (!found.frames.length) throw new Error('This film holds no pictures')
  return found
}
