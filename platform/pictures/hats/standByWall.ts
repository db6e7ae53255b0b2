import { cutPlane } from '../../sight/cutRaster'
import { judgeFineness } from '../../sight/judgeFineness'
import { mapHair } from '../../sight/mapHair'
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Box, Photo, Point } from '../../sight/Seen'
import { evenWall, readWall } from '../guests/evenWall'
import { measureFace } from '../heads/measureFace'

/** How far around hair a wall stays as it is, and how soft it becomes elsewhere, in lengths from the eyes to the chin. */
const [NEAR, SOFT] = [0.1, 0.3]
/** So near to the edges of a photo its wall is even, in parts of the width: the picture goes on there. */
const EDGE = 0.04

/**
 * People with their hats before the wall that was behind them, which is even and goes on where the photo ends: their
 * hair is as loose before it as it was. `given` is the photo before hair went under a hat.
 */
export function standByWall(given: Photo, worn: Photo, part: Box): Photo {
  const { raster, seen } = given
  const { width, height } = raster
  const length = Math.max(...seen.faces.map(face => measureFace(face).length))
  const radius = Math.max(2, Math.round(length * NEAR))
  const own = worn.seen.figure
  const before = blurPlane(seen.figure, width, radius)
  const wall = evenWall(
    raster,
    before.map(value => rise(0.05, 0.005, value)),
    length * SOFT,
  )
  const hair = mapHair(raster, seen)
  const near = blurPlane(
    own.map((value, pixel) => value * hair[pixel]),
    width,
    radius,
  )
  // Where hair went under a hat, or closer to the head, nothing of it stays on the wall.
  const gone = blurPlane(
    own.map((value, pixel) => Math.max(0, seen.figure[pixel] - value)),
    width,
    radius,
  )
  const data = new Uint8Array(part.width * part.height * 3)
  const colour = [0, 0, 0]
  for (let row = 0, to = 0; row < part.height; row++)
    for (let column = 0; column < part.width; column++, to++) {
      const [x, y] = [column + part.x, row + part.y]
      readWall(wall, x, y, colour)
      if (x >= 0 && y >= 0 && x < width && y < height) {
        const pixel = y * width + x
        const inside = rise(0, EDGE * width, Math.min(x, y, width - 1 - x))
        const isFree = rise(0.08, 0.01, gone[pixel])
        const stays = rise(0.02, 0.3, near[pixel]) * isFree * inside
        // No guess at the colours of an edge is as good as the photo, before the same wall.
        const edge = rise(0, 0.1, own[pixel]) * rise(1, 0.97, own[pixel]) * isFree
        for (let channel = 0; channel < 3; channel++) {
          const at = pixel * 3 + channel
          const behind = colour[channel] + (raster.data[at] - colour[channel]) * stays
          const cut = behind + (worn.raster.data[at] - behind) * own[pixel]
          colour[channel] = cut + (raster.data[at] - cut) * edge
        }
      }
      data.set(colour, to * 3)
    }
  const move = ([x, y]: Point): Point => [x - part.x, y - part.y]
  const faces = worn.seen.faces.map(face => {
    const [x, y] = move([face.box.x, face.box.y])
    return { ...face, box: { ...face.box, x, y }, points: face.points.map(move) }
  })
  const plain = {
    width: part.width,
    height: part.height,
    figure: cutPlane(own, worn.seen, part),
    faces,
    isCut: true,
  }
  return {
    raster: { width: part.width, height: part.height, data },
    seen: { ...plain, fine: judgeFineness(plain) },
    hats: worn.hats?.map(hat => ({
      ...hat,
      box: { ...hat.box, x: hat.box.x - part.x, y: hat.box.y - part.y },
    })),
  }
}
