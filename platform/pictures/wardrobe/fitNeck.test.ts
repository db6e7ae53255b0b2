/*
 * Runs fitNeck on flat rectangles of a single skin colour in place of a portrait, and reads the
 * opacity of two pixels to tell on which side the neck was widened.
 */
import sharp from 'sharp'
import { expect, test } from 'vitest'
import type { Face, Point } from '../../sight/Seen'
import { fitNeck } from './fitNeck'
import { SEWN } from './openGarment'

const TOP = 420
const size = { width: SEWN.width, height: SEWN.height + TOP }
const paint = (width: number, height: number) =>
  sharp({ create: { width, height, channels: 4, background: '#c68458' } })

/** Eyes at 350 and a chin at 550, with the nose as far aside as given. */
function createFace(nose: number): Face {
  const points = Array.from({ length: 68 }, (_, index): Point => [index < 42 ? 420 : 480, 350])
  Object.assign(points, { 0: [350, 380], 8: [450, 550], 16: [550, 380], 30: [nose, 440] })
  return { box: { x: 350, y: 250, width: 200, height: 310 }, points, skin: '#c68458' } as Face
}

test.each([
  ['who looks at us', 450, [false, false]],
  ['who looks to the left', 380, [false, true]],
  ['who looks to the right', 520, [true, false]],
])('the neck of somebody %s reaches up to the hair behind it', async (_, nose, reached) => {
  const neck = await paint(150, 300).png().toBuffer()
  const body = await sharp({ create: { ...SEWN, channels: 4, background: '#0000' } })
    .composite([{ input: neck, left: 375, top: 0 }])
    .png()
    .toBuffer()
  const head = { input: await paint(280, 250).png().toBuffer(), left: 310, top: 230 }
  const fitted = await fitNeck(body, { head, face: createFace(nose), hasCollar: true, size, top: TOP })
  const data = await sharp(fitted).raw().toBuffer()
  // Row 482 lies just under the head, which ends at row 479. Both columns are 125 away from the
  // middle of the sewn neck (375 to 525), further than its least half width of 0.46 * 200 = 92, so
  // only the reach towards the hair can make them opaque.
  expect([325, 575].map(x => data[(482 * size.width + x) * 4 + 3] > 127)).toEqual(reached)
})
