/*
 * Paints the mouth of an enlarged test face in greys, draws the features, and checks that red is
 * nowhere below green on the lips.
 */
import { expect, test } from 'vitest'
import { cropPhoto } from '../../sight/cropPhoto'
import { createTestPhoto } from '../guests/testPhoto'
import { drawFeatures } from './drawFeatures'

test('faded lips on the palest face get red, and no spot on them green', async () => {
  const small = createTestPhoto({ skin: '#fff0e6' })
  // Three times as large, because lips are drawn only on faces with more than 90 pixels from eyes
  // to chin.
  const photo = await cropPhoto(small, { x: 50, y: 40, width: 200, height: 260 }, 600, 780)
  const mouth = photo.seen.faces[0].points.slice(48, 60)
  const lips: number[] = []
  for (
    let y = Math.min(...mouth.map(point => point[1])) | 0;
    y < Math.max(...mouth.map(point => point[1]));
    y++
  )
    for (
      let x = Math.min(...mouth.map(point => point[0])) | 0;
      x < Math.max(...mouth.map(point => point[0]));
      x++
    )
      lips.push(y * photo.raster.width + x)
  // They lie in shade, but glossy spots don't.
  for (const [at, pixel] of lips.entries())
    photo.raster.data.fill(at % 7 ? 120 : 250, pixel * 3, pixel * 3 + 3)
  // Each grey has equal red and green, so a difference can come only from the drawing.
  const { data } = drawFeatures(photo).raster
  for (const pixel of lips) expect(data[pixel * 3]).toBeGreaterThanOrEqual(data[pixel * 3 + 1])
})
