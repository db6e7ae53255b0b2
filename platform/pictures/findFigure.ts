import sharp, { type Sharp } from 'sharp'
import { type Raster, readRaster } from './kit/Raster'
import { readNotes } from './notes'

const SIDE = 320
// How much colour may change from one pixel to the next, and over the whole way, and still be background.
const STEP = 15
const DRIFT = 150

// Where the middle of a picture shows head and shoulders, and how far hair, hats and ears may reach beyond them.
const BODY = [
  { x: 0.5, y: 0.42, rx: 0.14, ry: 0.2, beyond: 2.5 },
  { x: 0.5, y: 1.02, rx: 0.34, ry: 0.36, beyond: 1.5 },
]

/** A sheet in the picture's size that covers whoever stands in front and is clear elsewhere. */
export async function findFigure(picture: Buffer, width: number, height: number): Promise<Buffer> {
  const { outline } = (await readNotes(picture)) ?? {}
  const mask = outline ? sharp(Buffer.from(outline, 'base64')).extractChannel(0) : await guessFigure(picture)
  const cover = await mask
    .resize(width, height, { fit: 'fill', kernel: 'cubic' })
    .blur(1 + width / 700)
    .toColourspace('b-w')
    .png()
    .toBuffer()
  return sharp({ create: { width, height, channels: 3, background: '#fff' } })
    .joinChannel(cover)
    .png()
    .toBuffer()
}

async function guessFigure(picture: Buffer): Promise<Sharp> {
  const small = await readRaster(sharp(picture).rotate().resize(SIDE, SIDE, { fit: 'fill' }).blur(0.8))
  const figure = Buffer.from(floodGround(small).map(ground => (ground ? 0 : 255)))
  return sharp(figure, { raw: { width: SIDE, height: SIDE, channels: 1 } }).median(9)
}

function isWithin(pixel: number, isFar: boolean): boolean {
  const [across, down] = [(pixel % SIDE) / SIDE, Math.floor(pixel / SIDE) / SIDE]
  return BODY.some(
    ({ x, y, rx, ry, beyond }) => Math.hypot((across - x) / rx, (down - y) / ry) < (isFar ? beyond : 1),
  )
}

/** Everything that can be reached from the upper edges without crossing an outline or the body. */
function floodGround({ data, width, height }: Raster): Uint8Array {
  const isGround = Uint8Array.from({ length: width * height }, (_, pixel) => (isWithin(pixel, true) ? 0 : 1))
  const isSeen = new Uint8Array(width * height)
  const difference = (first: number, second: number) =>
    Math.abs((data[first * 3] as number) - (data[second * 3] as number)) +
    Math.abs((data[first * 3 + 1] as number) - (data[second * 3 + 1] as number)) +
    Math.abs((data[first * 3 + 2] as number) - (data[second * 3 + 2] as number))
  const queue: [pixel: number, seed: number][] = []
  const reach = (pixel: number, from: number, seed: number) => {
    if (
      isSeen[pixel] ||
      isWithin(pixel, false) ||
      difference(pixel, from) > STEP ||
      difference(pixel, seed) > DRIFT
    )
      return
    isSeen[pixel] = 1
    isGround[pixel] = 1
    queue.push([pixel, seed])
  }
  for (let x = 0; x < width; x += 4) reach(x, x, x)
  for (let y = 0; y < height * 0.72; y += 4) {
    reach(y * width, y * width, y * width)
    reach(y * width + width - 1, y * width + width - 1, y * width + width - 1)
  }
  for (let next = queue.pop(); next; next = queue.pop()) {
    const [pixel, seed] = next
    const x = pixel % width
    if (x > 0) reach(pixel - 1, pixel, seed)
    if (x < width - 1) reach(pixel + 1, pixel, seed)
    if (pixel >= width) reach(pixel - width, pixel, seed)
    if (pixel < width * (height - 1)) reach(pixel + width, pixel, seed)
  }
  return isGround
}
