import sharp from 'sharp'
import { matteEdges } from '../../sight/matteEdges'
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Photo, Seen } from '../../sight/Seen'
import { solidity, spreadColours } from '../../sight/spreadColours'
import { cutHead } from '../heads/cutHead'
import type { Sheet } from '../kit/Pen'
import { type Raster, toSharp } from '../kit/Raster'
import { noteHead } from '../pets/keepHead'
import { cutRim, cutSheet, findBounds } from './cutSheet'
import type { CutOut, Guest } from './Guest'

const MOST_HEADS = 6
/** A mask of less is dust, one of more has no outline. */
const LEAST_SHARE = 0.025
/** A head that was looked for is no dust, but one that is narrower in its photo would be blurred. */
const LEAST_HEAD = 0.12

/** Cuts out everything of a photo that scenes may want to show; in flat colours without single hairs. */
export async function inviteGuest(photo: Photo, isFlat = false): Promise<Guest> {
  const { raster, seen } = photo
  const matted = seen.faces.length ? matteEdges(photo) : { raster: cleanRim(raster, seen.figure), seen }
  const cut = isFlat ? trimHair(matted) : matted
  const [whole, figure, heads, noted] = await Promise.all([
    keepWhole(photo),
    seen.focus ? undefined : cutFigure(cut),
    Promise.all(seen.faces.slice(0, MOST_HEADS).map(face => cutHead(cut.raster, cut, face))),
    seen.head ? photo : noteHead(photo),
  ])
  return { photo, whole, isBlank: isBlank(raster), figure, heads, petHead: seen.focus ?? noted.seen.head }
}

/** How wide a lock is at least, in widths of a face. */
const LOCK = 0.035

/** An ink line runs around hair, not around each of its strands. */
function trimHair({ raster, seen }: Photo): Photo {
  if (!seen.faces.length) return { raster, seen }
  const radius = Math.max(1, Math.round(seen.faces[0].box.width * LOCK))
  const near = blurPlane(seen.figure, seen.width, radius)
  const figure = seen.figure.map((value, pixel) => value * rise(0.36, 0.5, near[pixel]))
  return { raster, seen: { ...seen, figure } }
}

async function keepWhole({ raster, seen }: Photo): Promise<Sheet> {
  const { width, height } = raster
  const fine = Buffer.from(seen.fine.map(value => value * 255))
  const [file, grey] = await Promise.all([
    toSharp(raster).jpeg({ quality: 94 }).toBuffer(),
    sharp(fine, { raw: { width, height, channels: 1 } })
      .png({ compressionLevel: 1 })
      .toBuffer(),
  ])
  return { file, fine: grey, width, height }
}

/** Light that falls from one side is no picture yet. */
const LEAST_CONTRAST = 40

function isBlank({ data }: Raster): boolean {
  let [low, high] = [255, 0]
  for (let at = 1; at < data.length; at += 3 * 61) {
    low = Math.min(low, data[at])
    high = Math.max(high, data[at])
  }
  return high - low < LEAST_CONTRAST
}

/** A face so close that it fills the photo has no outline: it gets a round one. */
function roundOff({ width, height, figure, faces }: Seen): Float32Array {
  const isFilled = (x: number, y: number) =>
    figure[Math.round(y * (height - 1)) * width + Math.round(x * (width - 1))] > 0.5
  const sides = [
    isFilled(0, 0.3),
    isFilled(0, 0.6),
    isFilled(1, 0.3),
    isFilled(1, 0.6),
    isFilled(0.4, 0),
    isFilled(0.6, 0),
  ]
  if (faces.length || sides.filter(Boolean).length < 4) return figure
  return figure.map((value, pixel) => {
    const [x, y] = [((pixel % width) / width) * 2 - 1, (Math.floor(pixel / width) / height) * 2 - 1]
    return value * rise(1, 0.95, Math.hypot(x, y))
  })
}

type Bounds = Pick<CutOut, 'box' | 'ends'> & { figure: Float32Array }

/** Where in a photo its people, animal or thing lie, and on which sides the photo cuts them off. */
export function boundFigure(seen: Seen): Bounds | undefined {
  const { width, height } = seen
  const figure = roundOff(seen)
  const share = figure.reduce((sum, value) => sum + (value < 0.5 ? 0 : 1), 0)
  const isHead = seen.head && seen.head.width > width * LEAST_HEAD
  if (share < width * height * LEAST_SHARE * (isHead ? 0.5 : 1)) return undefined
  const box = findBounds(figure, width)
  const [right, bottom] = [box.x + box.width, box.y + box.height]
  const [slackX, slackY] = [width * 0.012, height * 0.012]
  const isRounded = figure !== seen.figure
  const isCut = (side: 'x' | 'y', at: number) =>
    seen.faces.length > 0 ||
    measureCut(figure, width, side, at) > LEAST_CUT * (side === 'x' ? box.height : box.width)
  const ends = {
    left: isRounded || (box.x < slackX && isCut('x', 0)),
    right: isRounded || (right > width - slackX && isCut('x', width - 1)),
    top: isRounded || (box.y < slackY && isCut('y', 0)),
    bottom: isRounded || (bottom > height - slackY && isCut('y', height - 1)),
  }
  return { box, ends, figure }
}

async function cutFigure({ raster, seen }: Photo): Promise<CutOut | undefined> {
  const bounds = boundFigure(seen)
  if (!bounds) return undefined
  const { figure, box, ends } = bounds
  const [sheet, rim] = await Promise.all([
    cutSheet(raster, figure, seen.fine, box),
    cutRim(figure, seen.width, box),
  ])
  return { sheet, rim, box, ends }
}

/** Things that only touch the edge of their photo are whole. */
const LEAST_CUT = 0.12

/** How many pixels of a column (x) or a row (y) belong to the figure. */
function measureCut(figure: Float32Array, width: number, side: 'x' | 'y', at: number): number {
  const height = figure.length / width
  let count = 0
  for (let place = 0; place < (side === 'x' ? height : width); place++)
    if (figure[side === 'x' ? place * width + at : at * width + place] > 0.5) count++
  return count
}

/** Along its outline a figure carries the colours of what was behind it. Those further in take their place. */
function cleanRim(raster: Raster, figure: Float32Array): Raster {
  const inner = spreadColours(raster, figure)
  const data = Uint8Array.from(raster.data)
  for (let pixel = 0; pixel < figure.length; pixel++) {
    const share = 1 - solidity(figure[pixel])
    if (!share || !figure[pixel]) continue
    for (const [channel, plane] of inner.entries()) {
      const at = pixel * 3 + channel
      data[at] += (plane[pixel] - data[at]) * share
    }
  }
  return { ...raster, data }
}
