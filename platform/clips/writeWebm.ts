/** One coded frame of VP8. */
type Frame = Uint8Array

type Film = {
  frames: Frame[]
  width: number
  height: number
  framesPerSecond: number
  /** Coded as Opus. */
  sound?: { head: Uint8Array; packets: Uint8Array[] }
}
type Block = { track: number; time: number; content: Uint8Array }

const MATROSKA = { header: '1a45dfa3', segment: '18538067', info: '1549a966', tracks: '1654ae6b' }
const IS_KEY = 0x80
const PACKET_MS = 20
const CLUSTER_MS = 30_000

/** Puts coded frames into a film file (WebM). Each frame stands alone, so any of them can be shown first. */
export function writeWebm({ frames, width, height, framesPerSecond, sound }: Film): Buffer {
  const timeOf = (index: number) => Math.round((index * 1000) / framesPerSecond)
  const header = element(
    MATROSKA.header,
    element('4286', number(1)),
    element('42f7', number(1)),
    element('42f2', number(4)),
    element('42f3', number(8)),
    element('4282', Buffer.from('webm')),
    element('4287', number(2)),
    element('4285', number(2)),
  )
  const info = element(
    MATROSKA.info,
    element('2ad7b1', number(1_000_000)),
    element('4489', decimal(timeOf(frames.length))),
    element('4d80', Buffer.from('platform')),
    element('5741', Buffer.from('platform')),
  )
  const video = element('e0', element('b0', number(width)), element('ba', number(height)))
  const describe = (track: number, codec: string, ...rest: Buffer[]) => {
    const names = ['d7', '73c5', '83'].map(id => element(id, number(track)))
    return element('ae', ...names, element('86', Buffer.from(codec)), ...rest)
  }
  const music = sound && [
    element('63a2', sound.head),
    element('e1', element('b5', decimal(48_000)), element('9f', number(1))),
  ]
  const tracks = element(
    MATROSKA.tracks,
    describe(1, 'V_VP8', video),
    ...(music ? [describe(2, 'A_OPUS', ...music)] : []),
  )
  const blocks: Block[] = [
    ...frames.map((content, index) => ({ track: 1, time: timeOf(index), content })),
    ...(sound?.packets ?? []).map((content, index) => ({ track: 2, time: index * PACKET_MS, content })),
  ].sort((a, b) => a.time - b.time)
  // Times within a cluster are short numbers.
  const clusters: Buffer[] = []
  for (let start = 0; start < timeOf(frames.length); start += CLUSTER_MS) {
    const within = blocks.filter(({ time }) => time >= start && time < start + CLUSTER_MS)
    const coded = within.map(({ track, time, content }) => {
      const at = time - start
      return element('a3', Buffer.from([0x80 | track, at >> 8, at & 255, IS_KEY]), content)
    })
    clusters.push(element('1f43b675', element('e7', number(start)), ...coded))
  }
  // Players look here for the way back to the beginning.
  const place = (start: number) =>
    element(
      '1c53bb6b',
      element(
        'bb',
        element('b3', number(0)),
        element('b7', element('f7', number(1)), element('f1', number(start))),
      ),
    )
  const cues = place(info.length + tracks.length + place(0).length)
  return Buffer.concat([header, element(MATROSKA.segment, info, tracks, cues, ...clusters)])
}

/** A name, the length in eight bytes, and the content. */
function element(id: string, ...content: Uint8Array[]): Buffer {
  const length = Buffer.alloc(8)
  length.writeUIntBE(
    content.reduce((sum, part) => sum + part.length, 0),
    2,
    6,
  )
  length[0] = 1
  return Buffer.concat([Buffer.from(id, 'hex'), length, ...content])
}

function number(value: number): Buffer {
  const bytes = Buffer.alloc(4)
  bytes.writeUInt32BE(value)
  return bytes
}

function decimal(value: number): Buffer {
  const bytes = Buffer.alloc(8)
  bytes.writeDoubleBE(value)
  return bytes
}

/** A lossy WebP picture is a single frame of VP8 in a wrapping of its own. */
export function unwrapWebp(picture: Buffer): Frame {
  for (let at = 12; at < picture.length; ) {
    const length = picture.readUInt32LE(at + 4)
    if (picture.toString('latin1', at, at + 4) === 'VP8 ') return picture.subarray(at + 8, at + 8 + length)
    at += 8 + length + (length & 1)
  }
  throw new Error('This picture holds no frame of a film')
}

/** The other way round: a frame as a picture. */
export function wrapWebp(frame: Frame): Buffer {
  const head = Buffer.from('RIFF    WEBPVP8     ', 'latin1')
  head.writeUInt32LE(frame.length + (frame.length & 1) + 12, 4)
  head.writeUInt32LE(frame.length, 16)
  return Buffer.concat([head, frame, Buffer.alloc(frame.length & 1)])
}
