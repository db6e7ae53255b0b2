/*
 * Turns a font file into a function that gives a character's width and SVG path. The file is read
 * and its tables unpacked at once, but a glyph is decoded when first asked for and then kept. A
 * character leads to a glyph index, the index to contours of points, possibly gathered from
 * several parts, and `trace` writes these as curves. Points stay in font units until then, and
 * index 0 means that the font lacks the character.
 */
import { readFileSync } from 'node:fs'
import { inflateSync } from 'node:zlib'

/** A letter's width, and its outline when it begins at `x`; in parts of the letter height, the baseline at 0. */
export type Glyph = { advance: number; outline: (x: number) => string }

/** Finds the letter for a character. */
export type Font = (character: string) => Glyph | undefined

type Contour = { x: number; y: number; isOn: boolean }[]

const MOST_DEPTH = 4

/** Reads a packed web font (WOFF with TrueType outlines). */
export function readFont(file: string): Font {
  const tables = unpack(readFileSync(file))
  const table = (tag: string) => tables.get(tag) ?? Buffer.alloc(0)
  const [head, loca, glyf, hmtx] = [table('head'), table('loca'), table('glyf'), table('hmtx')]
  const em = head.readUInt16BE(18)
  const isLong = head.readInt16BE(50) === 1
  const metricCount = table('hhea').readUInt16BE(34)
  const findGlyph = readCharacters(table('cmap'))
  // The short form stores half the offset, hence the doubling.
  const offset = (index: number) => (isLong ? loca.readUInt32BE(index * 4) : loca.readUInt16BE(index * 2) * 2)

  const readContours = (index: number, depth = 0): Contour[] => {
    const start = offset(index)
    // Two equal offsets mean a glyph without outline, such as a blank, which still has a width.
    // The depth limit ends parts that refer to each other in a circle.
    if (start === offset(index + 1) || depth > MOST_DEPTH) return []
    const glyph = glyf.subarray(start)
    const count = glyph.readInt16BE(0)
    if (count >= 0) return readSimple(glyph, count)
    return readParts(glyph).flatMap(({ part, x, y, a, b, c, d }) =>
      readContours(part, depth + 1).map(contour =>
        contour.map(point => ({
          ...point,
          x: point.x * a + point.y * c + x,
          y: point.x * b + point.y * d + y,
        })),
      ),
    )
  }
  const known = new Map<string, Glyph | undefined>()
  return character => {
    // Asks `has`, because characters that the font lacks are kept too, as undefined.
    if (known.has(character)) return known.get(character)
    const index = findGlyph(character.codePointAt(0) ?? 0)
    // Glyphs past the end of the metrics share the last width: with 3 entries, glyph 10 reads
    // entry 2.
    const advance = index && hmtx.readUInt16BE(Math.min(index, metricCount - 1) * 4) / em
    const contours = index ? readContours(index) : []
    const outline = (x: number) => contours.map(contour => trace(contour, em, x)).join('')
    const glyph = index ? { advance, outline } : undefined
    known.set(character, glyph)
    return glyph
  }
}

function unpack(file: Buffer): Map<string, Buffer> {
  const tables = new Map<string, Buffer>()
  for (let index = 0, at = 44; index < file.readUInt16BE(12); index++, at += 20) {
    const [start, packed, length] = [4, 8, 12].map(field => file.readUInt32BE(at + field))
    const bytes = file.subarray(start, start + packed)
    // A table that packing would not shrink is stored as it is, with both lengths equal, and
    // `inflateSync` would throw on it.
    tables.set(file.toString('latin1', at, at + 4), packed < length ? inflateSync(bytes) : bytes)
  }
  return tables
}

/** Which outline belongs to a character (table format 4, which every web font has). */
function readCharacters(cmap: Buffer): (code: number) => number {
  const count = cmap.readUInt16BE(2)
  const starts = Array.from({ length: count }, (_, index) => cmap.readUInt32BE(8 + index * 8))
  const start = starts.find(place => cmap.readUInt16BE(place) === 4)
  if (start === undefined) return () => 0
  const map = cmap.subarray(start)
  const size = map.readUInt16BE(6)
  return code => {
    // Segments are sorted by their last code, so the first one that ends at or after the code is
    // the only candidate. `size` is the segment count times two, which makes it the byte distance
    // between the parallel lists.
    for (let at = 14; at < 14 + size; at += 2) {
      if (map.readUInt16BE(at) < code) continue
      const first = map.readUInt16BE(at + size + 2)
      if (first > code) return 0
      const delta = map.readUInt16BE(at + size * 2 + 2)
      const place = at + size * 3 + 2
      const range = map.readUInt16BE(place)
      // The sum wraps at 16 bits, which lets a delta count downwards: 65 + 65500 gives 29.
      if (!range) return (code + delta) & 0xffff
      // The range is a distance in bytes from its own place in the table, not from the table's
      // start.
      const index = map.readUInt16BE(place + range + (code - first) * 2)
      return index && (index + delta) & 0xffff
    }
    return 0
  }
}

