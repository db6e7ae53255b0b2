/*
 * Crops one test photo at its left, once far from the eyes and once close to them, and expects
 * only the first head to come off.
 */
import { expect, test } from 'vitest'
import { cropPhoto } from '../../sight/cropPhoto'
import { createTestPhoto } from '../guests/testPhoto'
import { comesOff } from './comesOff'
import { measureFace } from './measureFace'

test.each([
  ['a whole head', 1.6, true],
  ['a head through which the photo cuts', 0.3, false],
])('%s, seen %s lengths beside the eyes, comes off: %s', async (_, beside, expected) => {
  const photo = createTestPhoto()
  const { eyes, length } = measureFace(photo.seen.faces[0])
  // 1.6 lengths is beyond half a head, so that edge isn't even counted; 0.3 is within it.
  const x = Math.round(eyes[0] - beside * length)
  const [width, height] = [photo.seen.width - x, photo.seen.height]
  const cut = await cropPhoto(photo, { x, y: 0, width, height }, width, height)
  expect(comesOff(cut, cut.seen.faces[0])).toBe(expected)
})
