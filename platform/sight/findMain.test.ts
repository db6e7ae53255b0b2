/*
 * Draws simple shapes on a plain ground and checks the outline that findMain gives where there are
 * no faces. The first cases start from an empty figure, the last from one that covers only a part
 * of the thing.
 */
import sharp from 'sharp'
import { expect, test } from 'vitest'
import { readRaster } from '../pictures/kit/Raster'
import { findMain } from './findMain'

const [WIDTH, HEIGHT] = [240, 180]
const SKY = '#6fa8dc'
const draw = (shapes: string) =>
  readRaster(
    sharp(
      Buffer.from(
        `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}"><rect width="100%" height="100%" fill="${SKY}"/>${shapes}</svg>`,
      ),
    ),
  )

test.each([
  [
    'a cup is found with what is in it',
    `<circle cx="120" cy="95" r="42" fill="#b5402f"/><circle cx="120" cy="95" r="20" fill="${SKY}"/>`,
    { inside: [120, 95], outside: [20, 160] },
  ],
  [
    'the sky behind a house goes, its wall stays down to the edge',
    '<path d="M0 180V90H70V40H150V90H240V180Z" fill="#d9b060"/>',
    { inside: [8, 172], outside: [20, 20] },
  ],
] as const)('%s', async (_, shapes, { inside, outside }) => {
  const raster = await draw(shapes)
  const empty = () => new Float32Array(WIDTH * HEIGHT)
  // An empty figure has a share of 0, below the least of 0.04, so findMain looks for a thing in
  // any case.
  const seen = { width: WIDTH, height: HEIGHT, figure: empty(), fine: empty(), faces: [] }
  const { figure } = (await findMain({ raster, seen })).seen
  const at = ([x, y]: readonly [number, number]) => figure[y * WIDTH + x]
  expect(at(inside)).toBeGreaterThan(0.9)
  expect(at(outside)).toBeLessThan(0.1)
})

test('a thing on paper is whole, even if the net for people took half of it for somebody', async () => {
  const raster = await draw('<path d="M30 60H130L210 90V130H30Z" fill="#3a3230"/>')
  // These are 5451 of 43200 pixels, or 13%: enough for findMain to keep this figure if it finds no
  // thing instead.
  const figure = new Float32Array(WIDTH * HEIGHT).map((_, pixel) => {
    const [x, y] = [pixel % WIDTH, Math.floor(pixel / WIDTH)]
    return x > 30 && x < 110 && y > 60 && y < 130 ? 1 : 0
  })
  const found = await findMain({ raster, seen: { ...raster, figure, fine: figure, faces: [] } })
  // This pixel lies in the slanted part of the thing, where the given figure is 0.
  expect(found.seen.figure[115 * WIDTH + 195]).toBeGreaterThan(0.9)
})
