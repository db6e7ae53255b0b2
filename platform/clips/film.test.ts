/*
 * Films a test photo with a tune, joins a scene to it, and reads both results back to compare
 * them.
 */
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { createTestPhoto } from '../pictures/guests/testPhoto'
import { toSharp } from '../pictures/kit/Raster'
import { film } from './film'
import { joinFilms } from './joinFilms'
import { readOpus } from './readOpus'
import { readWebm } from './readWebm'

test('a photo moves to music for as long as it was asked to, and a scene can follow it', async () => {
  const photo = await toSharp(createTestPhoto().raster).png().toBuffer()
  const tune = readFileSync(join(import.meta.dirname, 'tunes/3.opus'))
  const moving = await film(photo, { words: 'the camera comes closer' }, 0.5, tune)
  const { frames, ...size } = readWebm(moving)
  // Twelve frames for each unit of length: 0.5 gives 6, and 0.25 below adds 3, so 9 when joined.
  expect(frames).toHaveLength(6)
  expect(frames[0].equals(frames[5])).toBe(false)
  // The packet must turn up byte for byte, so encoding the sound anew would fail here.
  expect(moving.includes(readOpus(tune).packets[1])).toBe(true)

  const joined = readWebm(
    Buffer.from(await joinFilms([moving, await film(photo, { scene: 'puppet' }, 0.25)])),
  )
  expect(joined).toMatchObject(size)
  expect(joined.frames).toHaveLength(9)
})
