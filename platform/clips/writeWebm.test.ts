import { expect, test } from 'vitest'
import { writeWebm } from './writeWebm'

const CUES = '1c53bb6b'
const CLUSTER = '1f43b675'
const SEGMENT = '18538067'

test('a film says where its pictures begin, and holds each of them', () => {
  const frames = [1, 2, 3].map(value => Buffer.alloc(40 + value, value))
  const film = writeWebm({ frames, width: 48, height: 64, framesPerSecond: 12 })
  const find = (id: string) => film.indexOf(Buffer.from(id, 'hex'))
  const start = film.subarray(find(CUES)).readUInt32BE(film.subarray(find(CUES)).indexOf(0xf1) + 9)
  expect(find(SEGMENT) + 12 + start).toBe(find(CLUSTER))
  for (const frame of frames) expect(film.includes(frame)).toBe(true)
})
