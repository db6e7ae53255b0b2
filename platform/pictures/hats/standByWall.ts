import { cutPlane } from '../../sight/cutRaster'
import { judgeFineness } from '../../sight/judgeFineness'
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Box, Photo, Point } from '../../sight/Seen'
import { evenWall, readWall, type Wall } from '../guests/evenWall'
import { measureFace } from '../heads/measureFace'
import type { Raster } from '../kit/Raster'
import { closeWall } from './closeWall'

/** How far around hair that went under a hat a wall is made up, and how soft it is there, in lengths from the eyes to the chin. */
const [NEAR, SOFT] = [0.1, 0.3]
/** Loose strands stood out so far around that hair, in the same measure. */
const STRANDS = 0.5
/** Only a plain wall can be made up there unseen: its colours are no further from its soft ones on average. */
const PLAIN = 9
/** Where the picture goes on beyond the photo, the wall gets soft so far before, in parts of the width. */
const EDGE = 0.1

/**
 * People with their hats before the wall that was behind them. It stays as it was, so that nothing shows where somebody
 * ends. `given` is the photo before hair went under a hat.
 */
export function standByWall(given: Photo, worn: Photo, part: Box): Photo {
  const { raster, seen } = given
  const { width, height } = raster
  const length = Math.max(...seen.faces.map(face => measureFace(face).length))
  const radius = Math.max(2, Math.round(length * NEAR))
  const own = worn.seen.figure
  const before = blurPlane(seen.figure, width, radius)
  // Where hair went under a hat, or closer to the head, nothing of it stays on the wall.
  const hidden = own.map((value, pixel) => Math.max(0, seen.figure[pixel] - value))
  const gone = blurPlane(hidden, width, radius)
  const around = blurPlane(hidden, width, Math.max(2, Math.round(length * STRANDS)))
  const beside = blurPlane(own, width, radius)
  const strands = around.map((value, pixel) => rise(0.01, 0.04, value) * rise(0.02, 0, beside[pixel]))
  const free = before.map(value => rise(0.05, 0.005, value))
  const clear = free.map((value, pixel) => value * (1 - strands[pixel]))
  const even = evenWall(raster, clear, length * SOFT)
  const isPlain = measureMarks(raster, even, { share: clear, around }) < PLAIN
  const wall = isPlain ? even : evenWall(raster, free, length * SOFT)
  const whole = isPlain ? undefined : closeWall(raster, free, radius)
  const goesOn = { left: part.x < 0, top: part.y < 0, right: part.x + part.width > width }
  const data = new Uint8Array(part.width * part.height * 3)
  const colour = [0, 0, 0]
  for (let row = 0, to = 0; row < part.height; row++)
    for (let column = 0; column < part.width; column++, to++) {
      const [x, y] = [column + part.x, row + part.y]
      readWall(wall, x, y, colour)
      if (x >= 0 && y >= 0 && x < width && y < height) {
        const pixel = y * width + x
        const inside = Math.min(
          goesOn.left ? x : width,
          goesOn.top ? y : width,
          goesOn.right ? width - 1 - x : width,
        )
        const isFree = rise(0.08, 0.01, gone[pixel])
        const near = rise(0, EDGE * width, inside)
        const stays = whole ? isFree : isFree * (1 - strands[pixel]) * near
        // No guess at the colours of an edge is as good as the photo, before the same wall.
        const edge = rise(0, 0.1, own[pixel]) * rise(1, 0.97, own[pixel]) * isFree
        for (let channel = 0; channel < 3; channel++) {
          const at = pixel * 3 + channel
          const hidden = whole ? whole[at] : colour[channel]
          const wall = hidden + (raster.data[at] - hidden) * stays
          const behind = whole ? colour[channel] + (wall - colour[channel]) * near : wall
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

type Around = { share: Float32Array; around: Float32Array }

/** How far the colours of a wall are from its soft ones on average, where one sees it around that hair. */
function measureMarks({ data, width }: Raster, wall: Wall, { share, around }: Around): number {
  const colour = [0, 0, 0]
  let [sum, count] = [0, 0]
  for (let pixel = 0; pixel < share.length; pixel += 7) {
    if (share[pixel] * around[pixel] < 0.002) continue
    readWall(wall, pixel % width, Math.floor(pixel / width), colour)
    sum += Math.abs(data[pixel * 3 + 1] - colour[1])
    count++
  }
  return count ? sum / count : Infinity
}
