/*
 * Checks a row of three made from one test photo, once as it is, once cropped and enlarged, and
 * once more as it is, by comparing scales, feet and chins.
 */
import { expect, test } from 'vitest'
import { cropPhoto } from '../../sight/cropPhoto'
import { inviteGuest } from './inviteGuest'
import { standTogether } from './standTogether'
import { createTestPhoto } from './testPhoto'

test('people from near and far stand side by side, with faces of one size and nobody in the air', async () => {
  const far = createTestPhoto()
  const { raster } = far
  // 200 by 260 pixels become 600 by 780, so this head is three times as large and needs about a
  // third of the scale.
  const near = await cropPhoto(far, { x: 50, y: 40, width: 200, height: 260 }, 600, 780)
  const guests = await Promise.all([far, near, far].map(photo => inviteGuest(photo)))
  const row = { x: 200, width: 400, foot: 280, height: 260, face: 60 }
  const standing = standTogether(guests, row)
  // The row comes back in the order keepFacesFree gives, so each guest is looked up by identity to
  // restore that of the input.
  const [first, second, third] = guests.map(guest => {
    const { place, figure, chin, face } = standing.find(other => other.guest === guest) ?? standing[0]
    return {
      chin,
      face,
      scale: place.scale,
      foot: place.y + (figure.box.y + figure.box.height) * place.scale,
    }
  })
  // Whoever stands behind is a little smaller.
  expect((second.scale * 3) / first.scale).toBeCloseTo(0.95, 1)
  expect(raster.width * first.scale).toBeGreaterThan(100)
  for (const { foot } of [first, second, third]) expect(foot).toBeGreaterThanOrEqual(row.foot - 1)
  expect(second.chin[0] - first.chin[0]).toBeGreaterThan(first.face * 1.5)
  expect(third.chin[0] - second.chin[0]).toBeGreaterThan(first.face * 1.5)
})
