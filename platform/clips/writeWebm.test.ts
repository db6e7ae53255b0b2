/*
 * Checks the bytes of finished films by searching them for element names and contents, without a
 * player.
 */
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { readOpus } from './readOpus'
import { writeWebm } from './writeWebm'

const CUES = '1c53bb6b'
const CLUSTER = '1f43b675'
const SEGMENT = '18538067'

test('a film says where its pictures begin, and holds each of them', () => {
  // Different lengths and fillings, so that no frame can be mistaken for another.
  const frames = [1, 2, 3].map(value => Buffer.alloc(40 + value, value))
  const film = writeWebm({ frames, width: 48, height: 64, framesPerSecond: 12 })
  const find = (id: string) => film.indexOf(Buffer.from(id, 'hex'))
  // The number follows one byte of name and eight of length, hence 9. It counts from the content
  // of the segment, which begins 4 + 8 bytes after its name.
  const start = film.subarray(find(CUES)).readUInt32BE(film.subarray(find(CUES)).indexOf(0xf1) + 9)
  expect(find(SEGMENT) + 12 + start).toBe(find(CLUSTER))
  for (const frame of frames) expect(film.includes(frame)).toBe(true)
})

test('music stands beside the pictures', () => {
  const { head, packets } = readOpus(readFileSync(join(import.meta.dirname, 'tunes/3.opus')))
  expect(head.toString('latin1', 0, 8)).toBe('OpusHead')
  expect(packets.length).toBeGreaterThanOrEqual(200)
  const frames = [Buffer.alloc(40, 1)]
  const film = writeWebm({ frames, width: 48, height: 64, framesPerSecond: 12, sound: { head, packets } })
  // Packet 9 starts at 180 ms, after the only picture ends at 83, yet still belongs to the first
  // cluster.
  expect(film.includes(head) && film.includes(packets[9])).toBe(true)
})
