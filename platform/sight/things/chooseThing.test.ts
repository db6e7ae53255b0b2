/*
 * Checks with a table which of several found things a photo is taken to be about, and with a real
 * photo that `findThings` and `chooseThing` together frame the cat.
 */
import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import sharp from 'sharp'
import { expect, test } from 'vitest'
import { readRaster } from '../../pictures/kit/Raster'
import { openNet } from '../openNet'
import { chooseThing } from './chooseThing'
import { findThings } from './findThings'

const [DOG, BICYCLE, CHAIR] = [16, 1, 56]
const PHOTO = { width: 100, height: 100 }

// The dog fills 0.15 of the photo and the bicycle 0.35, but an animal's weight of 1.5 brings it to
// about 0.38 against 0.36. The two chairs span 20 to 75 across and 30 to 75 down; the third
// touches neither.
test.each([
  [
    'a dog before the larger bicycle behind it',
    [
      { kind: BICYCLE, score: 0.6, x: 20, y: 20, width: 70, height: 50 },
      { kind: DOG, score: 0.6, x: 25, y: 35, width: 30, height: 50 },
    ],
    { x: 25, y: 35, width: 30, height: 50 },
  ],
  [
    'chairs that stand together as one',
    [
      { kind: CHAIR, score: 0.7, x: 20, y: 30, width: 30, height: 40 },
      { kind: CHAIR, score: 0.6, x: 45, y: 35, width: 30, height: 40 },
      { kind: CHAIR, score: 0.6, x: 90, y: 0, width: 10, height: 10 },
    ],
    { x: 20, y: 30, width: 55, height: 45 },
  ],
  [
    'nothing that is hardly seen',
    [{ kind: CHAIR, score: 0.3, x: 20, y: 30, width: 30, height: 40 }],
    undefined,
  ],
])('a photo is about %s', (_, found, chosen) => {
  if (chosen) expect(chooseThing(found, PHOTO)).toMatchObject(chosen)
  else expect(chooseThing(found, PHOTO)).toBeUndefined()
})

test('the net for things finds where a cat sits', async () => {
  const cat = await readRaster(sharp(await readFile(join(import.meta.dirname, '../../clips/cat.jpg'))))
  // Sides are compared in units of 40 pixels, and a precision of 0 allows half a unit, so each may
  // be almost 20 pixels off.
  const near = (place: number) => expect.closeTo(place / 40, 0)
  const {
    x = 0,
    y = 0,
    width = 0,
    height = 0,
  } = chooseThing(await findThings(cat, openNet('things').weights), cat) ?? {}
  expect([x, y, x + width, y + height].map(side => side / 40)).toEqual([85, 123, 429, 584].map(near))
})
