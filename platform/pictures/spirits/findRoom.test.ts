/*
 * Checks findRoom with real outlines and a guest's figure taken from a test photo. The guest fills
 * 260 of the picture's 300 pixels and stands at its lower left, so little room is left beside
 * them. Each place of the spirit is then turned into pixels in the same way as findRoom does it.
 */
import { expect, test } from 'vitest'
import { inviteGuest } from '../guests/inviteGuest'
import { createTestPhoto } from '../guests/testPhoto'
import { findRoom } from './findRoom'
import { outlineSpirit } from './outlineSpirit'

test.each(['a fox with an umbrella', 'a round teapot with legs'])(
  '%s is whole beside somebody, and so is its lantern',
  async shape => {
    const size = { width: 300, height: 540 }
    const guest = await inviteGuest(createTestPhoto())
    const { width, height, figure } = guest.photo.seen
    const scale = 260 / width
    const place = { x: 0, y: size.height - height * scale, scale }
    const outline = outlineSpirit(shape)
    const { x, y, metre, side } = findRoom(size, { guest, place }, outline)
    expect(metre).toBeGreaterThan(size.width * 0.27)
    for (const [aside, up] of [...outline.places, outline.lantern]) {
      const at = x + aside * side * metre
      expect(at).toBeGreaterThan(0)
      expect(at).toBeLessThan(size.width)
      expect(y - up * metre).toBeGreaterThan(-size.height * 0.02)
    }
    // The lantern's middle goes back into the figure's own pixels. Above the figure or to its
    // right nothing can hide it, and there the index would point into another row or outside the
    // array.
    const [aside, up] = outline.lantern
    const column = Math.round((x + aside * side * metre - place.x) / scale)
    const row = Math.round((y - up * metre - place.y) / scale)
    expect(row < 0 || column >= width || figure[row * width + column] < 0.5).toBe(true)
  },
)
