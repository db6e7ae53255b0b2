/*
 * Paints a made-up room whose sofa has exactly the grey of its wall, so that only the box of the
 * found sofa can keep paint off it.
 */
import { expect, test } from 'vitest'
import { channelsOf } from '../kit/colours'
import { paintRoom } from './paintRoom'

const [width, height] = [360, 240]
/** A white sofa before a white wall, on dark boards. */
const isSofa = (x: number, y: number) => x > 120 && x < 240 && y > 110 && y < 190

test('paint comes onto walls and floors, and not onto a white sofa before them', async () => {
  const data = new Uint8Array(width * height * 3)
  for (let pixel = 0; pixel < width * height; pixel++) {
    const [x, y] = [pixel % width, Math.floor(pixel / width)]
    data.set(channelsOf(y < 160 || isSofa(x, y) ? '#e8e8e8' : '#5a3020'), pixel * 3)
  }
  const sofa = { kind: 57, score: 0.9, x: 118, y: 108, width: 124, height: 84 }
  const paints = { wall: '#a9b79a', floor: '#c09060' }
  const room = await paintRoom({ data, width, height }, [sofa], paints)
  const greenAt = (x: number, y: number) => {
    const at = (y * width + x) * 3
    return room.data[at + 1] - room.data[at]
  }
  // Paint covers nine tenths of the old colour, so the 14 by which its green exceeds its red leave
  // about 12.6.
  expect(greenAt(40, 60)).toBeGreaterThan(8)
  expect(Math.abs(greenAt(180, 150))).toBeLessThan(4)
  // The boards' light of about 59 dims the paint to 0.77, which takes red from 90 to about 142.
  expect(room.data[(225 * width + 40) * 3]).toBeGreaterThan(0x5a + 20)
})