function readSimple(glyph: Buffer, count: number): Contour[] {
  const ends = Array.from({ length: count }, (_, index) => glyph.readUInt16BE(10 + index * 2))
  let at = 10 + count * 2
  // Skips the hinting instructions, whose length stands before them.
  at += 2 + glyph.readUInt16BE(at)
  const total = (ends.at(-1) ?? -1) + 1
  const flags: number[] = []
  while (flags.length < total) {
    const flag = glyph[at++]
    flags.push(flag)
    // A flag followed by a count of 3 stands for four points.
    if (flag & 8) for (let repeat = glyph[at++]; repeat > 0; repeat--) flags.push(flag)
  }
  const readAxis = (short: number, same: number) => {
    let value = 0
    return flags.map(flag => {
      if (flag & short) value += flag & same ? glyph[at++] : -glyph[at++]
      else if (!(flag & same)) {
        value += glyph.readInt16BE(at)
        at += 2
      }
      return value
    })
  }
  // All x steps lie before the y steps and both calls move `at`, so their order matters. Each
  // value is a step from the point before; a short one has its sign in the flag.
  const [xs, ys] = [readAxis(2, 16), readAxis(4, 32)]
  const points = flags.map((flag, index) => ({ x: xs[index], y: ys[index], isOn: (flag & 1) === 1 }))
  // `ends` holds last indexes: 3 and 7 give the points 0 to 3 and 4 to 7.
  return ends.map((end, index) => points.slice(index ? ends[index - 1] + 1 : 0, end + 1))
}

/** The letters and marks that an accented letter is put together from. */
function readParts(glyph: Buffer) {
  const parts = []
  // Bit 32 says that another part follows; it is preset to enter the loop.
  for (let at = 10, flags = 32; flags & 32; ) {
    flags = glyph.readUInt16BE(at)
    const part = glyph.readUInt16BE(at + 2)
    at += 4
    const isWide = flags & 1
    const [x, y] = isWide
      ? [glyph.readInt16BE(at), glyph.readInt16BE(at + 2)]
      : [glyph.readInt8(at), glyph.readInt8(at + 1)]
    at += isWide ? 4 : 2
    const scale = () => {
      at += 2
      // Fixed point with 14 bits of fraction, so 8192 is 0.5. Each call moves on by two bytes, so
      // the calls must follow the file's order.
      return glyph.readInt16BE(at - 2) / 16384
    }
    let [a, b, c, d] = [1, 0, 0, 1]
    if (flags & 8) a = d = scale()
    else if (flags & 64) [a, d] = [scale(), scale()]
    else if (flags & 128) [a, b, c, d] = [scale(), scale(), scale(), scale()]
    parts.push({ part, x, y, a, b, c, d })
  }
  return parts
}

/** Between two points beside the line lies one on it, half way. */
function trace(contour: Contour, em: number, left: number): string {
  if (contour.length < 2) return ''
  // Fonts count upwards and SVG downwards, hence the minus.
  const write = (x: number, y: number) => `${(left + x / em).toFixed(3)} ${(-y / em).toFixed(3)}`
  const first = contour.findIndex(({ isOn }) => isOn)
  const [a, b] = [contour[0], contour[contour.length - 1]]
  const start = first >= 0 ? contour[first] : { x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 }
  let d = `M${write(start.x, start.y)}`
  let bend: { x: number; y: number } | undefined
  for (let step = 1; step <= contour.length; step++) {
    // Starting from a point on the line, the walk ends on that point again: from 2 of 4 it visits
    // 3, 0, 1, 2. Without such a point it runs from 0 to the last.
    const point = contour[(Math.max(0, first) + step + (first < 0 ? -1 : 0)) % contour.length]
    if (point.isOn) {
      d += bend ? `Q${write(bend.x, bend.y)} ${write(point.x, point.y)}` : `L${write(point.x, point.y)}`
      bend = undefined
    } else {
      if (bend) d += `Q${write(bend.x, bend.y)} ${write((bend.x + point.x) / 2, (bend.y + point.y) / 2)}`
      bend = point
    }
  }
  // A bend is left over only if no point lies on the line; it is then led back to the start.
  return `${bend ? `${d}Q${write(bend.x, bend.y)} ${write(start.x, start.y)}` : d}Z`
}
